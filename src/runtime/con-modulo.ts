import { mostrarNotificacion } from './avisos/notificacion';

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
    const modulo = await traer().catch((error) => {
      console.warn('[Tesmor] Una parte de la página no llegó:', error);
      mostrarNotificacion('No se pudo abrir', 'error', { texto: 'Revisa tu conexión y vuelve a intentarlo.' });
    });
    if (modulo) await hacer(modulo, ...datos);
  };
