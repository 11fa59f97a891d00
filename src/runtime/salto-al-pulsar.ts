/**
 * Keeps a press from being lost after writing. A phone's keyboard is at the last word until something else is pressed: the
 * browser then ends it and scrolls back to its field, before it knows what the press has met.
 */
export function evitarSaltoAlPulsar(): void {
  let lugares: [Element, number][] = [];
  const anotar = () => {
    for (let caja = document.activeElement; caja; caja = caja.parentElement) lugares.push([caja, caja.scrollTop]);
    setTimeout(() => {
      lugares = [];
    });
  };
  const volver = () => {
    for (const [caja, altura] of lugares) caja.scrollTop = altura;
  };
  addEventListener('mousedown', anotar, true);
  addEventListener('compositionend', volver, true);
}
