import { html } from 'lit-html';
import { icono } from '../../../runtime/icono';

/** Warns, in the question before it is made, of a charge that costs nothing. */
export const avisoSinCosto = (monto: number | undefined) =>
  monto === 0
    ? html`<p class="tesmor-notice is-bad mt-3 text-start">${icono('warning')}<span><strong class="block">Se cobrarán $0.00</strong>Contará como pagado, y no se podrá corregir ni eliminar.</span></p>`
    : '';
