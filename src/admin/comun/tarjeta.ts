import { html, type Markup } from '../../pages/html';

interface Tarjeta {
  titulo: string;
  texto?: string;
  /** Buttons that are about the whole list. */
  botones?: Markup;
  contenido: Markup;
}

/** A card for a list that stands among others: what it holds, and what can be added to it. */
export const tarjetaDeLista = ({ titulo, texto, botones, contenido }: Tarjeta): Markup => html`
<section class="tesmor-card is-list pb-3">
<div class="flex flex-wrap items-center justify-between gap-3 px-4 pt-4"><div><h2 class="text-lg">${titulo}</h2>${
  texto &&
  html`
<p class="text-sm text-ink-2">${texto}</p>`
}</div>${botones}</div>
${contenido}
</section>`;
