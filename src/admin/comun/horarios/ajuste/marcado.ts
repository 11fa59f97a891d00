import { html, type Markup } from '../../../../pages/html';
import type { PalabrasDeAjuste } from './palabras';

/** Card where an entry's times are moved for a while. `prepararAjuste` fills it. */
export const tarjetaDeAjuste = ({ de, titulo, elige, nota }: PalabrasDeAjuste): Markup => html`
<section class="tesmor-card grid grid-cols-1 gap-3 p-4" aria-labelledby="ajuste-titulo">
<h2 id="ajuste-titulo" class="text-base">${titulo}</h2>
<select id="horario-${de}-select" class="tesmor-input field-sizing-content" aria-labelledby="ajuste-titulo"><option value="">${elige}</option></select>
<div id="ajuste-${de}-container" class="hidden rounded-control"></div>
<p class="text-xs text-ink-2"><b>Nota:</b> ${nota}</p>
</section>`;
