import { html, type Markup } from '../../../pages/html';
import { icono } from '../../../pages/icono';
import { panelLateral } from '../../../pages/panel';

interface TextosDeComprobacion {
  explicacion: string;
  reintentar: string;
}

/** The dialog in which somebody confirms with a key that the account already has. */
export const dialogoComprobacion = ({ explicacion, reintentar }: TextosDeComprobacion): Markup =>
  panelLateral({
    id: 'webauthn-verify-modal',
    titulo: 'Verificación de seguridad',
    pregunta: true,
    contenido: html`<div class="grid justify-items-center gap-4 text-center">
<span class="grid size-20 place-items-center rounded-full bg-action-soft text-4xl text-action">${icono('verified_user')}</span>
<p class="text-ink-2">${explicacion}</p>
<p id="webauthn-verify-status" class="text-lg font-semibold" role="status">Esperando verificación...</p>
<p id="webauthn-verify-error" class="tesmor-notice is-bad text-start empty:hidden" role="alert"></p>
<button type="button" id="webauthn-verify-retry-btn" class="tesmor-btn is-primary hidden">${reintentar}</button>
</div>`,
    pie: html`<button type="button" id="webauthn-verify-email-btn" class="tesmor-btn">${icono('mail')}Enviar código al correo</button>`,
  });

/** The dialog that offers to make a key; each offer brings its texts. Closing it also means "Omitir por ahora". */
export const dialogoOferta: Markup = panelLateral({
  id: 'webauthn-prompt-modal',
  titulo: 'Moderniza tu seguridad',
  pregunta: true,
  sinCierre: true,
  contenido: html`<div class="grid justify-items-center gap-4 text-center">
<span class="grid size-20 place-items-center rounded-full bg-action-soft text-4xl text-action">${icono('fingerprint')}</span>
<p id="webauthn-prompt-description"></p>
</div>`,
  pie: html`<button type="button" id="webauthn-skip-btn" class="tesmor-btn" data-close-modal>Omitir por ahora</button>
<button type="button" id="webauthn-register-btn" class="tesmor-btn is-primary">Crear llave de seguridad</button>`,
});
