import { porId } from '../../../runtime/elementos';
import type { Tamano } from '../tablero/catalogo';
import { claveDe, colocarTarjetas, ponerTamano } from '../tablero/lienzo';
import { cambiarPreferencias } from '../tablero/preferencias';
import { ocultarTarjeta } from './tarjetas';

/** Gives a card another width, which shows before it is saved. */
async function cambiarTamano(tarjeta: HTMLElement, tamano: Tamano) {
  ponerTamano(tarjeta, tamano);
  await cambiarPreferencias(({ widgetSizes }) => ({
    widgetSizes: { ...widgetSizes, [claveDe(tarjeta)]: tamano },
  }));
  colocarTarjetas();
}

/** Folds a card, or unfolds it, until the page is opened again. */
function plegar(tarjeta: HTMLElement, pulsado: HTMLButtonElement) {
  const plegada = tarjeta.classList.toggle('is-card-collapsed');
  pulsado.ariaExpanded = String(!plegada);
}

export function prepararControles(): void {
  porId('dashboard-canvas-grid').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element ? target.closest('button') : null;
    const tarjeta = pulsado?.closest<HTMLElement>('[data-dash-widget]');
    if (!pulsado || !tarjeta) return;
    if (pulsado.matches('.card-size-btn')) void cambiarTamano(tarjeta, pulsado.value as Tamano);
    if (pulsado.matches('.card-collapse-btn')) plegar(tarjeta, pulsado);
    if (pulsado.matches('.card-remove-badge, .card-hide-btn')) void ocultarTarjeta(claveDe(tarjeta));
  });
}
