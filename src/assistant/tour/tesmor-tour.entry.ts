import { html, render } from 'lit-html';
import { hayAlgoAbierto } from '../../runtime/dialogos/abierto';
import { esperar } from '../../runtime/esperar';
import { icono } from '../../runtime/icono';
import { documentoAnalizado } from '../../runtime/inicio/documento';
import { TesmorTour } from './motor';
import { findTourForPath } from './registro';

const CALMA_MS = 1800;

/** In the user menu it covers nothing: above a phone's tab bar and save button there are the rows' own buttons. */
function ponerLanzador(id: string): void {
  const menu = document.getElementById('tesmor-user-dropdown-menu');
  if (!menu) return;
  const lugar = document.createElement('div');
  const empezar = () => {
    document.getElementById('tesmor-user-menu-btn')?.focus(); // which has it again when the tour ends
    TesmorTour.start(id);
  };
  render(
    html`<button type="button" id="tesmor-tour-launcher" class="tesmor-tour-launcher-btn tesmor-user-dropdown-item" role="menuitem"
      title="Ver recorrido guiado de esta pantalla (1 min)" @click=${empezar}>${icono('explore')}<span>Tour rápido</span></button>`,
    lugar,
  );
  menu.querySelector('.tesmor-user-dropdown-header')?.after(lugar);
}

/** Who has begun to work, or whose device can't fetch the card, is asked at the next visit. */
async function ofrecer(id: string): Promise<void> {
  let haEmpezado = document.activeElement !== document.body;
  const empezar = () => {
    haEmpezado = true;
  };
  for (const tipo of ['pointerdown', 'keydown']) addEventListener(tipo, empezar, { capture: true, once: true });
  await esperar(CALMA_MS);
  await import('./tarjeta');
  if (!haEmpezado && !hayAlgoAbierto()) TesmorTour.start(id, false);
}

async function setupLauncherButton(): Promise<void> {
  await documentoAnalizado();
  const recorrido = findTourForPath();
  if (!recorrido) return;
  ponerLanzador(recorrido.id);
  if (!TesmorTour.isCompleted(recorrido.id)) await ofrecer(recorrido.id);
}

if (!window.TesmorTour) {
  window.TesmorTour = TesmorTour;
  setupLauncherButton().catch((error) => console.warn('[Tour] El recorrido no llegó:', error));
}
