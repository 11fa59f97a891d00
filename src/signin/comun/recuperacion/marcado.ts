import { html, type Markup } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { campoCodigo } from '../campo-codigo';
import type { PaginaConRecuperacion } from './recuperacion';

const clave = (id: string, etiqueta: string, ejemplo: string) => html`<div class="tesmor-field">
<label for="${id}">${etiqueta}</label>
<input id="${id}" type="password" class="tesmor-input" placeholder="${ejemplo}" autocomplete="new-password">
</div>`;

/** The school may have the address with a slip in it: then no code arrives, however many are asked for. */
const SI_NO_LLEGA = 'Pulsa "Cancelar" y pide otro. Si tampoco llega, pide en la escuela que revisen tu correo.';

/** The dialog for who forgot the password: it asks for the account, then for the code and a new password. */
export const dialogoRecuperacion = ({ textos, identificador, confirmacion }: PaginaConRecuperacion): Markup =>
  panelLateral({
    id: 'recovery-modal',
    titulo: textos.titulo,
    contenido: html`<form id="recovery-form" class="grid gap-5" novalidate>
<p id="recovery-subtitle">${textos.explicacion}</p>
<div id="recovery-step-1" class="tesmor-field">
<label for="recovery-identifier">${identificador.etiqueta}</label>
<input id="recovery-identifier" type="${identificador.tipo ?? 'text'}" class="tesmor-input" placeholder="${identificador.ejemplo}" autocomplete="${identificador.tipo ?? 'username'}" autocapitalize="none" autocorrect="off">
${identificador.ayuda && html`<p class="hint">${identificador.ayuda}</p>`}
<p id="recovery-error" class="peer error empty:hidden" role="alert"></p>
${identificador.siFalla && html`<p class="hint peer-empty:hidden">${identificador.siFalla}</p>`}
</div>
<div id="recovery-step-2" class="grid gap-5 hidden">
${campoCodigo({ id: 'recovery-pin', etiqueta: textos.codigo, fallo: 'recovery-pin-error', siNoLlega: SI_NO_LLEGA })}
${clave('recovery-newpassword', 'Nueva contraseña', textos.nueva)}
${confirmacion && clave('recovery-confirmpassword', 'Confirmar nueva contraseña', confirmacion)}
<p id="recovery-error-2" class="tesmor-notice is-bad empty:hidden" role="alert"></p>
</div>
</form>`,
    pie: html`<button type="button" id="recovery-cancel-btn" class="tesmor-btn">Cancelar</button>
<button form="recovery-form" id="recovery-send-btn" class="tesmor-btn is-primary">${textos.enviar}</button>
<button form="recovery-form" id="recovery-verify-btn" class="tesmor-btn is-primary hidden">${textos.cambiar}</button>`,
  });
