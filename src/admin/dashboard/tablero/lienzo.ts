import { guardarCopia, mostrarCopia } from '../../../runtime/copias';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { unaTrasOtra } from '../../../runtime/inicio/documento';
import { CATALOGO, type ClaveDeTarjeta, TAMANOS, type Tamano, tamanoPropio } from './catalogo';
import { comparten } from './filas';
import { preferencias } from './preferencias';

export const tarjetasDelLienzo = (): HTMLElement[] => [
  ...porId('dashboard-canvas-grid').querySelectorAll<HTMLElement>('[data-dash-widget]'),
];

export const tarjetasVisibles = (): HTMLElement[] =>
  tarjetasDelLienzo().filter(({ classList }) => !classList.contains('hidden'));

export const claveDe = ({ dataset }: HTMLElement) => dataset.dashWidget as ClaveDeTarjeta;

export function tarjetaDe(clave: ClaveDeTarjeta): HTMLElement {
  const tarjeta = tarjetasDelLienzo().find((una) => claveDe(una) === clave);
  if (!tarjeta) throw new Error(`${clave} has no card on the page`);
  return tarjeta;
}

/** Cards that the role may not see, as this device knew them last. */
let ajenas: string[] = [];

/** Tells whether the role may see a card. Until its permissions are there the last known ones hold. */
export const estaPermitida = (clave: ClaveDeTarjeta): boolean =>
  window.TesmorPermissions?.has(clave) ?? !ajenas.includes(clave);

const estaVisible = (clave: ClaveDeTarjeta): boolean =>
  estaPermitida(clave) && preferencias.activeWidgets.includes(clave);

/** Gives the size that somebody chose for the card, or its own. */
function tamanoDe(clave: ClaveDeTarjeta): Tamano {
  const elegido = preferencias.widgetSizes[clave];
  return TAMANOS.find((uno) => uno === elegido) ?? tamanoPropio(clave);
}

/**
 * Puts the cards in the person's order. One that moves has its charts drawn anew: those in their order stay, and all
 * while somebody holds one.
 */
function ordenar(tarjetas: HTMLElement[]) {
  if (tarjetas.some(({ classList }) => classList.contains('is-picked'))) return;
  const { activeWidgets } = preferencias;
  const enLista = tarjetas.filter((una) => activeWidgets.includes(claveDe(una)));
  const enOrden = [...new Set(activeWidgets)].flatMap((clave) => enLista.filter((una) => claveDe(una) === clave));
  if (enOrden.some((una, lugar) => una !== enLista[lugar])) porId('bento-canvas-placeholder').before(...enOrden);
}

export function ponerTamano(tarjeta: HTMLElement, tamano: Tamano): void {
  for (const uno of TAMANOS) tarjeta.classList.toggle(`widget-size-${uno}`, uno === tamano);
  for (const uno of tarjeta.querySelectorAll<HTMLButtonElement>('.card-size-btn'))
    uno.ariaPressed = String(uno.value === tamano);
}

/** Lets wide cards make room in their row for small ones, and tells small ones that have no other beside them. */
function repartirFilas() {
  const tarjetas = tarjetasVisibles().filter((una) => !una.hasAttribute('data-sin-datos'));
  const tamanos = tarjetas.map((una) => tamanoDe(claveDe(una)));
  const conOtra = comparten(tamanos);
  const esPequena = (lugar: number) => tamanos[lugar] === 'small';
  tarjetas.forEach(({ classList }, lugar) => {
    classList.toggle('is-shared-row', conOtra[lugar]);
    classList.toggle('is-only-figure', esPequena(lugar) && !esPequena(lugar - 1) && !esPequena(lugar + 1));
  });
}

/** Shows a card that has data. One without leaves the board until it has; the layout doesn't change. */
export function mostrarSiHayDatos(clave: ClaveDeTarjeta, hay: boolean): void {
  tarjetaDe(clave).toggleAttribute('data-sin-datos', !hay);
  repartirFilas();
}

function colocar(tarjeta: HTMLElement) {
  const clave = claveDe(tarjeta);
  const permitida = estaPermitida(clave);
  const visible = estaVisible(clave);
  ponerTamano(tarjeta, tamanoDe(clave));
  tarjeta.classList.toggle('hidden', !visible);
  marcar(tarjeta, 'data-crm-blocked', !permitida);
  marcar(tarjeta, 'data-user-hidden', permitida && !visible);
}

const marcar = (tarjeta: HTMLElement, marca: string, puesta: boolean) =>
  puesta ? tarjeta.setAttribute(marca, 'true') : tarjeta.removeAttribute(marca);

const seguidores: (() => void)[] = [];

/** Has something run whenever the board is laid out. */
export const alColocar = (accion: () => void): void => {
  seguidores.push(accion);
};

const SIN_DIBUJAR = '[content-visibility:hidden]';

/** Number of cards that a phone lays out at the start: those in sight, and what would follow if somebody scrolled. */
const EN_TURNO = 7;

/** Uncovers the board, once. The first cards come one after the other, each in a frame of its own. */
function destapar(tablero: HTMLElement) {
  if (!tablero.classList.contains('opacity-0')) return;
  const tarjetas = tarjetasVisibles();
  const partes = [...tarjetas.slice(0, EN_TURNO).map((una) => [una]), tarjetas.slice(EN_TURNO)];
  for (const { classList } of tarjetas) classList.add(SIN_DIBUJAR);
  void unaTrasOtra(
    partes.map((parte) => async () => {
      for (const { classList } of parte) classList.remove(SIN_DIBUJAR);
    }),
  );
  tablero.classList.remove('opacity-0');
}

/** Shows the person's cards in their order and sizes. No card is drawn anew, and nothing is asked for. */
export function colocarTarjetas(): void {
  const tarjetas = tarjetasDelLienzo();
  ordenar(tarjetas);
  for (const tarjeta of tarjetas) colocar(tarjeta);
  repartirFilas();
  const cuantas = tarjetasVisibles().length;
  escribir('active-widgets-count', cuantas ? `${cuantas} tarjetas activas` : 'Tablero en blanco');
  mostrar(cuantas === 0 && !document.body.classList.contains('card-editing-mode'), 'dashboard-empty-canvas');
  mostrar(false, 'dashboard-loading-skeleton');
  destapar(porId('dashboard-widgets-grid'));
  for (const seguir of seguidores) seguir();
}

const COPIA = 'tesmor_dash_ajenas';

/** Shows the board as the person saw it here last, until the server answers. */
export const mostrarElUltimo = (): boolean =>
  mostrarCopia<string[]>(COPIA, ({ datos }) => {
    ajenas = datos;
    colocarTarjetas();
  });

export const recordarEste = (): void =>
  guardarCopia(
    COPIA,
    CATALOGO.map(({ clave }) => clave).filter((clave) => !estaPermitida(clave)),
  );
