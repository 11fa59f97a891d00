/*
 * Builds the static markup of the views and side panels for criteria and activity types. The
 * scripts find its parts by id and fill them later, so an id that changes here has to change there
 * too. The field names are likewise the keys that the editors' `guardar` functions take from the
 * form.
 */
import { campo, casilla, seccion } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

/** The sum of the weights as a bar, for the view and the panel. */
const total = (id: string) => html`
<div class="grid gap-2"><p class="text-sm">Ponderación total asignada: <strong id="${id}">0%</strong></p><div class="tesmor-progress"><span id="${id}-barra" style="width:0"></span></div></div>`;

/**
 * `dibujarCriterios` derives the ids of the total, its bar and the list from the key
 * `vista-criterios`, and the panel below follows the same scheme with `panel-criterios`. The sum
 * starts at 0% and the list empty until the first drawing.
 */
export const vistaCriterios = html`
<div class="grid gap-4 p-4">
<div class="flex flex-wrap items-center gap-3"><div class="flex-1 basis-64"><h2 class="text-base">Criterios de evaluación y ponderación</h2><p class="text-sm text-ink-2">Define los porcentajes de cada rubro para la materia activa (deben sumar exactamente 100%).</p></div><button type="button" id="btn-nuevo-criterio" class="tesmor-btn is-primary">${icono('add')}Nuevo criterio</button></div>
${total('total-vista-criterios')}
<div id="lista-vista-criterios"></div>
</div>`;

/**
 * The loading text is seen only until `prepararTipos` empties the list's place.
 */
export const vistaTipos = html`
<div class="grid gap-4 p-4">
<div class="flex flex-wrap items-center gap-3"><div class="flex-1 basis-64"><h2 class="text-base">Tipos de actividad y categorías</h2><p class="text-sm text-ink-2">Catálogo de categorías para clasificar tareas, exámenes, proyectos y prácticas.</p></div><button type="button" id="btn-nuevo-tipo" class="tesmor-btn is-primary">${icono('add')}Nuevo tipo de actividad</button></div>
<div id="lista-tipos">Cargando tipos de actividad...</div>
</div>`;

/** The panel with the same criteria, which opens from every view. */
export const panelCriterios = panelLateral({
  id: 'modal-criterios',
  titulo: 'Criterios y ponderación de la materia',
  atiendeLaPantalla: true,
  contenido: html`
<p class="mb-4 text-sm text-ink-2">Define los rubros de evaluación (deben sumar exactamente 100%).</p>
${total('total-panel-criterios')}
<button type="button" id="btn-agregar-criterio" class="tesmor-btn my-4">${icono('add')}Agregar criterio</button>
<div id="lista-panel-criterios"></div>`,
});

/**
 * The pattern takes whole numbers from 1 to 100, also with zeros in front: "030" passes and is
 * saved as 30, while "0", "101" and "12.5" are refused. Its backslash is doubled because it stands
 * in a template literal. The button for a new type needs `type="button"`, or it would submit this
 * form. The save button is outside the form and submits it through its `form` attribute, which has
 * to match the form's id.
 */
export const editorDeCriterio = panelLateral({
  id: 'modal-criterio',
  titulo: 'Nuevo criterio de evaluación',
  atiendeLaPantalla: true,
  contenido: html`
<form id="modal-criterio-datos">${seccion('Criterio', [
    campo({
      id: 'criterio-nombre',
      nombre: 'nombre',
      etiqueta: 'Nombre del criterio *',
      atributos: html`required placeholder="Ej: Exámenes, Tareas, Proyectos"`,
    }),
    campo({
      id: 'criterio-porcentaje',
      nombre: 'porcentaje',
      etiqueta: 'Porcentaje (%) *',
      atributos: html`required data-numero inputmode="numeric" pattern="0*([1-9]\\d?|100)" title="Escribe un número entero de 1 a 100." placeholder="Ej: 30"`,
    }),
    campo({ id: 'criterio-descripcion', nombre: 'descripcion', etiqueta: 'Descripción (opcional)', largo: true }),
    casilla({
      id: 'criterio-asistencia',
      nombre: 'esAsistencia',
      etiqueta: 'Se calcula automáticamente con base en las asistencias a clase',
    }),
  ])}
<button type="button" id="btn-nueva-categoria" class="tesmor-btn is-quiet mt-4" title="Crear nueva categoría">${icono('add')}Nuevo tipo de actividad</button>
</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="modal-criterio-datos" class="tesmor-btn is-primary">Guardar criterio</button>`,
});

/**
 * A colour input holds a full hexadecimal value and is not left empty, so it starts with one: the
 * same colour that `COLOR_COMUN` in `datos.ts` gives to types without their own. As in the
 * criterion's editor, the save button reaches the form by its id.
 */
export const editorDeTipo = panelLateral({
  id: 'modal-tipo-actividad',
  titulo: 'Nuevo tipo de actividad',
  atiendeLaPantalla: true,
  contenido: html`
<form id="modal-tipo-actividad-datos">${seccion('Tipo de actividad', [
    campo({ id: 'tipo-nombre', nombre: 'nombre', etiqueta: 'Nombre', atributos: html`required` }),
    campo({ id: 'tipo-descripcion', nombre: 'descripcion', etiqueta: 'Descripción', largo: true }),
    campo({
      id: 'tipo-color',
      nombre: 'color',
      etiqueta: 'Color',
      atributos: html`type="color" value="#3B82F6"`,
      ancho: 'medio',
    }),
  ])}</form>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="modal-tipo-actividad-datos" class="tesmor-btn is-primary">Guardar tipo</button>`,
});
