import { campo } from '../../pages/campo';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { claveConOjo } from '../../signin/comun/clave/con-ojo';
import { cifra } from '../comun/cifra';

const dato = (nombre: string, id: string) => html`
<div class="flex justify-between gap-4 py-2"><dt class="text-ink-2">${nombre}</dt><dd id="${id}" class="text-end font-semibold wrap-anywhere">—</dd></div>`;

const datos = (filas: Markup[]) => html`<dl class="mt-2 divide-y divide-line text-sm">${filas}
</dl>`;

/** The teacher's card. It has room for a name of two lines, so that nothing below moves when the name comes. */
export const identidad = html`
<section class="tesmor-card flex items-center gap-4 p-5 narrow:min-h-[130px]">
<span id="avatar" class="grid size-14 flex-none place-items-center rounded-full bg-(--portal) text-xl font-bold text-surface" aria-hidden="true">P</span>
<div class="min-w-0"><h2 id="perfil-nombre" class="text-lg font-bold wrap-anywhere">Cargando...</h2>
<p id="perfil-empleado" class="text-sm text-ink-2">Nro. Empleado: —</p><p id="perfil-estado" class="text-sm text-ink-2">Estado: —</p></div>
</section>`;

export const carga = html`
<section class="tesmor-figures" aria-label="Carga académica">${cifra('stat-materias', 'Materias', '—')}${cifra('stat-grupos', 'Grupos', '—')}${cifra('stat-asignaciones', 'Asignaciones', '—')}
</section>`;

export const personales = html`
<section class="tesmor-card px-5 pt-5 pb-3">
<h2 class="text-lg font-bold">Datos personales</h2>
<p class="text-sm text-ink-2">Los lleva la escuela. Si algo no es correcto, avisa a control escolar.</p>
${datos([dato('CURP', 'info-curp'), dato('Nacimiento', 'info-nacimiento'), dato('Sexo', 'info-sexo')])}
</section>`;

export const contacto = html`
<section class="tesmor-card p-5">
<div class="flex items-center justify-between gap-4"><h2 class="text-lg font-bold">Contacto</h2>
<button type="button" id="btn-editar" class="tesmor-btn">${icono('edit')}Editar</button></div>
<div id="view-contacto">${datos([dato('Correo', 'info-correo'), dato('Teléfono', 'info-telefono'), dato('Domicilio', 'info-domicilio')])}
</div>
<form id="edit-contacto" class="mt-4 hidden grid gap-4">${campo({
  id: 'edit-correo',
  nombre: 'correo',
  etiqueta: 'Correo electrónico',
  atributos: html`inputmode="email" autocomplete="email" autocapitalize="none" autocorrect="off" placeholder="nombre@escuela.edu.mx"`,
})}${campo({
  id: 'edit-telefono',
  nombre: 'telefono',
  etiqueta: 'Teléfono (10 dígitos)',
  atributos: html`type="tel" autocomplete="tel-national" placeholder="5512345678"`,
})}${campo({
  id: 'edit-domicilio',
  nombre: 'domicilio',
  etiqueta: 'Domicilio',
  atributos: html`autocomplete="street-address" placeholder="Calle, número, colonia"`,
})}
<div class="flex flex-wrap justify-end gap-3">
<button type="button" id="btn-cancelar" class="tesmor-btn narrow:flex-auto">Cancelar</button>
<button id="btn-guardar" class="tesmor-btn is-primary narrow:flex-auto">Guardar cambios</button>
</div>
</form>
</section>`;

const clave = (id: string, idOjo: string, etiqueta: string, ejemplo: string) => html`
<div class="tesmor-field"><label for="${id}">${etiqueta}</label>${claveConOjo({ id, idOjo, ejemplo, atributos: html`autocomplete="new-password"` })}
</div>`;

export const contrasena = html`
<section class="tesmor-card p-5">
<h2 class="text-lg font-bold">Contraseña</h2>
<div class="flex flex-wrap items-center justify-between gap-x-6 gap-y-3">
<p class="text-sm text-ink-2">Para cambiarla te enviamos un código PIN por correo: <strong id="pin-email-preview" class="text-ink wrap-anywhere">el que registraste</strong>.</p>
<button type="button" id="btn-solicitar-pin" class="tesmor-btn narrow:w-full">${icono('mail')}Enviar código PIN</button>
</div>
<div id="step-cambiar-password" class="mt-4 hidden border-t border-line pt-4">
<p id="pin-status-msg" class="text-sm" role="status"></p>
<form id="form-password" class="mt-4 grid gap-4 sm:grid-cols-2" novalidate>
<div class="tesmor-field sm:col-span-2"><label for="input-pin">Código PIN</label>
<input id="input-pin" class="tesmor-input is-code" inputmode="numeric" autocomplete="one-time-code" placeholder="000000"></div>
${clave('input-new-password', 'toggle-new-password', 'Nueva contraseña', 'Mínimo 8 caracteres')}${clave('input-confirm-password', 'toggle-confirm-password', 'Confirmar contraseña', 'Repite la contraseña')}
<p class="text-xs text-ink-2 sm:col-span-2">Al menos 8 caracteres, con una mayúscula, una minúscula y un número.</p>
<div class="flex flex-wrap items-center justify-end gap-3 sm:col-span-2">
<button type="button" id="btn-reenviar-pin" class="tesmor-btn is-quiet narrow:w-full sm:mr-auto">¿No lo recibiste? Reenviar código</button>
<button type="button" id="btn-cancelar-password" class="tesmor-btn narrow:flex-auto">Cancelar</button>
<button id="btn-confirmar-password" class="tesmor-btn is-primary narrow:flex-auto">Actualizar contraseña</button>
</div>
</form>
</div>
</section>`;

export const baja = html`
<section class="tesmor-card flex flex-wrap items-center justify-between gap-x-6 gap-y-3 p-5">
<div class="min-w-0 flex-1 basis-64"><h2 class="text-lg font-bold">Baja de la cuenta</h2>
<p class="text-sm text-ink-2">Pide a la escuela que desasigne tus grupos y revoque tus accesos. Tu cuenta sigue activa hasta que la administración lo resuelva.</p></div>
<button type="button" id="btn-solicitar-baja-profesor" class="tesmor-btn text-bad-ink! narrow:w-full">Solicitar baja</button>
</section>`;
