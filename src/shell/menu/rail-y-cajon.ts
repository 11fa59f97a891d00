import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { esEstrecha } from '../disposicion';
import { batchAdjustCollapsedFlyouts } from './flyout';

const barraLateral = () => document.getElementById('sidebar');
const gruposDe = (barra: Element) => barra.querySelectorAll<HTMLElement>('.sidebar-dropdown');
const quedoColapsada = () => leerLocal(CLAVE.menuPlegado) === '1';

function avisarAlCuerpo(barra: Element) {
  document.body.classList.toggle('tesmor-sidebar-is-collapsed', barra.classList.contains('collapsed'));
  document.documentElement.classList.remove('tesmor-sidebar-is-collapsed');
}

export function saveSidebarState(): void {
  const barra = barraLateral();
  if (barra) guardarLocal(CLAVE.menuPlegado, barra.classList.contains('collapsed') ? '1' : '0');
}

function alternar(barra: Element) {
  const colapsada = barra.classList.toggle('collapsed');
  avisarAlCuerpo(barra);
  for (const grupo of gruposDe(barra)) grupo.classList.remove('flyout-open', 'flyout-hover', 'flyout-closed');
  if (colapsada) batchAdjustCollapsedFlyouts(gruposDe(barra));
  saveSidebarState();
  // Charts and calendars lay themselves out again.
  requestAnimationFrame(() => dispatchEvent(new Event('resize')));
}

export function toggleSidebar(): void {
  const barra = barraLateral();
  if (barra) alternar(barra);
}

export function collapseSidebar(): void {
  const barra = barraLateral();
  if (barra && !barra.classList.contains('collapsed')) alternar(barra);
}

export function restoreSidebarState(): void {
  const barra = barraLateral();
  if (!barra) return;
  if (esEstrecha()) barra.classList.remove('collapsed');
  else if (quedoColapsada()) barra.classList.add('collapsed');
  avisarAlCuerpo(barra);
  if (barra.classList.contains('collapsed')) batchAdjustCollapsedFlyouts(gruposDe(barra));
}

/** The floating menu button of pages without a top panel. The panel's own button is the style sheet's concern. */
export function mostrarBotonFlotante(visible: boolean): void {
  const boton = document.getElementById('mobile-menu-btn');
  if (boton && !boton.classList.contains('tesmor-hero-mobile-trigger'))
    boton.style.display = visible ? 'inline-flex' : 'none';
}

function moverCajon(abierto: boolean) {
  const barra = barraLateral();
  const velo = document.getElementById('sidebar-overlay');
  if (!barra || !velo) return;
  barra.classList.toggle('mobile-open', abierto);
  velo.classList.toggle('active', abierto);
  mostrarBotonFlotante(!abierto && esEstrecha());
  window.TesmorSidePanel?.syncScrollLock();
}

export const openSidebarMobile = () => moverCajon(true);
export const closeSidebarMobile = () => moverCajon(false);
