const tieneAlgo = (campo: EventTarget | null) =>
  campo instanceof HTMLElement && campo.isConnected && 'value' in campo && campo.value !== '';

/** From now on gives whether a field holds something that somebody has typed: it is lost with the page. */
export function seguirLoEscrito(): () => boolean {
  const campos = new Set<EventTarget | null>();
  addEventListener('input', ({ target }) => campos.add(target), true);
  return () => [...campos].some(tieneAlgo);
}
