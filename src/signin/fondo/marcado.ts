import { html } from '../../pages/html';
import { ID_LIENZO } from './superficie';

/** The background's canvas. It stands first in the page, so that everything else lies over it. */
export const lienzo = html`
<canvas id="${ID_LIENZO}" class="pointer-events-none fixed inset-0" aria-hidden="true"></canvas>`;
