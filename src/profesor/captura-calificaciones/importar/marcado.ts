import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

export const botonImportar = html`
<button type="button" id="btn-importar-ia" class="tesmor-btn" title="Extrae calificaciones desde un archivo Excel o PDF con IA">${icono('wand_stars')}Importar con IA (Excel / PDF)</button>`;

export const dialogoImportar = panelLateral({
  id: 'modal-importar-calificaciones',
  titulo: 'Importar calificaciones',
  atiendeLaPantalla: true,
  contenido: html`
<div id="zona-documento" class="tesmor-drop">${icono('upload_file')}<span class="prompt">Elige un Excel, CSV o PDF, o arrástralo aquí</span><span id="nombre-documento" class="chosen"></span>
<input type="file" id="documento-calificaciones" accept=".xlsx,.xls,.csv,.pdf" aria-label="Documento con calificaciones">
<button type="button" id="btn-quitar-documento" class="tesmor-btn is-quiet is-icon" aria-label="Quitar el archivo">${icono('close')}</button></div>
<div id="resultado-importacion" class="mt-4"></div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="btn-aplicar-importacion" class="tesmor-btn is-primary hidden">Aplicar calificaciones</button>`,
});
