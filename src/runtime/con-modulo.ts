import { mostrarLetrero, mostrarNotificacion } from './avisos/notificacion';
import { OTRA_VERSION } from './kits/traer-kit';

/** Tells the person if a part of the page didn't come because there is a new version. Gives whether that is so. */
export function decirSiHayOtraVersion(error: unknown): boolean {
  if (!(error instanceof Error) || error.name !== OTRA_VERSION) return false;
  mostrarNotificacion('Hay una versión nueva de esta página', 'info', {
    texto: 'Recárgala para seguir.',
    accion: { texto: 'Recargar', hacer: () => location.reload() },
  });
  return true;
}

function decirQueNoLlego(error: unknown): void {
  console.warn('[Tesmor] Una parte de la página no llegó:', error);
  if (!decirSiHayOtraVersion(error))
    mostrarNotificacion('No se pudo abrir', 'error', { texto: 'Revisa tu conexión y vuelve a intentarlo.' });
}

/** Time after which people wonder whether they have pressed. */
const SIN_SENAL_MS = 600;
const PLAZO_MS = 60_000;

/** Says that what somebody has just pressed for is on its way. Gives a function that ends that. */
function decirQueViene(): () => void {
  if (!navigator.userActivation?.isActive) return () => undefined;
  const letrero = document.createElement('div');
  letrero.className = 'tesmor-toast is-info';
  letrero.role = 'status';
  letrero.textContent = 'Abriendo...';
  const espera = setTimeout(() => mostrarLetrero(letrero, PLAZO_MS), SIN_SENAL_MS);
  return () => {
    clearTimeout(espera);
    letrero.remove();
  };
}

/** Whether both are the same; presses are, when they are on the same button. */
const esLoMismo = (uno: unknown, otro: unknown) =>
  uno === otro || (uno instanceof Event && otro instanceof Event && uno.target === otro.target);

/**
 * Lazy loading for what a press opens: fetches a module with `await import()`, and hands it on. The person hears when
 * it takes long and when it doesn't come. Further presses meanwhile do nothing.
 */
export function conModulo<Modulo, Datos extends unknown[]>(
  traer: () => Promise<Modulo>,
  hacer: (modulo: Modulo, ...datos: Datos) => unknown,
) {
  let pedidos: Datos[] = [];
  const esElMismo = (datos: Datos) => (pedido: Datos) =>
    pedido.length === datos.length && pedido.every((dato, i) => esLoMismo(dato, datos[i]));
  return async (...datos: Datos): Promise<void> => {
    if (pedidos.some(esElMismo(datos))) return;
    pedidos.push(datos);
    const yaVino = decirQueViene();
    const modulo = await traer().catch(decirQueNoLlego);
    yaVino();
    pedidos = pedidos.filter((pedido) => pedido !== datos);
    if (modulo) await hacer(modulo, ...datos);
  };
}
