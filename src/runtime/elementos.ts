import { conMiles } from './formato/texto';

/** Gives an element of the page's own markup, as the class that is asked for. Fails where the page has none. */
export function porId(id: string): HTMLElement;
export function porId<Elemento extends Element>(id: string, clase: new () => Elemento): Elemento;
export function porId(id: string, clase: new () => Element = Element): Element {
  const elemento = document.getElementById(id);
  if (!(elemento instanceof clase)) throw new Error(`#${id} is not on the page`);
  return elemento;
}

export const campoPorId = (id: string) => porId(id, HTMLInputElement);
export const botonPorId = (id: string) => porId(id, HTMLButtonElement);

/** Shows or hides elements by the class that the whole site hides with. */
export const mostrar = (visible: boolean, ...ids: string[]): void => {
  for (const id of ids) porId(id).classList.toggle('hidden', !visible);
};

/**
 * Writes an element's text, or how many there are: "1,248". One that says so already is left alone: the browser need
 * not lay it out again.
 */
export function escribir(id: string, dicho: string | number): void {
  const elemento = porId(id);
  const texto = typeof dicho === 'number' ? conMiles(dicho) : dicho;
  if (elemento.textContent !== texto) elemento.textContent = texto;
}

export const estaAbierto = (id: string): boolean => !porId(id).classList.contains('hidden');
