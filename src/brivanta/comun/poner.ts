import { render, type TemplateResult } from 'lit-html';

/** Replaces what an element of the page's own markup has inside. */
export function poner(elemento: Element, contenido: TemplateResult): void {
  const nuevo = document.createElement('div');
  render(contenido, nuevo);
  elemento.replaceChildren(...nuevo.childNodes);
}
