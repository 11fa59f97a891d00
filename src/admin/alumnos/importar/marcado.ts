import { html } from '../../../pages/html';

export const importacion = html``;
