import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';
import { panelLateral } from '../../pages/panel';
import { OBLIGATORIO } from '../../signin/comun/obligatorio';

const dato = (id: string, nombre: string) =>
  html`<dt class="text-ink-2">${nombre}:</dt><dd id="tutor-activacion-alumno-${id}" class="num break-all"></dd>`;

const primerPaso = html`
<section id="tutor-activacion-paso-1" class="grid gap-5">
<p>Encontramos a tu hijo/a en la lista de la escuela. Confirma que es la persona correcta.</p>
<div class="grid gap-3 rounded-card bg-sunken p-4">
<strong id="tutor-activacion-alumno-nombre"></strong>
<dl class="grid grid-cols-[auto_1fr] gap-x-4 gap-y-1 text-sm">
${dato('curp', 'CURP')}${dato('control', 'No. de control')}${dato('grupo', 'Grado y grupo')}${dato('turno', 'Turno')}
</dl>
</div>
</section>`;

const segundoPaso = html`
<form id="tutor-activacion-paso-2" class="grid gap-5 hidden" novalidate>
<div class="flex items-center gap-2 rounded-control bg-sunken py-1 pr-1 pl-3 text-sm">
<strong id="tutor-activacion-chip-alumno" class="min-w-0 flex-1 wrap-anywhere"></strong>
<button type="button" id="btn-cambiar-alumno-activacion" class="tesmor-btn is-quiet px-3!">Cambiar</button>
</div>
<div class="tesmor-field">
<label for="tutor-activacion-nombre">Tu nombre completo${OBLIGATORIO}</label>
<input id="tutor-activacion-nombre" class="tesmor-input" placeholder="Rosa Pérez Luna" autocomplete="name" aria-describedby="tutor-activacion-nombre-hint">
<p id="tutor-activacion-nombre-hint" class="hint">Está en la lista escolar. ¿No eres tú? Escribe tu nombre y tendrás tu propia cuenta.</p>
</div>
<div class="tesmor-field">
<label for="tutor-activacion-telefono">Tu número celular (10 dígitos)${OBLIGATORIO}</label>
<input id="tutor-activacion-telefono" type="tel" class="tesmor-input num" placeholder="5512345678" inputmode="numeric" autocomplete="tel-national" aria-describedby="tutor-activacion-telefono-hint">
<p id="tutor-activacion-telefono-hint" class="hint">Será tu usuario.</p>
<p id="tutor-phone-prefilled-notice" class="tesmor-notice hidden">${icono('info')}<span>Hay un número en la lista escolar. <span id="tutor-phone-prefilled-notice-final"></span></span></p>
</div>
<div class="tesmor-field">
<label for="tutor-activacion-email">Correo electrónico (opcional)</label>
<input id="tutor-activacion-email" type="email" class="tesmor-input" placeholder="nombre@ejemplo.com" autocomplete="email">
</div>
<div class="tesmor-field">
<label for="tutor-activacion-password">Contraseña (opcional)</label>
<input id="tutor-activacion-password" type="password" class="tesmor-input" autocomplete="new-password" aria-describedby="tutor-activacion-password-hint">
<p id="tutor-activacion-password-hint" class="hint">Si la dejas vacía, entrarás con la CURP de tu hijo/a, y también podrá entrar quien la tenga.</p>
</div>
<p id="tutor-activacion-error" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</form>`;

/** Dialog of a guardian's first access: first whose account it will be, then how to reach them. */
export const dialogoActivacion: Markup = panelLateral({
  id: 'modal-activacion-tutor',
  titulo: 'Activa tu acceso familiar',
  idCierre: 'btn-cerrar-modal-activacion-tutor',
  contenido: html`${primerPaso}${segundoPaso}`,
  pie: html`<button type="button" id="btn-cancelar-activacion-tutor" class="tesmor-btn" data-close-modal>Cancelar</button>
<button type="button" id="btn-paso1-confirmar-alumno" class="tesmor-btn is-primary">Sí, es mi hijo/a</button>
<button type="button" id="btn-volver-paso1-tutor" class="tesmor-btn hidden">← Volver</button>
<button form="tutor-activacion-paso-2" id="btn-confirmar-activacion-tutor" class="tesmor-btn is-primary hidden">Activar mi cuenta</button>`,
});
