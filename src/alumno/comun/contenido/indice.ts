import { desplazarHasta } from '../../../runtime/movimiento';

/** Lets the pills of `indice` scroll to their sections, without a step in the browser's history. */
export function prepararIndice(clase: string): void {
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
