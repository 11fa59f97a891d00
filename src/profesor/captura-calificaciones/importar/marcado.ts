import { campoArchivo } from '../../../pages/campo';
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
${campoArchivo({ id: 'documento-calificaciones', etiqueta: 'Documento con las calificaciones', tipos: ['xlsx', 'xls', 'csv', 'pdf'], maximoMb: 15 })}
<div id="hojas-documento" class="mt-4"></div>
<div id="resultado-importacion" class="mt-4"></div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="btn-aplicar-importacion" class="tesmor-btn is-primary hidden">Aplicar calificaciones</button>`,
});
