import { render, type TemplateResult } from 'lit-html';

/** Puts drawn elements in place of what the page's own markup has inside of one. */
export function poner(elemento: Element, contenido: TemplateResult): void {
  const nuevo = document.createElement('div');
  render(contenido, nuevo);
  elemento.replaceChildren(...nuevo.childNodes);
}
