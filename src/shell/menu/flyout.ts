// Shows a group's entries in a flyout beside the folded rail. Phones have no rail, and never fetch this.
import { primeraVez } from '../primera-vez';

const MARGEN = 12;
const ESPERA_AL_CRUZAR = 100;
const ESPERA_AL_SALIR = 220;

interface MedidaFlyout {
  grupo: HTMLElement;
  arriba: string;
  alto: string;
}

interface Esperas {
  abrir?: ReturnType<typeof setTimeout>;
  cerrar?: ReturnType<typeof setTimeout>;
  /** The pointer left towards the flyout and may cross other groups on its way. */
  enDiagonal: boolean;
}

const esperas = new WeakMap<Element, Esperas>();

function esperasDe(grupo: Element): Esperas {
  const existentes = esperas.get(grupo);
  if (existentes) return existentes;
  const nuevas: Esperas = { enDiagonal: false };
  esperas.set(grupo, nuevas);
  return nuevas;
}

function olvidarEsperas(grupo: Element): void {
  const propias = esperasDe(grupo);
  propias.enDiagonal = false;
  clearTimeout(propias.abrir);
  clearTimeout(propias.cerrar);
}

const menuDe = (grupo: Element) => grupo.querySelector<HTMLElement>('.sidebar-dropdown-menu');
const barraDe = (grupo: Element) => grupo.closest('.tesmor-sidebar') ?? document.getElementById('sidebar');
const marcarExpandido = (grupo: Element, expandido: boolean) =>
  grupo.querySelector('.sidebar-dropdown-btn')?.setAttribute('aria-expanded', String(expandido));
const enPixeles = (valor: number) => `${Math.round(valor)}px`;
const altoDeLaVentana = () => innerHeight || 768;

/** Measures the place and height of a group's flyout beside the rail. A hidden menu is estimated by its entries. */
export function medirFlyout(grupo: HTMLElement | null, alturaVentana: number): MedidaFlyout | undefined {
  const menu = grupo && menuDe(grupo);
  if (!menu) return undefined;
  const inicio = grupo.getBoundingClientRect().top;
  const visibles = [...menu.children].filter(
    (hijo) => !(hijo instanceof HTMLElement && hijo.style.display === 'none') && !hijo.classList.contains('hidden'),
  ).length;
  const natural = Math.max(
    menu.offsetHeight,
    Math.ceil(menu.getBoundingClientRect().height),
    menu.scrollHeight + 18,
    visibles * 36 + 44,
    140,
  );
  const alto = Math.min(natural, Math.max(180, alturaVentana - 2 * MARGEN));
  const subida = Math.min(0, alturaVentana - MARGEN - inicio - alto);
  return { grupo, arriba: enPixeles(Math.max(subida, MARGEN - inicio)), alto: enPixeles(alto + 16) };
}

function aplicarMedida(medida: MedidaFlyout | undefined): void {
  if (!medida) return;
  medida.grupo.classList.remove('flyout-align-bottom');
  medida.grupo.style.setProperty('--flyout-top', medida.arriba);
  medida.grupo.style.setProperty('--flyout-height', medida.alto);
}

const colocarFlyout = (grupo: HTMLElement | null) => aplicarMedida(medirFlyout(grupo, altoDeLaVentana()));

/** Measures every group before it writes the first style: one layout, not one for each group. */
function colocarFlyouts(grupos: Iterable<HTMLElement>): void {
  const alto = altoDeLaVentana();
  for (const medida of [...grupos].map((grupo) => medirFlyout(grupo, alto))) aplicarMedida(medida);
}

function cerrarFlyout(grupo: Element) {
  olvidarEsperas(grupo);
  grupo.classList.remove('flyout-open', 'flyout-hover', 'flyout-closed');
  marcarExpandido(grupo, false);
}

/** Pins a group's flyout at a click on its button, or dismisses it. */
export function alternarFlyout(grupo: HTMLElement) {
  olvidarEsperas(grupo);
  const fijo = grupo.classList.contains('flyout-open');
  for (const otro of document.querySelectorAll('.sidebar-dropdown:is(.flyout-open, .flyout-hover, .flyout-closed)'))
    if (otro !== grupo) cerrarFlyout(otro);
  grupo.classList.toggle('flyout-closed', fijo);
  grupo.classList.toggle('flyout-open', !fijo);
  grupo.classList.toggle('flyout-hover', !fijo);
  if (!fijo) colocarFlyout(grupo);
  marcarExpandido(grupo, !fijo);
}

function activar(grupo: HTMLElement, raiz: ParentNode) {
  for (const otro of raiz.querySelectorAll('.sidebar-dropdown:is(.flyout-hover, .flyout-open)')) {
    if (otro === grupo) continue;
    olvidarEsperas(otro);
    otro.classList.remove('flyout-hover', 'flyout-open');
    marcarExpandido(otro, false);
  }
  grupo.classList.remove('flyout-closed');
  grupo.classList.add('flyout-hover');
  colocarFlyout(grupo);
}

/** Hover intent: whether the pointer is on its way from another group to that group's open flyout. */
const cruzaHaciaOtro = (grupo: Element, raiz: ParentNode) =>
  [...raiz.querySelectorAll('.sidebar-dropdown:is(.flyout-hover, .flyout-open)')].some(
    (otro) => otro !== grupo && esperasDe(otro).enDiagonal,
  );

function alEntrar(grupo: HTMLElement, raiz: ParentNode) {
  if (!barraDe(grupo)?.classList.contains('collapsed') || !menuDe(grupo)) return;
  olvidarEsperas(grupo);
  if (grupo.matches('.flyout-hover, .flyout-open')) {
    grupo.classList.add('flyout-hover');
    colocarFlyout(grupo);
  } else if (cruzaHaciaOtro(grupo, raiz)) {
    esperasDe(grupo).abrir = setTimeout(() => activar(grupo, raiz), ESPERA_AL_CRUZAR);
  } else {
    activar(grupo, raiz);
  }
}

function alSalir(grupo: HTMLElement, { clientX }: MouseEvent) {
  const propias = esperasDe(grupo);
  clearTimeout(propias.abrir);
  grupo.classList.remove('flyout-closed');
  if (!barraDe(grupo)?.classList.contains('collapsed')) return;
  propias.enDiagonal = clientX >= grupo.getBoundingClientRect().right - 12;
  clearTimeout(propias.cerrar);
  propias.cerrar = setTimeout(() => {
    propias.enDiagonal = false;
    grupo.classList.remove('flyout-hover');
  }, ESPERA_AL_SALIR);
}

function abrirAlPasar(grupo: HTMLElement, raiz: ParentNode): void {
  grupo.addEventListener('mouseenter', () => alEntrar(grupo, raiz));
  grupo.addEventListener('mouseleave', (evento) => alSalir(grupo, evento));
  const menu = menuDe(grupo);
  menu?.addEventListener('mouseenter', () => clearTimeout(esperasDe(grupo).cerrar));
  menu?.addEventListener('click', ({ target }) => {
    if (!(target instanceof Element) || !target.closest('.sidebar-dropdown-item')) return;
    grupo.classList.remove('flyout-open', 'flyout-hover');
    marcarExpandido(grupo, false);
  });
  if (grupo.matches(':hover')) alEntrar(grupo, raiz); // the pointer was there before this script
}

/** Closes flyouts that only hovering opened, when the pointer comes to an entry without a group. */
function cerrarLosDePaso(raiz: ParentNode): void {
  for (const grupo of raiz.querySelectorAll('.sidebar-dropdown.flyout-hover:not(.flyout-open)')) {
    olvidarEsperas(grupo);
    grupo.classList.remove('flyout-hover');
  }
}

/** Puts the groups of a folded menu in their places, and lets them open. It can run again on the same menu. */
export function prepararFlyouts(barra: ParentNode): void {
  const grupos = barra.querySelectorAll<HTMLElement>('.sidebar-dropdown');
  for (const grupo of grupos) if (primeraVez(grupo, 'flyoutBound')) abrirAlPasar(grupo, barra);
  for (const opcion of barra.querySelectorAll<HTMLElement>('.sidebar-nav-item'))
    if (primeraVez(opcion, 'navHoverBound')) opcion.addEventListener('mouseenter', () => cerrarLosDePaso(barra));
  colocarFlyouts(grupos);
}
