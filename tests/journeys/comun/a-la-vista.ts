// Tells, inside a page, what is in front of the person. Of an open dialog they see that alone.

export const seVe = (elemento: Element) =>
  elemento.checkVisibility({ visibilityProperty: true }) && !elemento.closest('[inert]');

export const dialogoAbierto = () =>
  [...document.querySelectorAll('[aria-modal="true"], dialog:modal')].filter(seVe).at(-1);

export const aLaVista = () => dialogoAbierto() ?? document.body;

export const textoDe = (elemento: Element) =>
  (elemento.ariaLabel || elemento.textContent || '').replace(/\s+/g, ' ').trim().slice(0, 40);

export const nombreDe = (elemento: Element) =>
  `${elemento.localName}${elemento.id ? `#${elemento.id}` : `.${elemento.classList[0] ?? ''}`} "${textoDe(elemento)}"`;

export const antepasados = (elemento: Element): Element[] =>
  elemento === document.body || !elemento.parentElement
    ? [elemento]
    : [elemento, ...antepasados(elemento.parentElement)];
