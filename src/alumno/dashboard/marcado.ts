import type { Icono } from '../../estilos/iconos';
import { fondoDelEncabezado } from '../../pages/encabezado';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { diaDeSemana } from '../comun/datos/horario';

const enlace = (href: string, dibujo: Icono, texto: string) =>
  html`<a href="${href}" class="tesmor-btn" title="${texto}">${icono(dibujo)}<span>${texto}</span></a>`;

export const encabezado = html`
<header class="tesmor-hero-header">${fondoDelEncabezado}
<div class="tesmor-hero-body saludo">
<div><h1>¡Qué gusto verte<span id="alumno-nombre"></span>!</h1>
<p class="text-sm text-ink-2 narrow:hidden">Monitorea tu porcentaje de asistencia reglamentario, consulta tus clases del día y activa tu pase de lista sin contacto en el aula.</p></div>
<p class="conexion"><span id="semaforo-container"></span><span class="text-xs text-ink-2">Matrícula: <span id="alumno-matricula" class="num">—</span></span></p>
<div class="tesmor-hero-actions">
${enlace('/alumnos/escaner.html', 'qr_code_scanner', 'Escanear código QR')}
${enlace('/alumnos/credencial-qr.html', 'badge', 'Credencial digital')}
</div>
</div></header>`;

/** Shortcut to the attendance. It stays disabled until its script has come. */
const atajo = (id: string, dibujo: Icono, texto: string) =>
  html`<button type="button" id="${id}" disabled>${icono(dibujo)}${texto}</button>`;

const claseActiva = html`
<section class="proxima-clase clase-activa" aria-label="Clase actual">
<div id="clase-activa"></div>
<div class="estados" role="status"><span id="clase-activa-docente-sync"></span><span id="clase-activa-badge-estado"></span></div>
<button type="button" id="btn-avisar-docente" class="tesmor-btn hidden" title="Enviar aviso al profesor de que los alumnos están en el aula">${icono('notifications')}<span id="btn-avisar-docente-text">Avisar al docente</span></button>
<div class="atajos" role="group" aria-label="Atajos de asistencia rápida en el aula">
${atajo('btn-activar-ble-clase', 'bluetooth', 'Transmitir por Bluetooth')}
${atajo('btn-activar-nfc-clase', 'nfc', 'Pase por NFC')}
${atajo('btn-escanear-qr-clase', 'qr_code_scanner', 'Escanear QR del aula')}
</div>
<p class="nota">Requiere autorización biométrica (Face ID, huella o PIN)</p>
</section>`;

const tarjeta = (id: string, titulo: string, contenido: Markup, junto?: Markup) => html`
<section id="${id}" class="tesmor-card" aria-labelledby="${id}-titulo">
<header class="titulo"><h2 id="${id}-titulo">${titulo}</h2>${junto}</header>
${contenido}
</section>`;

const DIAS = ['Lunes', 'Martes', 'Miércoles', 'Jueves', 'Viernes', 'Sábado'];

const horario = html`
<div id="dias-horario" class="tesmor-segments" role="group" aria-label="Día de la semana">${DIAS.map(
  (dia) => html`<button type="button" value="${diaDeSemana(dia)}" aria-pressed="false">${dia}</button>`,
)}<button type="button" id="dia-domingo" class="hidden" value="domingo" aria-pressed="false">Domingo</button></div>
<dl id="horario-plantel"></dl>
<div id="lista-horario" class="tesmor-register"></div>`;

const promedio = html`
<p class="pie"><span><strong id="promedio-general-valor" class="text-3xl num">--</strong> Evaluado</span>
<a class="tesmor-btn is-quiet" href="#calificaciones-container">Ver boleta →</a></p>
<p class="subtitulo">Materias consolidadas en boleta • Escala SEP oficial</p>`;

/** Empty list, which says `cargando` until the school has answered. */
const lista = (id: string, cargando: string, clase = '') =>
  html`<div id="${id}" class="${clase}" data-filas="3" data-cargando="${cargando}"></div>`;

const FILTROS = { todos: 'Todos', plantel: 'Plantel', aula: 'Aula', incidencias: 'Faltas / retardos' };

const historial = html`
<p class="subtitulo">Tus últimos registros de acceso al plantel y pases de lista en aulas de clase.</p>
<div id="historial-filters-group" class="tesmor-chips px-4 pb-3" role="group" aria-label="Qué registros se ven">${Object.entries(
  FILTROS,
).map(
  ([filtro, texto]) =>
    html`<button type="button" class="tesmor-chip historial-filter-btn" data-filter="${filtro}" value="${filtro}" aria-pressed="${String(filtro === 'todos')}">${texto}</button>`,
)}</div>
${lista('lista-historial', 'Cargando historial reciente...', 'tesmor-register')}`;

/** Vocational profile and invitation to the survey. One of the two is shown later. */
const orientacion = html`
<section id="perfil-vocacional" class="tesmor-card hidden" aria-labelledby="vocacion-titulo">
<header class="titulo"><h2 id="vocacion-titulo">Mi perfil vocacional</h2></header>
<div id="areas-vocacionales"></div>
<p class="pie"><a class="tesmor-btn is-quiet" href="/alumnos/encuesta.html">Ver resultados y universidades recomendadas →</a></p>
</section>
<section id="encuesta-cta" class="tesmor-card hidden" aria-labelledby="encuesta-titulo">
<header class="titulo"><h2 id="encuesta-titulo">¡Descubre tu vocación profesional!</h2></header>
<p class="subtitulo">Completa tu encuesta de orientación para identificar tu perfil vocacional y explorar universidades y carreras afines a tus fortalezas.</p>
<p class="px-4 pb-4"><a class="tesmor-btn" href="/alumnos/encuesta.html">Empezar encuesta →</a></p>
</section>`;

export const tarjetas = html`
<div class="inicio">
<div class="principal">
${claseActiva}
<div id="apoyo-recomendado"></div>
</div>
<div class="lateral">
${tarjeta(
  'tarjeta-asistencia',
  'Asistencia global',
  html`<div id="resumen-asistencia"></div>`,
  html`<span id="norma-asistencia" class="tesmor-badge">SEP 80% mín.</span>`,
)}
${tarjeta('tarjeta-promedio', 'Promedio académico', promedio, html`<span class="tesmor-badge">Ciclo actual</span>`)}
</div>
<div class="principal">
${tarjeta('tarjeta-horario', 'Horario de clases', horario)}
${tarjeta(
  'calificaciones-container',
  'Mis calificaciones y boleta',
  html`
<p class="subtitulo">Consulta tus notas formales capturadas por los docentes del semestre.</p>
${lista('lista-calificaciones', 'Cargando calificaciones...')}`,
)}
${tarjeta('tarjeta-historial', 'Historial reciente de asistencia', historial)}
</div>
<div class="lateral">
${tarjeta(
  'tarjeta-avisos',
  'Avisos y calendario escolar',
  html`
<p class="subtitulo">Fechas de exámenes parciales, suspensiones y avisos importantes de tu plantel.</p>
${lista('lista-avisos', 'Cargando avisos escolares...')}`,
)}
${orientacion}
${tarjeta('tarjeta-escolar', 'Información escolar', html`<dl id="informacion-escolar"></dl>`)}
</div>
</div>`;

const fila = (id: string, nombre: string) =>
  html`<div><dt class="text-sm text-ink-2">${nombre}</dt><dd id="${id}" class="font-semibold wrap-anywhere"></dd></div>`;

interface Presencia {
  modo: 'ble' | 'nfc';
  titulo: string;
  icono: Icono;
  ayuda: string;
  filas: [credencial: string, materia: string, estado: string];
  detener: string;
}

const panelDePresencia = ({ modo, titulo, icono: dibujo, ayuda, filas, detener }: Presencia) =>
  panelLateral({
    id: `modal-${modo}-asistencia`,
    titulo,
    pregunta: true,
    sinCierre: true,
    contenido: html`
<div class="presencia">
<span id="${modo}-icono" class="antena">${icono(dibujo)}</span>
<p class="tesmor-badge is-ok">${icono('verified_user')}Llave biométrica autorizada</p>
<p>${ayuda}</p>
<dl>${fila(`${modo}-credencial`, filas[0])}${fila(`${modo}-materia`, filas[1])}${fila(`${modo}-estado`, filas[2])}</dl>
</div>`,
    pie: html`<button type="button" class="tesmor-btn is-danger" data-close-modal>${detener}</button>`,
  });

export const paneles = html`
${panelDePresencia({
  modo: 'ble',
  titulo: 'Transmitiendo presencia Bluetooth',
  icono: 'bluetooth',
  ayuda:
    'Permanece dentro del aula. El radar del profesor registrará automáticamente tu asistencia al detectar tu dispositivo.',
  filas: ['Baliza activa:', 'Clase:', 'Estado:'],
  detener: 'Detener transmisión',
})}
${panelDePresencia({
  modo: 'nfc',
  titulo: 'Listo para acercar tu teléfono',
  icono: 'nfc',
  ayuda:
    'Acerca la parte trasera de tu teléfono al del profesor o al sensor del aula para validar tu credencial digital.',
  filas: ['Credencial NFC:', 'Materia:', 'Antena:'],
  detener: 'Cancelar pase NFC',
})}
${panelLateral({
  id: 'modal-detalle-asistencia',
  titulo: 'Detalle de inasistencias por materia',
  contenido: html`<div id="detalle-materias" data-cargando="Cargando desglose por materia..."></div>`,
})}`;
