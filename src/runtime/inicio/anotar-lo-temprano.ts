// Where the signal is bad a page stands there for seconds before its scripts have come: who presses a button meanwhile
// has pressed it, and who fills in a field has filled it in. Who goes on writing after a press hasn't finished.
window._tesmorPulsado = null;
window._tesmorEscritos = new Set();
document.addEventListener(
  'click',
  ({ target }) => {
    window._tesmorPulsado = target instanceof Element ? target.closest('button') : null;
  },
  true,
);
document.addEventListener(
  'input',
  ({ target }) => {
    window._tesmorPulsado = null;
    if (target) window._tesmorEscritos?.add(target);
  },
  true,
);
