import { guardarCopia, mostrarCopia } from '../../../runtime/copias';
import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { unaTrasOtra } from '../../../runtime/inicio/documento';
import { type ClaveDeTarjeta, getWidgetDefaultSize, TAMANOS, type Tamano, WIDGET_CATALOG } from './catalogo';
import { currentUserPreferences } from './preferencias';

/** The cards' places on the page, in their present order. */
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

/** The cards that the role may not see, as this device knew them last. */
let ajenas: string[] = [];

/** While nobody knows what the role may see, the server's refusals are enough. */
export const estaPermitida = (clave: ClaveDeTarjeta): boolean =>
  window.TesmorPermissions?.has(clave) ?? !ajenas.includes(clave);

const isWidgetVisible = (clave: ClaveDeTarjeta): boolean =>
  estaPermitida(clave) && currentUserPreferences.activeWidgets.includes(clave);

/** A card that has nothing to show leaves the board until it has; the layout doesn't change. */
export const mostrarSiHayDatos = (clave: ClaveDeTarjeta, hay: boolean): void => {
  tarjetaDe(clave).toggleAttribute('data-sin-datos', !hay);
};

/** The size that somebody chose for the card, or its own. */
function tamanoDe(clave: ClaveDeTarjeta): Tamano {
  const elegido = currentUserPreferences.widgetSizes[clave];
  return TAMANOS.find((uno) => uno === elegido) ?? getWidgetDefaultSize(clave);
}

/** A card that moves has its charts drawn anew: those that are in their order stay, and all while somebody holds one. */
function ordenar(tarjetas: HTMLElement[]) {
  if (tarjetas.some(({ classList }) => classList.contains('is-picked'))) return;
  const { activeWidgets } = currentUserPreferences;
  const enLista = tarjetas.filter((una) => activeWidgets.includes(claveDe(una)));
  const enOrden = [...new Set(activeWidgets)].flatMap((clave) => enLista.filter((una) => claveDe(una) === clave));
  if (enOrden.some((una, lugar) => una !== enLista[lugar])) porId('bento-canvas-placeholder').before(...enOrden);
}

export function ponerTamano(tarjeta: HTMLElement, tamano: Tamano): void {
  for (const uno of TAMANOS) tarjeta.classList.toggle(`widget-size-${uno}`, uno === tamano);
  for (const uno of tarjeta.querySelectorAll<HTMLButtonElement>('.card-size-btn'))
    uno.ariaPressed = String(uno.value === tamano);
}

function colocar(tarjeta: HTMLElement) {
  const clave = claveDe(tarjeta);
  const permitida = estaPermitida(clave);
  const visible = isWidgetVisible(clave);
  ponerTamano(tarjeta, tamanoDe(clave));
  tarjeta.classList.toggle('hidden', !visible);
  marcar(tarjeta, 'data-crm-blocked', !permitida);
  marcar(tarjeta, 'data-user-hidden', permitida && !visible);
}

const marcar = (tarjeta: HTMLElement, marca: string, puesta: boolean) =>
  puesta ? tarjeta.setAttribute(marca, 'true') : tarjeta.removeAttribute(marca);

const seguidores: (() => void)[] = [];

/** Runs whenever the board is laid out. */
export const alColocar = (accion: () => void): void => {
  seguidores.push(accion);
};

const SIN_DIBUJAR = '[content-visibility:hidden]';

/** That a phone lays out at the start: those in sight, and what would follow if somebody scrolled. */
const EN_TURNO = 7;

/** The first time the first cards come one after the other, each in a frame of its own. */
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

/** Shows the person's cards in their order and sizes. None of them is drawn anew, and nothing is asked for. */
export function applyActiveWidgetsToDOM(): void {
  const tarjetas = tarjetasDelLienzo();
  ordenar(tarjetas);
  for (const tarjeta of tarjetas) colocar(tarjeta);
  const cuantas = tarjetasVisibles().length;
  escribir('active-widgets-count', cuantas ? `${cuantas} tarjetas activas` : 'Tablero en blanco');
  mostrar(cuantas === 0 && !document.body.classList.contains('card-editing-mode'), 'dashboard-empty-canvas');
  mostrar(false, 'dashboard-loading-skeleton');
  destapar(porId('dashboard-widgets-grid'));
  for (const seguir of seguidores) seguir();
}

const COPIA = 'tesmor_dash_ajenas';

/** Shows the board as the person saw it here last. The server's word follows. */
export const mostrarElUltimo = (): boolean =>
  mostrarCopia<string[]>(COPIA, ({ datos }) => {
    ajenas = datos;
    applyActiveWidgetsToDOM();
  });

export const recordarEste = (): void =>
  guardarCopia(
    COPIA,
    WIDGET_CATALOG.map(({ key }) => key).filter((clave) => !estaPermitida(clave)),
  );
