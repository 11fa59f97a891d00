import { portalDeLaPagina } from '../../runtime/portal';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import type { RolPortal } from '../../runtime/tipos/usuario';
import { pideAncho } from '../asistente/al-lado';
import { esEstrecha } from '../disposicion';
import { mostrarPaginaActual } from './activo';
import { prepararRiel } from './grupos';

const barraLateral = () => document.getElementById('sidebar');

interface Recuerdo {
  clave: Clave;
  plegado: string;
  abierto: string;
}

/** Keys under which each portal remembers its folded menu, in the words of its earlier versions. */
const RECUERDOS: Record<RolPortal, Recuerdo> = {
  admin: { clave: CLAVE.menuPlegado, plegado: '1', abierto: '0' },
  profesor: { clave: CLAVE.menuPlegado, plegado: '1', abierto: '0' },
  alumno: { clave: CLAVE.menuAlumnoPlegado, plegado: 'true', abierto: 'false' },
  tutor: { clave: CLAVE.menuTutorPlegado, plegado: 'true', abierto: 'false' },
};
const recuerdo = () => RECUERDOS[portalDeLaPagina() ?? 'admin'];

/** The person has opened the menu on a page that needs the width. On other pages it stays as they had it. */
let abiertaAqui = false;

function quedoColapsada(): boolean {
  if (pideAncho()) return !abiertaAqui;
  const { clave, plegado } = recuerdo();
  return leerLocal(clave) === plegado;
}

const avisarAlCuerpo = (barra: Element) =>
  document.body.classList.toggle('tesmor-sidebar-is-collapsed', barra.classList.contains('collapsed'));

function guardarPlegado(): void {
  const { clave, plegado, abierto } = recuerdo();
  const colapsada = barraLateral()?.classList.contains('collapsed') === true;
  if (pideAncho()) abiertaAqui = !colapsada;
  else guardarLocal(clave, colapsada ? plegado : abierto);
}

/** Has charts and calendars lay themselves out again. */
const reacomodar = () => requestAnimationFrame(() => dispatchEvent(new Event('resize')));

function alternar(barra: Element) {
  const colapsada = barra.classList.toggle('collapsed');
  avisarAlCuerpo(barra);
  for (const grupo of barra.querySelectorAll('.sidebar-dropdown'))
    grupo.classList.remove('flyout-open', 'flyout-hover', 'flyout-closed');
  if (colapsada) void prepararRiel(barra);
  mostrarPaginaActual();
  reacomodar();
}

export function toggleSidebar(): void {
  const barra = barraLateral();
  if (!barra) return;
  alternar(barra);
  guardarPlegado();
}

/** Folds the menu, for a screen that needs the width. */
export function collapseSidebar(): void {
  const barra = barraLateral();
  if (barra && !barra.classList.contains('collapsed')) alternar(barra);
}

export function recuperarPlegado(): void {
  const barra = barraLateral();
  if (!barra) return;
  if (esEstrecha()) barra.classList.remove('collapsed');
  else if (quedoColapsada()) barra.classList.add('collapsed');
  avisarAlCuerpo(barra);
  if (barra.classList.contains('collapsed')) void prepararRiel(barra);
}

/** Opens or folds the menu when the page has more room, or less. */
export function ajustarAlLugar(): void {
  const barra = barraLateral();
  if (barra && !esEstrecha() && barra.classList.contains('collapsed') !== quedoColapsada()) alternar(barra);
  else reacomodar();
}

/** Shows the floating menu button of pages without a top panel. The panel's own one is the style sheet's concern. */
export function mostrarBotonFlotante(visible: boolean): void {
  const boton = document.getElementById('mobile-menu-btn');
  if (boton && !boton.classList.contains('tesmor-hero-mobile-trigger'))
    boton.style.display = visible ? 'inline-flex' : 'none';
}

const velo = () => document.getElementById('sidebar-overlay');

/** Whether the drawer stands open. Its menu may still be on its way: then it comes open. */
export const quedoAbiertoElCajon = (): boolean => velo()?.classList.contains('active') === true;

function moverCajon(abierto: boolean) {
  const barra = barraLateral();
  const cambia = barra?.classList.contains('mobile-open') === !abierto;
  barra?.classList.toggle('mobile-open', abierto);
  velo()?.classList.toggle('active', abierto);
  if (abierto) mostrarPaginaActual();
  mostrarBotonFlotante(!abierto && esEstrecha());
  window.TesmorSidePanel?.syncScrollLock();
  if (cambia)
    document.getElementById(abierto ? 'sidebar-close-btn' : 'mobile-menu-btn')?.focus({ preventScroll: true });
}

export const openSidebarMobile = () => moverCajon(true);
export const closeSidebarMobile = () => moverCajon(false);
export const alternarCajon = () => moverCajon(!quedoAbiertoElCajon());
