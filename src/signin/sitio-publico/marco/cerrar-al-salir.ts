/** Closes what a button of the bar has opened when the person turns to something else. */
export function cerrarAlSalir(boton: HTMLElement, abierto: Element, cerrar: () => void): void {
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Node && !boton.contains(target) && !abierto.contains(target)) cerrar();
  });
  document.addEventListener('keydown', ({ key }) => {
    if (key !== 'Escape') return;
    if (abierto.contains(document.activeElement)) boton.focus();
    cerrar();
  });
}
