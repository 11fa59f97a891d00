import { html, render } from 'lit-html';
import { esperar } from '../../runtime/esperar';
import { icono } from '../../runtime/icono';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { huboRecorrido, tomarTurno } from '../../runtime/por-si-solo';
import { nadieEmpieza } from '../../runtime/quien-trabaja';
import { TesmorTour } from './motor';
import { recorridoDe } from './registro';

const CALMA_MS = 1800;

/** Puts the tour's button into the user menu, where it covers nothing, not even on a phone. */
function ponerLanzador(id: string): void {
  const menu = document.getElementById('tesmor-user-dropdown-menu');
  if (!menu) return;
  const lugar = document.createElement('div');
  const empezar = () => {
    document.getElementById('tesmor-user-menu-btn')?.focus(); // gets it back when the tour ends
    TesmorTour.start(id);
  };
  render(
    html`<button type="button" id="tesmor-tour-launcher" class="tesmor-tour-launcher-btn tesmor-user-dropdown-item" role="menuitem"
      title="Ver recorrido guiado de esta pantalla (1 min)" @click=${empezar}>${icono('explore')}<span>Tour rápido</span></button>`,
    lugar,
  );
  menu.querySelector('.tesmor-user-dropdown-header')?.after(lugar);
}

async function prepararse() {
  await esperar(CALMA_MS);
  const tarjeta = await import('./tarjeta');
  await Promise.all([tarjeta.vestir(), tarjeta.paginaLista()]);
  return tarjeta;
}

/** Starts the tour at a first visit. Who has begun to work, or whose page or card isn't there, is asked next time. */
async function ofrecer(id: string): Promise<void> {
  const preparada = prepararse();
  const enCalma = (await nadieEmpieza(preparada)) && !huboRecorrido();
  if (enCalma && (await preparada).tieneDeQueHablar(id) && tomarTurno()) TesmorTour.start(id, false);
}

async function prepararRecorrido(): Promise<void> {
  await documentoAnalizado();
  const recorrido = recorridoDe();
  if (!recorrido) return;
  ponerLanzador(recorrido.id);
  if (!TesmorTour.isCompleted(recorrido.id) && !huboRecorrido()) await ofrecer(recorrido.id);
}

if (!window.TesmorTour) {
  window.TesmorTour = TesmorTour;
  prepararRecorrido().catch((error) => console.warn('[Tour] El recorrido no llegó:', error));
}
