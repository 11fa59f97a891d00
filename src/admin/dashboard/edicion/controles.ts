import { porId } from '../../../runtime/elementos';
import type { Tamano } from '../tablero/catalogo';
import { applyActiveWidgetsToDOM, claveDe, ponerTamano } from '../tablero/lienzo';
import { saveUserDashboardPreferences } from '../tablero/preferencias';
import { hideWidgetFromDashboard } from './tarjetas';

/** The new width shows at once. */
async function setCardSize(tarjeta: HTMLElement, tamano: Tamano) {
  ponerTamano(tarjeta, tamano);
  await saveUserDashboardPreferences(({ widgetSizes }) => ({
    widgetSizes: { ...widgetSizes, [claveDe(tarjeta)]: tamano },
  }));
  applyActiveWidgetsToDOM();
}

/** Until the page is opened again. */
function toggleCollapse(tarjeta: HTMLElement, pulsado: HTMLButtonElement) {
  const plegada = tarjeta.classList.toggle('is-card-collapsed');
  pulsado.ariaExpanded = String(!plegada);
}

/** What can be done with every card. */
export function prepararControles(): void {
  porId('dashboard-canvas-grid').addEventListener('click', ({ target }) => {
    const pulsado = target instanceof Element ? target.closest('button') : null;
    const tarjeta = pulsado?.closest<HTMLElement>('[data-dash-widget]');
    if (!pulsado || !tarjeta) return;
    if (pulsado.matches('.card-size-btn')) void setCardSize(tarjeta, pulsado.value as Tamano);
    if (pulsado.matches('.card-collapse-btn')) toggleCollapse(tarjeta, pulsado);
    if (pulsado.matches('.card-remove-badge, .card-hide-btn')) void hideWidgetFromDashboard(claveDe(tarjeta));
  });
}
