/** Selects an amount that the page filled in as soon as somebody gets to its field: typing replaces it. */
export function cederAlEscribir(lugar: HTMLInputElement, esDeLaPagina: () => boolean): void {
  for (const llegada of ['focus', 'click']) lugar.addEventListener(llegada, () => esDeLaPagina() && lugar.select());
}
