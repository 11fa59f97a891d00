import { html, type Markup } from './html';

/** What only who runs the service knows. It stands out until it has been written. */
export const porCompletar = (que: string): Markup => html`<mark>Por completar: ${que}.</mark>`;
