import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

export const proyector = panelLateral({
  id: 'modal-proyector-qr-aula',
  titulo: 'QR de la clase',
  idCierre: 'btn-cerrar-modal-qr',
  atiendeLaPantalla: true,
  soloLectura: true,
  grande: true,
  contenido: html`
<div id="modal-proyector-qr-card">
<div><strong id="qr-modal-clase-info"></strong><span id="qr-modal-profesor"></span> · <span id="qr-modal-horario" class="num"></span></div>
<div id="qrcode-proyector-aula"></div>
<p id="qr-modal-error-alert" class="tesmor-notice is-bad hidden" role="alert"></p>
<div class="renovacion"><div class="tesmor-progress flex-1"><span id="qr-modal-progress-bar"></span></div>Se renueva en <span id="qr-modal-countdown" class="num">15s</span></div>
</div>`,
  pie: html`
<button type="button" id="btn-cerrar-modal-qr-footer" class="tesmor-btn narrow:hidden" data-close-modal>Cerrar</button>
<button type="button" id="btn-qr-modal-regenerar" class="tesmor-btn">${icono('refresh')}Renovar</button>
<button type="button" id="btn-qr-modal-fullscreen" class="tesmor-btn is-primary">${icono('monitor')}Pantalla completa</button>`,
});
