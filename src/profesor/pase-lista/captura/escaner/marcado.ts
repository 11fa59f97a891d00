import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

export const escaner = panelLateral({
  id: 'modal-escaner-qr',
  titulo: 'Escanear credenciales',
  idCierre: 'btn-cerrar-escaner-qr',
  atiendeLaPantalla: true,
  contenido: html`
<div id="quiosco-progress-bar-container" class="mb-3 hidden"><div class="quiosco-barra"><span id="quiosco-progress-bar-fill"></span></div><span id="quiosco-counter-badge" class="text-sm font-semibold"></span></div>
<div class="relative overflow-hidden rounded-card bg-deep text-on-deep"><div id="qr-reader" class="aspect-square"></div><div id="modal-scan-flash" aria-hidden="true"></div>
<div id="modal-match-card" role="status"><strong id="modal-match-nombre"></strong><span id="modal-match-matricula"></span><span id="modal-match-badge" class="tesmor-badge is-ok is-strong"></span></div></div>
<p id="escaner-feedback" class="my-3 min-h-6 text-center" role="status">Acerca una credencial a la cámara</p>
<div class="flex flex-wrap items-center gap-x-6 gap-y-2 text-sm"><label class="flex min-h-(--tap) items-center gap-2"><input type="checkbox" id="modal-modo-continuo" class="tesmor-check" checked>Uno tras otro</label><label class="flex min-h-(--tap) items-center gap-2"><input type="checkbox" id="modal-scanner-mirror" class="tesmor-check">Espejo</label><span id="modal-scanner-contador" class="ml-auto">0 escaneados</span></div>`,
  pie: html`
<button type="button" id="modal-btn-cambiar-camara" class="tesmor-btn">${icono('flip_camera_android')}Cambiar cámara</button>
<button type="button" id="btn-quiosco-fullscreen" class="tesmor-btn">${icono('monitor')}Pantalla completa</button>`,
});
