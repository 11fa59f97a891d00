import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

/** The photo, with an icon for students who have none. */
export const retrato = (foto: string, sinFoto: string, clase: string): Markup => html`
<img id="${foto}" class="${clase} hidden object-cover" alt="Foto con uniforme de gala">
<span id="${sinFoto}" class="${clase} grid place-items-center bg-sunken text-3xl text-ink-2">${icono('person')}</span>`;

const dato = (nombre: string, id: string) =>
  html`<div class="min-w-0"><dt>${nombre}</dt><dd id="${id}" class="wrap-anywhere">—</dd></div>`;

const codigo = html`
<div class="credencial-codigo">
<div id="qrcode" class="my-2 ml-2"></div>
<div class="credencial-lectura">
<div class="credencial-reloj"><svg viewBox="0 0 36 36" aria-hidden="true"><circle cx="18" cy="18" r="15.9"/><circle id="timer-ring" cx="18" cy="18" r="15.9" pathLength="100"/></svg><strong id="timer-seconds" class="num">5</strong></div>
<p id="totp-token-display" class="num w-min text-2xl font-bold tracking-wide min-[380px]:text-3xl">······</p>
</div>
<span id="scan-laser" class="hidden" aria-hidden="true"></span>
<div id="biometric-overlay">
<button type="button" id="btn-trigger-biometric-circle" class="grid size-14 place-items-center text-4xl text-action" aria-label="Desbloquear la credencial">${icono('fingerprint')}</button>
<strong class="text-lg">Credencial bloqueada</strong>
<p class="text-sm text-ink-2">Toca tu sensor de huella, Face ID o PIN para activar tu código</p>
<button type="button" id="btn-unlock-biometric" class="tesmor-btn is-primary mt-2">Verificar Identidad</button>
</div>
</div>`;

export const frente = html`
<article id="card-face-front" class="tesmor-card overflow-hidden">
<header class="flex items-center gap-3 bg-deep px-4 py-2 text-on-deep">
<img src="/IMG/LOGO.png" alt="" class="size-8 flex-none object-contain" id="card-logo">
<div class="min-w-0 flex-1"><p id="card-institution-name" class="grid min-h-[2lh] content-end text-sm leading-tight font-bold text-balance">TESMOR INSTITUCIONAL</p><p class="text-xs opacity-80">Asistencia Oficial Segura</p></div>
<span id="conn-status-badge" class="flex items-center gap-1.5 text-xs font-semibold"><span class="tesmor-dot"></span><span id="conn-status-text">Online</span></span>
</header>
<div class="flex items-center gap-4 px-4 pt-3">
<button type="button" id="btn-open-photo-picker" class="relative flex-none overflow-hidden rounded-control" title="Toca para subir tu foto con uniforme de gala">${retrato('student-photo-img', 'student-photo-placeholder', 'h-21 w-[70px]')}<span class="credencial-rotulo">Uniforme de gala</span></button>
<div class="min-w-0"><h2 id="student-name" class="min-h-[2lh] text-xl leading-tight wrap-anywhere">Cargando datos...</h2><button type="button" id="btn-trigger-photo-upload" class="tesmor-link mt-2 mb-1">Actualizar foto de gala</button></div>
</div>
${codigo}
<dl class="credencial-datos grid-cols-[1fr_auto]">${dato('No. Control:', 'student-control')}${dato('CURP:', 'student-curp')}${dato('Grado y Grupo:', 'student-group')}${dato('Turno:', 'student-shift')}
</dl>
<footer id="identidad-verificada" class="hidden flex items-center justify-center gap-2 border-t border-line py-2 text-xs font-semibold text-ok-ink">${icono('verified_user')}TOTP 5s • Huella Verificada</footer>
</article>`;
