/*
 * Puts the dashboard's page together from the markup of its sections: heading, shortcuts, card
 * drawer, AI suggestion, loading placeholders, board and empty board. It is markup alone, with
 * starting texts and classes; scripts find the elements by id and change them. The cards come from
 * the folders of their subjects, apart from two that are made here.
 */
import type { Icono } from '../../estilos/iconos';
import { encabezado } from '../../pages/encabezado';
import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { alumnosEnRiesgo, calificaciones } from './academico/marcado';
import { alertasCriticas, asistenciaClases, asistenciaPlantel, gruposCriticos, tendencia } from './asistencia/marcado';
import { cajon, espacio } from './edicion/marcado';
import { adeudos, becas, cobranza, cobranzaDelDia, resumenFinanciero } from './finanzas/marcado';
import { anomalias, diagnostico, proyeccion, sugerencia } from './ia/marcado';
import { alertasDeSeguridad, auditoria, resumenDeSeguridad, saludDeDatos } from './seguridad/marcado';
import { tarjeta } from './tablero/tarjeta';

/**
 * On narrow screens the explanatory texts are hidden and the counter gives up its minimum width.
 * Elsewhere that width keeps room for it, so a shorter text doesn't shrink its place.
 */
const cabeza = encabezado({
  sobre: html`<span class="narrow:hidden">Estadísticas dinámicas y monitoreo potenciado con inteligencia artificial</span>`,
  titulo: 'Panel principal',
  insignia: { id: 'en-linea', texto: 'En línea', tono: 'ok' },
  acciones: [
    { id: 'btn-open-catalog-drawer', icono: 'widgets', texto: 'Añadir tarjeta' },
    { id: 'btn-toggle-edit-mode', icono: 'open_with', texto: 'Modo edición' },
  ],
  texto: html`<span class="narrow:hidden">Consolidado institucional en vivo · </span><strong id="active-widgets-count" class="inline-block min-w-40 narrow:min-w-0">Cargando módulos...</strong>`,
});

/**
 * The order in a row is title, text, address and icon. The Icono type makes the compiler reject an
 * icon name that doesn't exist.
 */
const ATAJOS: [titulo: string, texto: string, href: string, dibujo: Icono][] = [
  ['Asistencia', 'Pase y torniquetes', '/admin/asistencia-plantel.html', 'how_to_reg'],
  ['Comunidad', 'Alumnos y tutores', '/admin/alumnos.html', 'groups'],
  ['Academia', 'Horarios y clases', '/admin/asignaciones.html', 'school'],
  ['Finanzas', 'Caja y cobranza', '/admin/finanzas.html', 'payments'],
  ['Dispositivos', 'QR y terminales', '/admin/sistema-qr.html', 'qr_code_2'],
  ['Monitoreo', 'Inteligencia viva', '/admin/monitoreo.html', 'monitoring'],
];

const atajos = html`
<nav class="atajos tesmor-card" aria-label="Accesos directos">${ATAJOS.map(
  ([titulo, texto, href, dibujo]) => html`
<a href="${href}">${icono(dibujo)}<span><strong>${titulo}</strong><small>${texto}</small></span></a>`,
)}
</nav>`;

/**
 * The badge reads '0 tareas' until resoluciones.ts has counted; from then on it carries the number
 * pending and a tone.
 */
const resoluciones = tarjeta('dash_resoluciones', {
  id: 'centro-resoluciones-container',
  titulo: 'Centro de resoluciones',
  texto: 'Acciones prioritarias pendientes de atención',
  alto: 300,
  seDesplaza: true,
  controles: html`<span id="badge-resoluciones-count" class="tesmor-badge">0 tareas</span>`,
});

const calendario = tarjeta('dash_calendario', { id: 'calendar-container', titulo: 'Calendario escolar', alto: 360 });

/**
 * Each number becomes the --ancho of one grey block: four blocks of 3 and two of 6. The role and
 * label tell screen readers that the board is loading.
 */
const mientrasLlega = html`
<div id="dashboard-loading-skeleton" class="lienzo" role="status" aria-label="Cargando módulos...">${[
  3, 3, 3, 3, 6, 6,
].map((ancho) => html`<div class="tesmor-skeleton" style="--ancho:${ancho}"></div>`)}</div>`;

/**
 * The cards stand in the markup in this order, whatever the role; what a person may see is not
 * decided here. The section starts fully transparent, which unlike `hidden` still takes up room,
 * and has a transition for fading in.
 */
const lienzo = html`
<section id="dashboard-widgets-grid" class="opacity-0 transition-opacity duration-300" aria-labelledby="tablero-titulo">
<h2 id="tablero-titulo" class="sr-only">Tu tablero</h2>
<div id="dashboard-canvas-grid" class="lienzo">${[
  alertasCriticas,
  cobranzaDelDia,
  saludDeDatos,
  resumenDeSeguridad,
  diagnostico,
  anomalias,
  proyeccion,
  asistenciaPlantel,
  asistenciaClases,
  tendencia,
  resoluciones,
  calendario,
  gruposCriticos,
  cobranza,
  calificaciones,
  alumnosEnRiesgo,
  adeudos,
  becas,
  resumenFinanciero,
  alertasDeSeguridad,
  auditoria,
  espacio,
]}
</div>
</section>`;

/**
 * Starts hidden. Its AI button is disabled because there is nothing to apply yet; ia/sugerencia.ts
 * enables it together with the banner's own and gives both the same action.
 */
const vacio = html`
<section id="dashboard-empty-canvas" class="tesmor-empty is-framed hidden">${icono('wand_stars')}
<h2>Bienvenido a tu panel de control personalizado</h2>
<p>Tu tablero se encuentra actualmente despejado. Activa el modo edición para incorporar los módulos recomendados por la inteligencia artificial de acuerdo a tu rol.</p>
<button type="button" id="btn-empty-start-customizing" class="tesmor-btn is-primary">${icono('open_with')}Activar modo edición</button>
<button type="button" id="btn-empty-apply-ai" class="tesmor-btn" disabled>${icono('wand_stars')}Cargar sugerencias de IA</button>
</section>`;

/**
 * The order here is the order on the page: the suggestion stands above the board, and the
 * placeholders come just before it.
 */
export const panel = html`${cabeza}${atajos}${cajon}${sugerencia}${mientrasLlega}${lienzo}${vacio}`;
