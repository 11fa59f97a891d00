import { escribir, mostrar, porId } from '../../../runtime/elementos';
import { type ClaveDeTarjeta, getWidgetDefaultSize, TAMANOS, type Tamano } from './catalogo';
import { EN_OBRA } from './en-obra';
import { currentUserPreferences } from './preferencias';

/** The cards' places on the page, in their present order. */
export const tarjetasDelLienzo = (): HTMLElement[] => [
  ...porId('dashboard-canvas-grid').querySelectorAll<HTMLElement>('[data-dash-widget]'),
];

export const claveDe = ({ dataset }: HTMLElement) => dataset.dashWidget as ClaveDeTarjeta;

/** While nobody knows what the role may see, the server's refusals are enough. */
export const estaPermitida = (clave: ClaveDeTarjeta): boolean =>
  !EN_OBRA.includes(clave) && (window.TesmorPermissions?.has(clave) ?? true);

export const isWidgetVisible = (clave: ClaveDeTarjeta): boolean =>
  estaPermitida(clave) && currentUserPreferences.activeWidgets.includes(clave);

/** A card that has nothing to show leaves the board until it has; the layout doesn't change. */
export const mostrarSiHayDatos = (clave: ClaveDeTarjeta, hay: boolean): void => {
  document.querySelector(`[data-dash-widget="${clave}"]`)?.toggleAttribute('data-sin-datos', !hay);
};

/** The size that somebody chose for the card, or its own. */
export function tamanoDe(clave: ClaveDeTarjeta): Tamano {
  const elegido = currentUserPreferences.widgetSizes[clave];
  return TAMANOS.find((uno) => uno === elegido) ?? getWidgetDefaultSize(clave);
}

/** A card that moves has its charts drawn anew: those that are in their order stay where they are. */
function ordenar(tarjetas: HTMLElement[]) {
  const { activeWidgets } = currentUserPreferences;
  const enLista = tarjetas.filter((una) => activeWidgets.includes(claveDe(una)));
  const enOrden = [...new Set(activeWidgets)].flatMap((clave) => enLista.filter((una) => claveDe(una) === clave));
  if (enOrden.some((una, lugar) => una !== enLista[lugar])) tarjetas.at(-1)?.after(...enOrden);
}

function colocar(tarjeta: HTMLElement) {
  const clave = claveDe(tarjeta);
  const permitida = estaPermitida(clave);
  const visible = isWidgetVisible(clave);
  tarjeta.classList.remove(...TAMANOS.map((uno) => `widget-size-${uno}`));
  tarjeta.classList.add(`widget-size-${tamanoDe(clave)}`);
  tarjeta.classList.toggle('hidden', !visible);
  marcar(tarjeta, 'data-crm-blocked', !permitida);
  marcar(tarjeta, 'data-user-hidden', permitida && !visible);
}

const marcar = (tarjeta: HTMLElement, marca: string, puesta: boolean) =>
  puesta ? tarjeta.setAttribute(marca, 'true') : tarjeta.removeAttribute(marca);

/** Shows the person's cards in their order and sizes. None of them is drawn anew, and nothing is asked for. */
export function applyActiveWidgetsToDOM(): void {
  const tarjetas = tarjetasDelLienzo();
  ordenar(tarjetas);
  for (const tarjeta of tarjetas) colocar(tarjeta);
  const cuantas = tarjetas.filter((una) => isWidgetVisible(claveDe(una))).length;
  escribir('active-widgets-count', cuantas ? `${cuantas} tarjetas activas` : 'Tablero en blanco');
  mostrar(cuantas === 0, 'dashboard-empty-canvas');
  mostrar(false, 'dashboard-loading-skeleton');
  porId('dashboard-widgets-grid').classList.remove('opacity-0');
}
