import { porId } from '../elementos';
import { enfocado } from './enfoque';

/**
 * Gives whom the pressed row is about, as its button tells those who hear the page: ANA RUIZ from "Vincular alumno a ANA
 * RUIZ". Nothing where no row was pressed.
 */
export function deQuien(): string {
  const boton = enfocado();
  const leyenda = boton?.closest('tr, li, article') && boton.getAttribute('aria-label');
  if (!boton || !leyenda) return '';
  const hace = boton.getAttribute('title') ?? boton.textContent.trim();
  const resto = leyenda.startsWith(hace) ? leyenda.slice(hace.length) : leyenda;
  return resto.replace(/^(?:: |(?:.*?\s)?(?:a|de|del) )/, '').trim();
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
