/*
 * Shows one unit of a page at a time by toggling classes on its sections and step pills. A click
 * on a data-unidad button leads to irAUnidad, which also keeps the number in the history entry,
 * where escucharUnidades finds it after a reload.
 */
import { quiereMovimiento } from '../../runtime/movimiento';

function mostrarUnidad(numero: number): void {
  for (const seccion of document.querySelectorAll('.module-section'))
    seccion.classList.toggle('hidden', seccion.id !== `unidad${numero}`);
  for (const paso of document.querySelectorAll('.step-pill')) {
    const esta = paso.id === `pillUnidad${numero}`;
    paso.classList.toggle('active', esta);
    paso.ariaCurrent = esta ? 'step' : null;
  }
}

/** Shows one unit of the page from its beginning, also when the page is loaded again. */
export function irAUnidad(numero: number): void {
  mostrarUnidad(numero);
  // The spread keeps whatever else the entry's state holds, and replacing adds no step for the
  // back button.
  history.replaceState({ ...history.state, unidad: numero }, '');
  window.scrollTo({ top: 0, behavior: quiereMovimiento() ? 'smooth' : 'instant' });
}

/** Marks a unit's tab as completed. */
export const marcarUnidadCompleta = (numero: number): void =>
  document.getElementById(`pillUnidad${numero}`)?.classList.add('completed');

export function escucharUnidades(): void {
  const { unidad } = history.state ?? {};
  if (document.getElementById(`unidad${unidad}`)) mostrarUnidad(unidad);
  for (const boton of document.querySelectorAll<HTMLElement>('[data-unidad]'))
    boton.addEventListener('click', () => irAUnidad(Number(boton.dataset.unidad)));
}
