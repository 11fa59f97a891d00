import { html, type Markup } from './html';

/** Marks what only the service's operator knows. It stands out until it has been written. */
export const porCompletar = (que: string): Markup => html`<mark>Por completar: ${que}.</mark>`;
