// Written into each page's head. Where the signal is bad a page stands there for seconds before its scripts have come: who
// presses a button meanwhile has pressed it. Who then goes on writing hasn't finished.
window._tesmorPulsado = null;
for (const tipo of ['click', 'input'])
  document.addEventListener(
    tipo,
    ({ target }) => {
      window._tesmorPulsado = tipo === 'click' && target instanceof Element ? target.closest('button') : null;
    },
    true,
  );
