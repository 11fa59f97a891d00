import { desplazarHasta } from '../../../runtime/movimiento';

/** The pills of `indice` lead to the page's sections without a step in the browser's history. */
export function initSmoothScroll(clase: string): void {
  const fila = document.querySelector(`.${clase}`);
  fila?.addEventListener('click', (evento) => {
    const pastilla = evento.target instanceof Element ? evento.target.closest('a') : null;
    if (!pastilla) return;
    evento.preventDefault();
    const seccion = document.getElementById(pastilla.hash.slice(1));
    if (!seccion) return;
    for (const una of fila.querySelectorAll('a')) {
      una.classList.toggle('active', una === pastilla);
      una.ariaCurrent = una === pastilla ? 'true' : null;
    }
    desplazarHasta(seccion);
    seccion.focus({ preventScroll: true });
  });
}
