import { html, type Markup } from './html';

interface TarjetaDeGrafica {
  /** Id of the place that `cargarEn` fills. */
  id: string;
  titulo: string;
  texto?: string | Markup;
  /** A word beside the title. */
  etiqueta?: string;
  /** Said in the place while it waits: "Consultando turnos...". */
  mientras?: string;
  /** Height in pixels, where the common one doesn't do. */
  alto?: number;
  /** Controls that change the chart. */
  controles?: Markup;
  /** A chart that is longer scrolls in this height: nobody knows how many rows it will have. */
  seDesplaza?: boolean;
}

/** A card for one chart. It is as high before the answer as with it. */
export const tarjetaDeGrafica = ({
  id,
  titulo,
  texto,
  etiqueta,
  mientras,
  alto,
  controles,
  seDesplaza,
}: TarjetaDeGrafica): Markup => html`
<section class="tesmor-card tesmor-chart-card" aria-labelledby="${id}-titulo"${alto && html` style="--chart-height:${alto}px"`}>
<header><h2 id="${id}-titulo">${titulo}</h2>${etiqueta && html`<span class="tesmor-badge">${etiqueta}</span>`}${controles}</header>
${texto && html`<p>${texto}</p>`}
<div id="${id}" class="tesmor-chart-room"${seDesplaza && html` data-scrolls role="group" tabindex="0" aria-labelledby="${id}-titulo"`}${mientras && html` data-mientras="${mientras}"`}></div>
</section>`;
