import { html, type TemplateResult } from 'lit-html';

/** A progress bar, from 0 to 100. `clases` colour it, and the figure stands beside it. */
export const barra = (porcentaje = 0, clases = ''): TemplateResult => html`
  <div class="tesmor-progress ${clases}"><span style="width:${Math.min(100, Math.max(0, porcentaje))}%"></span></div>`;
