/*
 * Exchanges a refresh token for a new pair of tokens, and signs people out under three paths that
 * share one handler. Renewal goes from the token to its school, then to the account that owns it,
 * and sets the access token as a cookie besides returning it. Signing out gathers the tokens the
 * request carries, ends the sessions they belong to and then removes the cookies.
 */
import type { FastifyRequest } from 'fastify';
import { duenaDe } from '../../acceso/cuentas';
import { responderEntrada } from '../../acceso/entrada';
import { equipoDe, galletaDe, ponerGalletas, portalDeCabecera, quitarGalletas, tokenDe } from '../../acceso/identidad';
import type { Contenido } from '../../acceso/sesiones';
import type { Area, Peticion } from '../../area';
import { exito, Rechazo } from '../../respuestas';

/** Renews sessions and ends them. */
export const salida: Area = (escuela) => {
  const { ruta, sesiones, escuelas, llavero } = escuela;

  ruta('POST', '/api/v2/auth/refresh', 'publico', ({ cuerpo, respuesta }) => {
    const contenido = sesiones.leerRenovacion(String(cuerpo.refreshToken ?? ''));
    const tienda = contenido && escuelas.tienda(contenido.escuela);
    const cuenta = tienda && duenaDe(tienda, contenido);
    // One refusal covers three cases, since each earlier step passes a missing value on: an
    // unreadable token, a school without a store and an account that is not found.
    if (!cuenta) throw new Rechazo('SESION_INVALIDA', 'Tu sesión expiró. Inicia sesión nuevamente.');
    const { accessToken, refreshToken } = responderEntrada(escuela, tienda, cuenta, contenido);
    ponerGalletas(respuesta, cuenta.portal, accessToken);
    return { success: true, accessToken, refreshToken };
  });

  /** Ends a session. A teacher's own phone keeps its token, which lets them in again with a finger. */
  function cerrar({ cuenta, sesion }: Contenido, peticion: FastifyRequest) {
    const duena = escuela.tienda.cuentaPorId(cuenta);
    if (duena?.portal === 'profesor' && llavero.telefonoDe(duena, equipoDe(peticion))) sesiones.dejarDeRenovar(sesion);
    else sesiones.cerrar(sesion);
  }

  /** Signs out. A page may end the session of another portal on the same host: the header says which. */
  const salir = ({ peticion, respuesta }: Pick<Peticion, 'peticion' | 'respuesta'>) => {
    const nombrado = portalDeCabecera(peticion.headers['x-portal-role']);
    // With a portal named, the request may carry two tokens: its own and the one in that portal's
    // cookie.
    const tokens = [tokenDe(peticion), nombrado && galletaDe(peticion, nombrado)];
    for (const token of tokens) {
      const contenido = sesiones.leerDondeSirva(token ?? '');
      // When the header names 'tutor', a token of the 'alumno' portal is skipped and its session
      // lives on.
      if (contenido && (!nombrado || contenido.portal === nombrado)) cerrar(contenido, peticion);
    }
    // Runs whatever the loop found, so signing out succeeds even without a readable token.
    quitarGalletas(respuesta, nombrado);
    return exito('Sesión cerrada.');
  };
  for (const camino of ['/api/v2/auth/logout', '/api/logout', '/api/auth-profesor/logout'] as const)
    ruta('POST', camino, 'publico', salir);
};
