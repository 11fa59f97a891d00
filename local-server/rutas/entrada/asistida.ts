/*
 * Lets an administrator act through a colleague's session and gives the administrator's own back.
 * The first route opens a session tied to the caller's token and sets its cookies, with a marker
 * cookie that holds the colleague's name and role. The second looks up the administrator's token
 * behind the lent one.
 */
import { GALLETAS, galletaDe, ponerGalletas, quitarGalletas, tokenDe } from '../../acceso/identidad';
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import { exito } from '../../respuestas';
import { estaActivo, leerTrabajador, rolDe } from '../../tienda/personas/trabajadores';
import { exigirRegla } from '../leer';

const GALLETA = 'tesmor_asistencia_activa';

const INICIO = { personal: '/admin/dashboard.html', profesor: '/profesor/dashboard.html' };

/** The general administrator works in a colleague's place to help them, and comes back. */
export const asistida: Area = ({ ruta, tienda, sesiones }) => {
  ruta('POST', '/api/config/usuarios/:id/ir-a-portal', 'personal:configuracion', ({ params, peticion, respuesta }) => {
    const colega = leerTrabajador(tienda, params.id);
    exigirRegla(estaActivo(colega), `La cuenta de ${nombreDe(colega)} está inactiva.`);
    const { accessToken } = sesiones.prestar(tienda.escuela.id, colega, tokenDe(peticion) ?? '');
    ponerGalletas(respuesta, colega.portal, accessToken);
    respuesta.setCookie(GALLETA, JSON.stringify({ target: nombreDe(colega), rol: rolDe(colega).ROL }), { path: '/' });
    return {
      success: true,
      token: accessToken,
      cookieName: GALLETAS[colega.portal][0],
      redirectUrl: INICIO[colega.portal],
    };
  });

  /** Ends the colleagues' sessions in every portal of this browser, whichever page asks. */
  ruta('POST', '/api/config/restaurar-sesion-maestra', ['personal', 'profesor'], ({ peticion, respuesta }) => {
    // The caller's token is tried first, then the cookies of both portals, so a lent session is
    // found even if another portal's page asks.
    const tokens = [tokenDe(peticion), galletaDe(peticion, 'profesor'), galletaDe(peticion, 'personal')];
    for (const prestado of tokens) {
      const propio = sesiones.propio(prestado ?? '');
      const prestada = sesiones.leer(prestado ?? '');
      if (!propio || !prestada) continue;
      // Removal comes first: for a colleague in the personal portal, the opposite order would wipe
      // the token just restored.
      quitarGalletas(respuesta, prestada.portal);
      ponerGalletas(respuesta, 'personal', propio);
      sesiones.cerrar(prestada.sesion);
    }
    respuesta.clearCookie(GALLETA, { path: '/' });
    return exito();
  });
};
