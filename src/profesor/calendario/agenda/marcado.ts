import { campo } from '../../../pages/campo';
import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';

const TIPOS = [
  ['personal', 'Nota personal'],
  ['evaluacion', 'Evaluación'],
  ['entrega', 'Entrega de trabajo'],
  ['reunion', 'Reunión'],
] as const;

export const panelEvento = panelLateral({
  id: 'modal-evento',
  titulo: 'Agregar evento personal',
  atiendeLaPantalla: true,
  contenido: html`
<form id="modal-evento-datos" class="grid gap-4">
${campo({ id: 'evento-titulo', nombre: 'titulo', etiqueta: 'Título *', atributos: html`required` })}
${campo({ id: 'evento-tipo', nombre: 'tipo', etiqueta: 'Tipo', opciones: TIPOS })}
<div class="grid grid-cols-2 gap-3">
${campo({ id: 'evento-fecha', nombre: 'fecha', etiqueta: 'Fecha *', atributos: html`type="date" required` })}
${campo({ id: 'evento-hora', nombre: 'hora', etiqueta: 'Hora', atributos: html`type="time"` })}
</div>
${campo({ id: 'evento-descripcion', nombre: 'descripcion', etiqueta: 'Descripción', largo: true, atributos: html`rows="2"` })}
</form>`,
  pie: html`
<button type="button" id="btn-eliminar-evento" class="tesmor-btn is-danger me-auto hidden">Eliminar</button>
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button form="modal-evento-datos" class="tesmor-btn is-primary">Guardar evento</button>`,
});
