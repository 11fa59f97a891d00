// How the page looked on this device last. It begins like that, so that nothing moves when the answers come.
import { leerRegistro, registroDe } from '../../../runtime/registro';
import { CLAVE } from '../../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../../runtime/sesion/local';
import { claveDe, tarjetasDelLienzo, tarjetasVisibles } from './lienzo';

const lugarDe = (tarjeta: HTMLElement) => tarjeta.querySelector<HTMLElement>('.tesmor-chart-room');

const atajos = () => [...document.querySelectorAll<HTMLAnchorElement>('.atajos > a')];

/** Tells how high a card's contents are, 0 where there is no data. Of a folded card nobody knows. */
const altoDe = (tarjeta: HTMLElement) =>
  tarjeta.hasAttribute('data-sin-datos') ? 0 : lugarDe(tarjeta)?.offsetHeight || undefined;

/** Notes how high each card is, and which shortcuts the role hasn't. */
function recordar() {
  const aspecto = {
    ancho: innerWidth,
    altos: Object.fromEntries(tarjetasVisibles().map((una) => [claveDe(una), altoDe(una)])),
    ajenos: Object.fromEntries(atajos().map((uno) => [uno.pathname, uno.hasAttribute('data-ajeno')])),
  };
  guardarLocal(CLAVE.aspectoDelTablero, JSON.stringify(aspecto));
}

/** Keeps for each card, while it waits, the room that it took in a window as wide as this. */
function apartarLugar(altos: Record<string, unknown>) {
  for (const tarjeta of tarjetasDelLienzo()) {
    const alto = altos[claveDe(tarjeta)];
    tarjeta.toggleAttribute('data-sin-datos', alto === 0);
    if (alto) tarjeta.style.setProperty('--ultimo-alto', `${Number(alto)}px`);
  }
}

export function ponerElUltimoAspecto(): void {
  const { ancho, altos, ajenos } = leerRegistro(leerLocal(CLAVE.aspectoDelTablero)) ?? {};
  if (ancho === innerWidth) apartarLugar(registroDe(altos));
  if (!window.TesmorPermissions)
    for (const uno of atajos()) uno.toggleAttribute('data-ajeno', registroDe(ajenos)[uno.pathname] === true);
  addEventListener('pagehide', recordar);
}

/** Shows all shortcuts to whoever may use them all, and where nobody says who may. */
export function soltarAtajos(): void {
  if (window.TesmorPermissions?.todos !== false) for (const uno of atajos()) uno.removeAttribute('data-ajeno');
}
