import { html } from '../../pages/html';
import { icono } from '../../pages/icono';
import { claveConOjo } from '../../signin/comun/clave/con-ojo';

interface Clave {
  id: string;
  etiqueta: string;
  ejemplo: string;
  /** Marks the field of the present password, for which no length is required. */
  actual?: boolean;
}

const clave = ({ id, etiqueta, ejemplo, actual = false }: Clave) => html`
<div class="tesmor-field"><label for="${id}">${etiqueta}</label>
${claveConOjo({
  id,
  ejemplo,
  atributos: html`autocomplete="${actual ? 'current-password' : 'new-password'}" required${!actual && html` minlength="6"`}`,
})}
</div>`;

export const tarjetaContrasena = html`
<section class="tesmor-card p-5">
<h2 class="text-lg font-bold">Seguridad y contraseña</h2>
<p class="text-sm text-ink-2">Establece una contraseña propia para sustituir tu CURP inicial.</p>
<form id="form-password" class="mt-4 grid gap-4 sm:grid-cols-2">
<div class="sm:col-span-2">${clave({ id: 'input-pass-actual', etiqueta: 'Contraseña actual (o tu CURP si no la has cambiado)', ejemplo: 'Ingresa tu contraseña actual', actual: true })}</div>
<div class="grid gap-2">${clave({ id: 'input-pass-nueva', etiqueta: 'Nueva contraseña (mínimo 6 caracteres)', ejemplo: 'Nueva contraseña' })}
<div class="flex items-center gap-3 text-xs font-semibold"><span class="h-1.5 flex-1 overflow-hidden rounded-full bg-sunken"><span id="pass-strength-bar" class="block h-full w-0 bg-edge transition-[width]"></span></span><span id="pass-strength-text" class="w-10 text-end" role="status">Débil</span></div></div>
${clave({ id: 'input-pass-confirm', etiqueta: 'Confirmar nueva contraseña', ejemplo: 'Repite la contraseña' })}
<div class="flex flex-wrap items-center justify-between gap-3 sm:col-span-2">
<button type="button" id="btn-solicitar-pin-pass" class="tesmor-link my-2">¿Olvidaste tu contraseña actual? Recuperar por PIN</button>
<button id="btn-save-password" class="tesmor-btn is-primary narrow:w-full">Actualizar contraseña</button>
</div>
</form>
</section>`;

export const tarjetaLlave = html`
<section class="tesmor-card p-5">
<div class="flex flex-wrap items-baseline justify-between gap-x-4 gap-y-1"><h2 class="text-lg font-bold">Llaves de acceso y biometría (Passkeys)</h2></div>
<p class="text-sm text-ink-2">Controla los dispositivos autorizados para generar tu credencial y código QR de asistencia.</p>
<dl class="mt-4 flex flex-wrap items-center justify-between gap-2 text-sm"><dt class="font-semibold">Estado del sensor</dt>
<dd class="flex items-center gap-2"><span id="bio-indicator-dot" class="tesmor-dot text-edge"></span><span id="bio-status-text">Comprobando llave...</span></dd></dl>
<div class="mt-3 flex flex-wrap items-center gap-x-4 gap-y-2 rounded-control border border-line p-4">
<span class="text-2xl text-action">${icono('fingerprint')}</span>
<div class="min-w-0 flex-1 basis-48"><p id="bio-device-title" class="font-semibold">Dispositivo oficial vinculado</p>
<p id="bio-device-desc" class="text-sm text-ink-2">Protegido mediante Face ID, Touch ID o Administrador de Contraseñas de Google.</p></div>
<span id="bio-badge-status" class="tesmor-badge">Activo</span>
</div>
<div class="mt-4 flex flex-wrap justify-end gap-3">
<button type="button" id="btn-desvincular-bio" class="tesmor-btn narrow:flex-1">Desvincular dispositivo</button>
<button type="button" id="btn-vincular-bio" class="tesmor-btn is-primary narrow:flex-1">Vincular nuevo dispositivo</button>
</div>
</section>`;
