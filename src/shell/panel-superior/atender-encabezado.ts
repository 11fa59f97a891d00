import { standardizeSectionHeroHeader } from './encabezado';
import { atenderMenuUsuario } from './menu-usuario';

/** Does what is left to do on pages with a portal's layout: their header and top panel come in the final form. */
export function atenderEncabezadoPropio(): Element | undefined {
  document.body.classList.add('tesmor-floating-shell-ready');
  atenderMenuUsuario();
  return document.querySelector('main .tesmor-hero-header') ?? undefined;
}

export const atenderEncabezado = PARA_PAGINAS_DE_FUERA ? standardizeSectionHeroHeader : atenderEncabezadoPropio;
