import { html, type TemplateResult } from 'lit-html';
import { formatearMomento } from '../formato/fecha';

interface Hilo {
  /** A picture or a letter. */
  retrato: unknown;
  nombre: string;
  detalle: string;
  ultimo: string;
  fecha: string;
  sinLeer: number;
  abierto: boolean;
  abrir: () => unknown;
}

/** Letters that tell what a message is about. */
const CABEN = 60;

const comienzo = (texto: string) => (texto.length > CABEN ? `${texto.slice(0, CABEN).trimEnd()}…` : texto);

/** A conversation in the list of all: with whom, about what, and what was written last. */
export const hiloEnLista = ({ sinLeer, ...hilo }: Hilo): TemplateResult => html`
  <button type="button" class="hilo ${sinLeer ? 'is-nuevo' : ''}" aria-current=${hilo.abierto} @click=${hilo.abrir}>
    ${hilo.retrato}
    <span class="min-w-0">
      <span class="flex items-baseline justify-between gap-2"><span class="quien">${hilo.nombre}</span><time>${formatearMomento(hilo.fecha)}</time></span>
      <span class="block text-xs wrap-anywhere">${hilo.detalle}</span>
      <span class="flex items-center gap-2"><span class="ultimo">${comienzo(hilo.ultimo)}</span>${
        sinLeer ? html`<span class="cuenta">${sinLeer}<span class="sr-only"> sin leer</span></span>` : ''
      }</span>
    </span>
  </button>`;
