import { html } from '../../../../pages/html';
import { icono } from '../../../../pages/icono';
import { panelLateral } from '../../../../pages/panel';

const casilla = (id: string, texto: string) => html`
<label class="flex min-h-(--tap) items-center gap-2"><input type="checkbox" id="${id}" class="tesmor-check">${texto}</label>`;

/** The scanner's dialog. On a device at the door students read it from an arm's length. */
export const escaner = panelLateral({
  id: 'modal-escaner-qr',
  titulo: 'Escanear credenciales',
  idCierre: 'btn-cerrar-escaner-qr',
  atiendeLaPantalla: true,
  grande: true,
  contenido: html`
<div class="escaner">
<div class="visor">
<div id="qr-reader"></div>
<div id="modal-match-card" class="tesmor-popup"><strong id="modal-match-nombre"></strong><span id="modal-match-matricula" class="num"></span><span id="modal-match-badge" class="tesmor-badge is-ok is-strong">PRESENTE</span></div>
</div>
<div class="lectura">
<p id="escaner-feedback" role="status">Acerca una credencial a la cámara</p>
<div id="quiosco-progress-bar-container"><span id="quiosco-counter-badge" class="num"></span><div class="tesmor-progress flex-1"><span id="quiosco-progress-bar-fill"></span></div></div>
<div class="flex flex-wrap items-center gap-x-5 text-sm">${casilla('modal-modo-continuo', 'Uno tras otro')}${casilla('modal-scanner-mirror', 'Espejo')}<span id="modal-scanner-contador" class="ml-auto">0 escaneados</span></div>
</div>
<div id="modal-scan-flash" class="destello" aria-hidden="true"></div>
</div>`,
  pie: html`
<button type="button" id="modal-btn-cambiar-camara" class="tesmor-btn narrow:px-1">${icono('flip_camera_android')}Cambiar cámara</button>
<button type="button" id="btn-quiosco-fullscreen" class="tesmor-btn narrow:px-1">${icono('monitor')}Pantalla completa</button>`,
});
