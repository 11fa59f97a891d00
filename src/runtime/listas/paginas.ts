import { html, nothing, type TemplateResult } from 'lit-html';
import { conMiles } from '../formato/texto';
import { icono } from '../icono';
import { dejarAsentar } from './mano';

interface Paginas {
  /** The first page is 1. */
  pagina: number;
  porPagina: number;
  total: number;
  /** Name of what is counted: "alumnos". */
  cosas?: string;
  alCambiar: (pagina: number) => void;
}

/** Most page numbers that are offered at once. */
const NUMEROS = 5;

/** Scrolls up to the list's head, where people read on who turn the page at its foot. */
function subir({ currentTarget: boton, clientX, clientY }: MouseEvent) {
  const lista = boton instanceof Element && boton.closest('nav')?.parentElement;
  if (!lista || lista.getBoundingClientRect().top >= 0) return;
  lista.scrollIntoView();
  const fila = document.elementFromPoint(clientX, clientY)?.closest<HTMLElement>('tr, li, article');
  if (fila) dejarAsentar(fila); // it stands where "Siguiente" did, which many press twice
}

function cercanas(pagina: number, cuantas: number): number[] {
  const primera = Math.max(1, Math.min(pagina - 2, cuantas - NUMEROS + 1));
  return Array.from({ length: Math.min(NUMEROS, cuantas) }, (_, lugar) => primera + lugar);
}

/** The pagination under a list: which rows these are, and the way to the others. */
export function paginas({ pagina, porPagina, total, cosas = 'registros', alCambiar }: Paginas): TemplateResult {
  const cuantas = Math.ceil(total / porPagina);
  const primero = (pagina - 1) * porPagina;
  const pasarA = (otra: number) => (evento: MouseEvent) => {
    alCambiar(otra);
    subir(evento);
  };
  const boton = (nombre: string, a: number, contenido: unknown) => html`
    <button type="button" class="tesmor-btn" aria-label=${nombre} ?disabled=${a < 1 || a > cuantas} @click=${pasarA(a)}>${contenido}</button>`;
  const numero = (una: number) => html`
    <button type="button" class="tesmor-btn is-quiet" aria-label="Página ${una}" aria-current=${una === pagina ? 'page' : nothing} @click=${pasarA(una)}>${una}</button>`;
  return html`
    <nav class="tesmor-pages" aria-label="Páginas">
      <p role="status">Mostrando ${conMiles(Math.min(primero + 1, total))}-${conMiles(Math.min(primero + porPagina, total))} de ${conMiles(total)} ${cosas}</p>
      ${
        cuantas > 1
          ? html`${boton('Página anterior', pagina - 1, html`${icono('chevron_left')}Anterior`)}
              <span class="numbers">${cercanas(pagina, cuantas).map(numero)}</span>
              <span class="place">Pág. ${pagina} / ${cuantas}</span>
              ${boton('Página siguiente', pagina + 1, html`Siguiente${icono('chevron_right')}`)}`
          : nothing
      }
    </nav>`;
}
