import { html } from '../../pages/html';
import { CANVAS_ID } from './superficie';

/** Stands first in the page, so that everything else lies over it. */
export const lienzo = html`
<canvas id="${CANVAS_ID}" class="pointer-events-none fixed inset-0" aria-hidden="true"></canvas>`;
