import { html } from 'lit-html';

/** Tells whose account is opened with another telephone than the school has, by its last digits, where messages go. */
export const conOtroTelefono = (final = '') =>
  final &&
  html`<p class="mt-3 text-sm">La escuela tiene otro teléfono con tu nombre, que termina en ${final}. Ahí llegan los avisos por
    WhatsApp. Si ya no es el tuyo, pide en la escuela que lo cambien.</p>`;
