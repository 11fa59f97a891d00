/** Marks the element and tells whether this call was the first: what is bound twice answers twice. */
export function primeraVez(elemento: HTMLElement, marca: string): boolean {
  if (elemento.dataset[marca]) return false;
  elemento.dataset[marca] = 'true';
  return true;
}
