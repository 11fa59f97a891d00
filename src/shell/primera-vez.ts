/** Keeps listeners from being bound twice: marks the element, and tells whether this call was the first. */
export function primeraVez(elemento: HTMLElement, marca: string): boolean {
  if (elemento.dataset[marca]) return false;
  elemento.dataset[marca] = 'true';
  return true;
}
