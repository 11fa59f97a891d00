import { html } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';

export const resumenDelGrupo = panelLateral({
  id: 'modal-copiloto-ia',
  titulo: 'Resumen del grupo',
  idCierre: 'btn-cerrar-copiloto-ia',
  atiendeLaPantalla: true,
  soloLectura: true,
  contenido: html`<div id="copiloto-ia-content" class="grid gap-4"></div>`,
  pie: html`<button type="button" id="btn-cerrar-copiloto-ia-footer" class="tesmor-btn" data-close-modal>Cerrar</button>`,
});
