/** Gives an element of the page's own markup, as the class that is asked for. Fails where the page has none. */
export function porId(id: string): HTMLElement;
export function porId<Elemento extends Element>(id: string, clase: new () => Elemento): Elemento;
export function porId(id: string, clase: new () => Element = Element): Element {
  const elemento = document.getElementById(id);
  if (!(elemento instanceof clase)) throw new Error(`#${id} is not on the page`);
  return elemento;
}

export const campo = (id: string) => porId(id, HTMLInputElement);
export const boton = (id: string) => porId(id, HTMLButtonElement);

/** Shows or hides elements by the class that the whole site hides with. */
export const mostrar = (visible: boolean, ...ids: string[]): void => {
  for (const id of ids) porId(id).classList.toggle('hidden', !visible);
};

/** Writes an element's text. One that says so already is left alone: the browser need not lay it out again. */
export function escribir(id: string, texto: string | number): void {
  const elemento = porId(id);
  if (elemento.textContent !== String(texto)) elemento.textContent = String(texto);
}

export const estaAbierto = (id: string): boolean => !porId(id).classList.contains('hidden');
