import { campo, casilla, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';
import { cifra } from '../../comun/cifra';
import { lugarDeNotas, teclasDeNotas } from '../notas/marcado';
import { PLANTILLAS } from './plantillas';

const plantillas = html`
<div class="tesmor-chips en-una-fila">${Object.entries(PLANTILLAS).map(([clave, { texto }]) => html`<button type="button" class="tesmor-chip" data-plantilla="${clave}">${texto}</button>`)}</div>`;

export const vistaActividades = html`
<div class="grid grid-cols-1 gap-4 p-4">
<div class="tesmor-notice flex-wrap"><div class="grow basis-56"><strong class="block">Flujo de evaluación por actividades</strong>Califica cada actividad y después pulsa este botón: los promedios pasan al parcial. Ahí los revisas y los publicas en las boletas.</div><button type="button" id="btn-trasladar-notas" class="tesmor-btn">Trasladar notas al parcial</button></div>
<div><h2 class="text-base narrow:text-sm">Plantillas rápidas para asignar tareas en 1 clic</h2><p class="mb-2 text-sm text-ink-2 narrow:sr-only">Autocompleta nombre, criterio sugerido y valor</p>${plantillas}</div>
<div class="flex flex-wrap items-center gap-3"><h2 class="text-base narrow:sr-only">Actividades</h2><span id="contador-actividades" class="text-sm text-ink-2">0 actividades</span><button type="button" id="btn-nueva-actividad" class="tesmor-btn is-primary ml-auto">${icono('add')}Nueva actividad</button></div>
<div class="tesmor-filters p-0!">
<div class="tesmor-input-icon">${icono('search')}<input id="buscar-actividad" type="search" class="tesmor-input" placeholder="Buscar actividad por nombre..." aria-label="Buscar actividad por nombre" autocomplete="off"></div>
<select id="filtro-criterio" class="tesmor-input" aria-label="Criterio"><option value="">Todos los criterios</option></select>
<select id="filtro-avance" class="tesmor-input" aria-label="Avance"><option value="">Todas las actividades</option><option value="pendientes">Pendientes de calificar</option><option value="calificadas">Calificadas al 100%</option></select>
</div>
<div id="tarjetas-actividades"></div>
</div>`;

const FILTROS_DEL_CAJON = [
  ['all', 'Todos'],
  ['pending', 'Sin calificar'],
  ['passed', 'Aprobados'],
  ['failed', 'Reprobados'],
] as const;

/** The drawer in which an activity is graded, student by student. */
export const cajonDeCalificaciones = panelLateral({
  id: 'modal-calificar-actividad',
  titulo: 'Calificar actividad',
  idCierre: 'btn-cerrar-cajon',
  atiendeLaPantalla: true,
  contenido: html`
<p id="cajon-detalle" class="mb-3 text-sm text-ink-2"></p>
<div class="tesmor-figures mb-3">${cifra('cajon-calificados', 'Calificados', '--')}${cifra('cajon-promedio', 'Promedio', '--')}${cifra('cajon-aprobados', 'Aprobados', '--')}${cifra('cajon-reprobados', 'Reprobados', '--')}</div>
<div class="tesmor-input-icon mb-3">${icono('search')}<input id="buscar-en-cajon" type="search" class="tesmor-input" placeholder="Buscar alumno" aria-label="Buscar alumno" autocomplete="off"></div>
<div id="filtros-cajon" class="tesmor-chips en-una-fila mb-3">${FILTROS_DEL_CAJON.map(([filtro, texto], lugar) => html`<button type="button" class="tesmor-chip" value="${filtro}" aria-pressed="${String(lugar === 0)}">${texto}</button>`)}</div>
<div class="mb-3 flex flex-wrap gap-2">
<button type="button" id="btn-maximo-a-todos" class="tesmor-btn narrow:px-3" title="Pone el valor máximo de la actividad a los alumnos en pantalla">100 a todos</button>
<button type="button" id="btn-cero-a-todos" class="tesmor-btn narrow:px-3">0 a todos</button>
<button type="button" id="btn-nota-a-todos" class="tesmor-btn narrow:px-3">Asignar nota</button>
</div>
${teclasDeNotas('filas-cajon')}${lugarDeNotas('filas-cajon')}`,
  pie: html`<button type="button" id="btn-guardar-cajon" class="tesmor-btn is-primary">${icono('check')}Guardar calificaciones</button>`,
});

export const editorDeActividad = panelLateral({
  id: 'modal-actividad',
  titulo: 'Nueva actividad',
  atiendeLaPantalla: true,
  contenido: html`
<form id="modal-actividad-datos">
<div class="mb-5">${plantillas}</div>
${seccion('Actividad', [
  campo({ id: 'actividad-nombre', nombre: 'nombre', etiqueta: 'Nombre', atributos: html`required autofocus` }),
  campo({
    id: 'actividad-tipo',
    nombre: 'idTipo',
    etiqueta: 'Tipo de actividad',
    opciones: [['', 'Seleccionar tipo...']],
    ancho: 'medio',
  }),
  campo({
    id: 'actividad-criterio',
    nombre: 'idCriterio',
    etiqueta: 'Criterio de evaluación',
    opciones: [['', 'Seleccionar criterio...']],
    ancho: 'medio',
  }),
  campo({
    id: 'actividad-valor',
    nombre: 'valorMaximo',
    etiqueta: 'Puntos máximos',
    atributos: html`inputmode="decimal" value="100" pattern="\\d+([.,]\\d+)?" title="Escribe un número."`,
    ancho: 'medio',
  }),
])}
${seccion('Fechas', [
  campo({
    id: 'actividad-asignacion',
    nombre: 'fechaAsignacion',
    etiqueta: 'Se asigna el',
    atributos: html`type="date"`,
    ancho: 'medio',
  }),
  campo({
    id: 'actividad-entrega',
    nombre: 'fechaEntrega',
    etiqueta: 'Se entrega el',
    atributos: html`type="date"`,
    ancho: 'medio',
  }),
  casilla({ id: 'actividad-tardia', nombre: 'permiteEntregaTardia', etiqueta: 'Acepta entregas tardías' }),
  html`<div id="caja-penalizacion" class="hidden">${campo({ id: 'actividad-penalizacion', nombre: 'penalizacionTardia', etiqueta: 'Penalización (%)', atributos: html`inputmode="decimal" pattern="100|\\d{1,2}([.,]\\d+)?" title="Escribe un número de 0 a 100."` })}</div>`,
])}
${seccion('Para los alumnos', [
  casilla({
    id: 'actividad-visible',
    nombre: 'esVisibleAlumno',
    etiqueta: 'Visible para los alumnos',
    marcada: true,
  }),
  campo({ id: 'actividad-descripcion', nombre: 'descripcion', etiqueta: 'Descripción', largo: true }),
  campo({ id: 'actividad-instrucciones', nombre: 'instrucciones', etiqueta: 'Instrucciones', largo: true }),
])}
</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="modal-actividad-datos" id="btn-guardar-actividad" class="tesmor-btn is-primary">Crear actividad</button>`,
});
