const tieneAlgo = (campo: EventTarget | null) =>
  campo instanceof HTMLElement && campo.isConnected && 'value' in campo && campo.value !== '';

/** Gives a function that tells whether a field holds something typed from now on, which leaving the page would lose. */
export function seguirLoEscrito(): () => boolean {
  const campos = new Set<EventTarget | null>();
  addEventListener('input', ({ target }) => campos.add(target), true);
  return () => [...campos].some(tieneAlgo);
}
