// Notes which button people press and which fields they fill in before the page's scripts have come, which takes
// seconds where the signal is bad. They are replayed then. Whoever goes on writing after a press hasn't finished: the
// press no longer counts.
window._tesmorPulsado = null;
window._tesmorEscritos = new Set();
document.addEventListener(
  'click',
  ({ target, isTrusted }) => {
    if (!isTrusted) return; // a script opens what the address names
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
