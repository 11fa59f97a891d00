// Written into each page's head. Where the signal is bad a page stands there for seconds before its scripts have come: who
// presses a button meanwhile has pressed it. Who then goes on writing hasn't finished.
let pulsado: HTMLButtonElement | null = null;

const anotar = ({ type, target }: Event) => {
  pulsado = type === 'click' && target instanceof Element ? target.closest('button') : null;
};
const TIPOS = ['click', 'input'];
for (const tipo of TIPOS) document.addEventListener(tipo, anotar, true);

window._tesmorPulsado = () => {
  for (const tipo of TIPOS) document.removeEventListener(tipo, anotar, true);
  const ultimo = pulsado;
  pulsado = null;
  return ultimo;
};
