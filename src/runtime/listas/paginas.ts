import { html, nothing, type TemplateResult } from 'lit-html';
import { icono } from '../icono';

interface Paginas {
  /** The first page is 1. */
  pagina: number;
  porPagina: number;
  total: number;
  /** What is counted: "alumnos". */
  cosas?: string;
  alCambiar: (pagina: number) => void;
}

/** Who turns the page at the foot of a long list reads on at its head. */
function subir({ currentTarget: boton }: Event) {
  const lista = boton instanceof Element && boton.closest('nav')?.parentElement;
  if (lista && lista.getBoundingClientRect().top < 0) lista.scrollIntoView();
}

/** Stands under a list that is shown page by page. */
export function paginas({ pagina, porPagina, total, cosas = 'registros', alCambiar }: Paginas): TemplateResult {
  const cuantas = Math.ceil(total / porPagina);
  const primero = (pagina - 1) * porPagina;
  const boton = (nombre: string, a: number, contenido: unknown) => {
    const pasar = (evento: Event) => {
      alCambiar(a);
      subir(evento);
    };
    return html`
    <button type="button" class="tesmor-btn" aria-label=${nombre} ?disabled=${a < 1 || a > cuantas} @click=${pasar}>${contenido}</button>`;
  };
  return html`
    <nav class="flex flex-wrap items-center justify-end gap-x-4 gap-y-2 p-4 text-sm" aria-label="Páginas">
      <p class="grow" role="status">Mostrando ${Math.min(primero + 1, total)}-${Math.min(primero + porPagina, total)} de ${total} ${cosas}</p>
      ${
        cuantas > 1
          ? html`${boton('Página anterior', pagina - 1, html`${icono('chevron_left')}Anterior`)}
              <span>Pág. ${pagina} / ${cuantas}</span>
              ${boton('Página siguiente', pagina + 1, html`Siguiente${icono('chevron_right')}`)}`
          : nothing
      }
    </nav>`;
}
