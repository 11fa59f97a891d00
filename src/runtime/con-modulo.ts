import { OTRA_VERSION } from '../kits/traer-kit';
import { mostrarNotificacion } from './avisos/notificacion';

/** Says so where that is why a part of the page didn't come, and gives whether it is. */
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

/**
 * Does something with a module that is fetched only when it is first needed, as `await import()` does. The person hears
 * when it doesn't come.
 */
export const conModulo =
  <Modulo, Datos extends unknown[]>(
    traer: () => Promise<Modulo>,
    hacer: (modulo: Modulo, ...datos: Datos) => unknown,
  ) =>
  async (...datos: Datos): Promise<void> => {
    const modulo = await traer().catch(decirQueNoLlego);
    if (modulo) await hacer(modulo, ...datos);
  };
