/** Finds the first row that whoever has scrolled down reads. */
function filaALaVista(lugar: HTMLElement): Element | undefined {
  if (window.scrollY === 0) return undefined;
  const arriba = Number.parseFloat(getComputedStyle(document.documentElement).scrollPaddingTop) || 0;
  return [...lugar.querySelectorAll('li, tr')].find((fila) => fila.getBoundingClientRect().bottom > arriba);
}

/** Draws a list to which rows come at the top: what somebody reads further down stays in its place. */
export function sinMover(lugar: HTMLElement, dibujar: () => void): void {
  const fila = filaALaVista(lugar);
  const antes = fila?.getBoundingClientRect().top ?? 0;
  dibujar();
  if (fila?.isConnected) window.scrollBy({ top: fila.getBoundingClientRect().top - antes, behavior: 'instant' });
}
