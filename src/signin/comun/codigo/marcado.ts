import { html, type Markup } from '../../../pages/html';
import { panelLateral } from '../../../pages/panel';
import { campoCodigo } from '../campo-codigo';
import type { PaginaConCodigo } from './codigo';

/** The dialog for the code that the server e-mails when it doesn't know the device. */
export const dialogoCodigo = ({ titulo, explicacion, etiqueta }: PaginaConCodigo): Markup =>
  panelLateral({
    id: 'otp-modal',
    titulo,
    contenido: html`<form id="otp-form" class="grid gap-5" novalidate>
<p id="otp-subtitle">${explicacion}</p>
${campoCodigo({ id: 'login-otp', etiqueta, fallo: 'otp-error', siNoLlega: 'Pulsa "Cancelar" e inicia sesión otra vez para recibir otro.' })}
</form>`,
    pie: html`<button type="button" id="otp-cancel-btn" class="tesmor-btn">Cancelar</button>
<button form="otp-form" id="otp-verify-btn" class="tesmor-btn is-primary">Verificar e ingresar</button>`,
  });
