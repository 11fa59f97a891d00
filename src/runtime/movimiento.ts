const menosMovimiento = matchMedia('(prefers-reduced-motion: reduce)');

export const quiereMovimiento = (): boolean => !menosMovimiento.matches;

export const alCambiarMovimiento = (accion: () => void): void => menosMovimiento.addEventListener('change', accion);

/** Scrolls to a place: under the top panel, to the middle, or no further than needed to see it. */
export const desplazarHasta = (lugar: Element, block: ScrollLogicalPosition = 'start'): void =>
  lugar.scrollIntoView({ behavior: quiereMovimiento() ? 'smooth' : 'instant', block });

/** Remembers how far the page is scrolled. Gives the way back. */
export function marcarLugar(): () => void {
  const [left, top] = [scrollX, scrollY];
  return () => scrollTo({ left, top, behavior: quiereMovimiento() ? 'smooth' : 'instant' });
}

/** Gives an element a class whose animation starts over with every call. */
export function reanimar(elemento: HTMLElement, clase: string): void {
  elemento.classList.remove(clase);
  void elemento.offsetWidth; // the browser has to see it without
  elemento.classList.add(clase);
}
