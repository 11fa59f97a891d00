import { html, type Markup } from '../../pages/html';

/** The star behind the name of a field that can't stay empty. */
export const OBLIGATORIO: Markup = html` <span class="text-bad-ink" title="Obligatorio">*</span>`;
