import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface Consejo {
  lugar: string;
  dura: string;
  titulo: string;
  texto: Markup | string;
  enlace?: { href: string; texto: string };
}

const consejo = ({ lugar, dura, titulo, texto, enlace }: Consejo) => html`
<article class="border-t border-line pt-4">
<p class="mb-1 flex items-center gap-2 text-xs text-ink-2"><span class="tesmor-badge">${lugar}</span>${dura}</p>
<h3>${titulo}</h3>
<div class="mt-1 grid gap-2 text-sm">${texto}</div>
${enlace && html`<a href="${enlace.href}" class="tesmor-btn is-quiet -ms-4">${enlace.texto}${icono('chevron_right')}</a>`}
</article>`;

const MODOS_QR = html`<p>Puedes elegir entre dos formas de pasar lista en segundos:</p>
<ul class="grid list-disc gap-1 ps-5">
<li><strong>Modo Proyector:</strong> Proyecta el QR en el cañón para que los alumnos lo lean con su app.</li>
<li><strong>Modo Escáner:</strong> Abre la cámara de tu laptop o móvil y escanea en fila continua las credenciales digitales de los alumnos con sonido de confirmación y háptica.</li>
</ul>`;

export const academia = html`
<div class="grid gap-4">
<div><h3 class="text-lg">🎓 Academia Tesmor para docentes</h3>
<p class="text-sm text-ink-2">Aprende en 3 minutos a sacar el máximo provecho de tu plataforma para ahorrar hasta 40 minutos al día.</p></div>
${[
  consejo({
    lugar: 'Tip #1',
    dura: '1 min de lectura',
    titulo: 'Doble modo de pase de lista con QR',
    texto: MODOS_QR,
    enlace: { href: '/profesor/pantalla-qr.html', texto: 'Ir al centro QR' },
  }),
  consejo({
    lugar: 'Tip #2',
    dura: '45 seg',
    titulo: 'Gestión de pasillo y permisos de salida',
    texto:
      'En la pantalla de pase de lista, pulsa el botón de salida temporal junto al alumno. Tesmor iniciará un cronómetro de minutos fuera del aula. Al regresar, pulsa reingreso. Esto genera certeza ante cualquier eventualidad de pasillo.',
  }),
  consejo({
    lugar: 'Tip #3',
    dura: '1 min',
    titulo: 'Salvar alumnos con el radar EWS',
    texto:
      'El sistema marca en semáforo rojo a alumnos con ausencias reiteradas. Si detectas un alumno en riesgo crítico, cita a su tutor preventivamente. El 85% de los casos de abandono se evitan si se interviene en las primeras 3 faltas.',
    enlace: { href: '/profesor/tutorados.html', texto: 'Ver grupos tutorados y radar EWS' },
  }),
]}
</div>`;

export const buzon = html`
<div class="grid gap-4">
<div><h3 class="text-lg">💡 Voz docente — mejora continua Tesmor</h3>
<p class="text-sm text-ink-2">Tus ideas impulsan el desarrollo. Envía solicitudes de funciones, mejoras para tus clases o necesidades de equipamiento a la Dirección y Desarrolladores.</p></div>
<form id="form-copiloto-sugerencia" class="grid gap-4">${[
  campo({
    id: 'sug-tipo',
    nombre: 'tipo',
    etiqueta: 'Tipo de Solicitud',
    opciones: [
      ['NUEVA_FUNCION', '💡 Propuesta de Nueva Función en Portal'],
      ['MEJORA_USABILIDAD', '⚡ Mejora de Rapidez o Usabilidad'],
      ['EQUIPAMIENTO_AULA', '🖥️ Equipamiento de Aula / Escáneres'],
      ['OTRO', '📌 Otra Observación'],
    ],
  }),
  campo({
    id: 'sug-titulo',
    nombre: 'titulo',
    etiqueta: 'Título Breve',
    atributos: html`required placeholder="Ej: Atajo para justificar faltas en bloque"`,
  }),
  campo({
    id: 'sug-desc',
    nombre: 'descripcion',
    etiqueta: 'Descripción Detallada',
    largo: true,
    atributos: html`required rows="4" placeholder="Explica cómo beneficiaría a tus clases o al control de alumnos..."`,
  }),
]}
<button id="btn-enviar-sugerencia" class="tesmor-btn is-primary">Enviar propuesta con folio</button>
</form>
<div role="status"><div id="sug-exito-card" class="tesmor-notice is-ok hidden">${icono('check_circle')}<div><strong>¡Sugerencia Registrada con Éxito!</strong><p id="sug-folio-text">Folio: SUG-DOC-00000</p><p>Se ha notificado al equipo de administración institucional.</p></div></div></div>
</div>`;
