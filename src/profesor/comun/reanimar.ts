/** Gives an element a class whose animation starts over with every call. */
export function reanimar(elemento: HTMLElement, clase: string): void {
  elemento.classList.remove(clase);
  void elemento.offsetWidth; // the browser has to see it without
  elemento.classList.add(clase);
}
