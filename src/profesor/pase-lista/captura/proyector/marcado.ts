import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

export const proyector = panelLateral({
  id: 'modal-proyector-qr-aula',
  titulo: 'QR de la clase',
  idCierre: 'btn-cerrar-modal-qr',
  atiendeLaPantalla: true,
  contenido: html`
<div id="modal-proyector-qr-card" class="grid content-center justify-items-center gap-4 bg-surface p-2 text-center">
<div><strong id="qr-modal-clase-info" class="block text-xl"></strong><span id="qr-modal-profesor" class="block"></span><span id="qr-modal-horario" class="text-ink-2"></span></div>
<div id="qrcode-proyector-aula" class="grid min-h-[270px] w-[270px] place-items-center bg-white"></div>
<p id="qr-modal-error-alert" class="tesmor-notice is-bad hidden" role="alert"></p>
<div class="w-[270px]"><div class="quiosco-barra"><span id="qr-modal-progress-bar"></span></div><span class="text-sm text-ink-2">Se renueva en <span id="qr-modal-countdown">15s</span></span></div>
</div>`,
  pie: html`
<button type="button" id="btn-cerrar-modal-qr-footer" class="tesmor-btn" data-close-modal>Cerrar</button>
<button type="button" id="btn-qr-modal-regenerar" class="tesmor-btn">${icono('refresh')}Renovar</button>
<button type="button" id="btn-qr-modal-fullscreen" class="tesmor-btn is-primary">${icono('monitor')}Pantalla completa</button>`,
});
