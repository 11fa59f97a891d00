import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

/** The dialog that reads a timetable from a picture. Its script draws picture and classes into `escaneo`. */
export const dialogoEscanear = panelLateral({
  id: 'modal-escanear-ia',
  titulo: 'Leer horario con IA',
  idCierre: 'btn-cerrar-escanear-modal',
  atiendeLaPantalla: true,
  contenido: html`<div id="escaneo"></div>`,
  pie: html`
<button type="button" id="btn-cancelar-escanear" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="btn-analizar-ia" class="tesmor-btn is-primary">${icono('wand_stars')}Analizar con IA</button>
<button type="button" id="btn-autorizar-clases" class="tesmor-btn is-primary hidden">Autorizar y crear clases</button>`,
});
