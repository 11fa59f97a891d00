import { porId } from '../elementos';
import { enfocado } from './enfoque';

/**
 * Gives whom the pressed row is about, as its button tells those who hear the page: ANA RUIZ from "Vincular alumno a ANA
 * RUIZ", where "Vincular alumno" is what it does. Nothing where no row was pressed, or its button says it otherwise.
 */
export function deQuien(boton = enfocado()): string {
  const leyenda = boton?.closest('tr, li, article') && boton.getAttribute('aria-label');
  const hace = boton?.getAttribute('title') ?? boton?.textContent.trim();
  if (!leyenda || !hace || !leyenda.startsWith(hace)) return '';
  return leyenda.slice(hace.length).replace(/^:? (?:(?:datos |justificación )?(?:a|de|del) )?/, '');
}

/** Begins a text with whom it is about, unless it or its title says so already. */
export const conQuien = (quien: string, titulo: string, texto = ''): string =>
  `${titulo} ${texto}`.includes(quien) ? texto : [quien, texto].filter(Boolean).join('. ');

/** Says in an open panel whom it is about, unless its title, its text or a field does. */
export function nombrarEnPanel(id: string, quien: string): void {
  const capa = porId(id);
  const cuerpo = capa.querySelector('.body');
  capa.querySelector('[data-de-quien]')?.remove();
  const campos = [...capa.querySelectorAll<HTMLInputElement>('input, textarea')];
  const seDice = capa.textContent.includes(quien) || campos.some(({ value }) => value.includes(quien));
  if (!quien || seDice) return;
  const linea = document.createElement('p');
  linea.dataset.deQuien = '';
  linea.className = 'mb-4 font-semibold wrap-anywhere';
  linea.textContent = quien;
  cuerpo?.prepend(linea);
}
