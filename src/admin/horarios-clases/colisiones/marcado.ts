import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

export const auditoria = panelLateral({
  id: 'modal-auditoria-colisiones',
  titulo: 'Auditoría de colisiones horarias',
  contenido: html`<p class="mb-4 text-sm text-ink-2">Detección automática de empalmes en docentes, aulas duplicadas y grupos simultáneos</p>
<div id="colisiones" data-cargando="Consultando base de datos en busca de colisiones horarias..."></div>`,
  pie: html`
<button type="button" class="tesmor-btn" data-close-modal>Cerrar auditoría</button>
<button type="button" id="reauditar" class="tesmor-btn is-primary">${icono('sync')}Reauditar colisiones</button>`,
});
