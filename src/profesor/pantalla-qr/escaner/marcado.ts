import { html } from '../../../pages/html';
import { icono } from '../../../pages/icono';

const interruptor = (id: string, texto: string) => html`
<label class="flex min-h-(--tap) items-center gap-3 text-sm"><input type="checkbox" id="${id}" class="tesmor-check" checked>${texto}</label>`;

export const panelEscaner = html`
<section id="panel-escaner-docente" class="panel-qr hidden">
<div class="tesmor-card grid gap-4 p-4">
<div class="tesmor-field"><label for="scanner-select-clase">Clase</label><select id="scanner-select-clase" class="tesmor-input"></select><p id="scanner-select-clase-horas" class="hint num empty:hidden lg:hidden"></p></div>
<button type="button" id="btn-toggle-camara" class="tesmor-btn is-primary is-big">${icono('photo_camera')}<span id="btn-camara-texto">Activar Cámara</span></button>
<div class="opciones">${interruptor('scanner-modo-continuo', 'Leer uno tras otro')}${interruptor('scanner-sonido', 'Sonido y vibración')}</div>
</div>
<div class="lectura">
<div id="visor">
<div class="sin-camara">${icono('qr_code_scanner')}Acerca las credenciales a la cámara, una tras otra.</div>
<div id="teacher-qr-reader"></div>
<div id="narel-flash" class="destello" aria-hidden="true"></div>
<div id="narel-match-toast" class="tesmor-popup" role="status">
<span id="match-avatar-text" aria-hidden="true"></span>
<div class="flex-[1_1_9rem]"><strong id="match-nombre" class="block"></strong><span id="match-matricula" class="num"></span> · <span id="match-hora" class="num"></span></div>
<span id="match-status" class="tesmor-badge"></span>
</div>
</div>
<div class="flex flex-wrap items-center gap-2">
<p class="grow text-sm">Leídos <strong id="scanner-contador" class="ml-1 text-xl">0</strong><span id="scanner-ultimo-alumno" class="block text-ink-2"></span></p>
<button type="button" id="btn-toggle-torch" class="tesmor-btn hidden" aria-pressed="false">${icono('bolt')}<span id="texto-linterna">Linterna</span></button>
<button type="button" id="btn-switch-camera" class="tesmor-btn hidden">${icono('flip_camera_android')}Cambiar cámara</button>
</div>
</div>
</section>`;
