import { desplazarHasta } from '../../../runtime/movimiento';
import { activar, todos } from '../elegir';

/** Shows one step of the form and how far it is. */
export function mostrarPaso(paso: number): void {
  const elegido = document.getElementById(`funnelStep${paso}`);
  activar(todos('.funnel-step'), elegido ?? undefined);
  for (const marca of todos('.progress-step')) {
    const suyo = Number(marca.dataset.step);
    marca.classList.toggle('active', suyo === paso);
    marca.classList.toggle('completed', suyo < paso);
  }
  for (const linea of [1, 2]) {
    const trazo = document.getElementById(`progressLine${linea}`);
    if (trazo) trazo.style.width = paso > linea ? '100%' : '0%';
  }
  const seccion = document.getElementById('contacto');
  if (seccion) desplazarHasta(seccion);
  elegido?.focus({ preventScroll: true }); // the button that was pressed has gone
}
