/** An amount that the page filled in gives way to what is typed, in whichever way somebody gets there. */
export function cederAlEscribir(lugar: HTMLInputElement, esDeLaPagina: () => boolean): void {
  for (const llegada of ['focus', 'click']) lugar.addEventListener(llegada, () => esDeLaPagina() && lugar.select());
}
