import { html, type Markup } from '../../pages/html';

interface Franja {
  sobre: string;
  titulo: string;
  texto: string;
  /** State or count at the other end, and what it is about. Scripts find them by their ids. */
  cifra: { id?: string; valor: string; detalle: string; idDetalle?: string };
  /** Makes it the page's one dark card. */
  oscura?: boolean;
}

const conId = (id?: string) => id && html` id="${id}"`;

/** Band that says what the page is about, with the one figure that sums it up. */
export function franja({ sobre, titulo, texto, cifra, oscura }: Franja): Markup {
  const superficie = oscura ? 'rounded-card bg-deep text-on-deep' : 'tesmor-card';
  const tenue = oscura ? '' : ' text-ink-2';
  return html`
<section class="${superficie} mb-4 flex flex-wrap items-center justify-between gap-x-4 px-4 py-3 narrow:py-2" aria-labelledby="franja-titulo">
<div class="min-w-0 flex-[1_1_9rem] wrap-anywhere"><p class="text-xs${tenue}">${sobre}</p><h2 id="franja-titulo" class="text-base narrow:text-sm">${titulo}</h2><p class="text-sm${tenue} narrow:hidden">${texto}</p></div>
<p class="ms-auto text-end text-sm${tenue} narrow:text-xs"><strong${conId(cifra.id)} class="block text-xl${!oscura && ' text-ink'}">${cifra.valor}</strong><span${conId(cifra.idDetalle)}>${cifra.detalle}</span></p>
</section>`;
}
