import type { Icono } from '../../estilos/iconos';
import { campo } from '../../pages/campo';
import { encabezado } from '../../pages/encabezado';
import { fichaLateral } from '../../pages/ficha';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { AL_INICIO } from '../comun/direcciones';
import { opcionesDeSeveridad } from '../comun/severidad';

const cabeza = encabezado({
  titulo: 'Mis alumnos',
  insignia: { texto: 'Directorio de alumnos' },
  volver: AL_INICIO,
});

/**
 * The groups beside the list of students. On narrow screens they are in its place until one is chosen, and then in a
 * panel of their own.
 */
const directorio = html`
<div class="directorio">
<aside id="grupos-al-lado" class="tesmor-card" aria-labelledby="mis-grupos">
<header class="px-4 pt-4"><h2 id="mis-grupos">Mis grupos</h2></header>
<div id="grupos"><p id="cuenta-grupos" class="px-4 pb-3 text-sm text-ink-2" role="status">Cargando...</p><div id="lista-grupos"></div></div>
</aside>
<section class="tesmor-card is-list min-w-0" aria-labelledby="grupo-elegido">
<header class="flex flex-wrap items-center justify-between gap-4 px-4 pt-4"><div><h2 id="grupo-elegido">Selecciona un grupo</h2><p id="turno-elegido" class="text-sm text-ink-2"></p></div>
<button type="button" id="elegir-grupo" class="tesmor-btn">${icono('groups')}Elegir grupo</button></header>
<div id="grupos-por-elegir"></div>
<form id="filtros" class="tesmor-filters" autocomplete="off">
<div class="tesmor-input-icon">${icono('search')}<input type="search" name="buscar" class="tesmor-input" placeholder="Buscar alumno..." aria-label="Buscar alumno..."></div>
</form>
<p id="aviso-copia" class="tesmor-notice is-mute mx-4 mb-4 hidden" role="status">${icono('cloud_off')}<span id="motivo-copia"></span></p>
<div id="lista-alumnos" class="is-counted"></div>
</section>
</div>
${panelLateral({
  id: 'panel-grupos',
  titulo: 'Grupos asignados',
  atiendeLaPantalla: true,
  contenido: html`<div id="grupos-en-panel"></div>`,
})}`;

/** One of three buttons side by side, which on a phone are icons. */
const botonDeExpediente = (id: string, texto: string, dibujo: Icono) =>
  html`<button type="button" id="${id}" class="tesmor-btn" title="${texto}"><span class="hidden narrow:contents">${icono(dibujo)}</span><span class="narrow:sr-only">${texto}</span></button>`;

const expediente = panelLateral({
  id: 'panel-expediente',
  titulo: 'Expediente',
  atiendeLaPantalla: true,
  soloLectura: true,
  contenido: html`<div id="expediente"></div>`,
  pie: html`
${botonDeExpediente('expediente-incidencia', 'Registrar incidencia', 'warning')}
${botonDeExpediente('expediente-tutor', 'Contactar tutor', 'chat_bubble')}
<button type="button" id="expediente-justificar" class="tesmor-btn is-primary">Justificar falta</button>`,
});

const iguales = (...opciones: string[]) => opciones.map((una) => [una, una] as const);

/** A dialog about one student, with the name above the fields. */
const sobreUnAlumno = (id: string, titulo: string, guardar: string, campos: Markup[]) =>
  fichaLateral({
    id,
    titulo,
    guardar,
    atiendeLaPantalla: true,
    campos: [html`<div class="grid gap-4"><p>Alumno: <strong id="${id}-alumno"></strong></p>${campos}</div>`],
  });

const justificar = sobreUnAlumno('justificar', 'Nueva justificación', 'Guardar justificación', [
  campo({
    id: 'principal_motivo',
    etiqueta: 'Motivo principal',
    opciones: [
      ['', 'Seleccionar...'],
      ...iguales('Enfermedad', 'Cita médica', 'Asunto familiar', 'Trámite escolar', 'Otro'),
    ],
    atributos: html`required`,
  }),
  campo({ id: 'fecha_justificada', etiqueta: 'Fecha a justificar', atributos: html`type="date" required` }),
  campo({
    id: 'detalle',
    etiqueta: 'Detalle / Observaciones',
    largo: true,
    atributos: html`data-tal-cual rows="3" placeholder="Describe el motivo..."`,
  }),
]);

const incidencia = sobreUnAlumno('incidencia', 'Registrar incidencia', 'Registrar incidencia', [
  campo({
    id: 'tipo_incidencia',
    etiqueta: 'Tipo de incidencia',
    opciones: iguales('Conducta', 'Académico', 'Asistencia', 'Uniforme', 'Material', 'Otro'),
  }),
  campo({ id: 'severidad', etiqueta: 'Severidad', opciones: opcionesDeSeveridad('enReporte') }),
  campo({
    id: 'descripcion',
    etiqueta: 'Descripción',
    ayuda: 'El alumno lo lee y lo firma. Lo que te contaron en confianza va en la bitácora, canalizado a orientación.',
    largo: true,
    atributos: html`required data-tal-cual rows="3" placeholder="Describe la incidencia..."`,
  }),
]);

const mensaje = sobreUnAlumno('mensaje-tutor', 'Contactar al tutor', 'Enviar mensaje', [
  html`<div id="tutores"></div>`,
  campo({ id: 'asunto', etiqueta: 'Asunto', atributos: html`required data-tal-cual` }),
  campo({ id: 'mensaje', etiqueta: 'Mensaje', largo: true, atributos: html`required data-tal-cual rows="3"` }),
]);

/** The page. Dialogs that open over others come after them. */
export const pantalla = html`${cabeza}${directorio}${expediente}${justificar}${incidencia}${mensaje}`;
