import { ponerGalletas, tokenDe } from '../../acceso/identidad';
import { nombreDe } from '../../acceso/sesiones';
import type { Area } from '../../area';
import { exito, Rechazo } from '../../respuestas';

const GALLETA = 'tesmor_asistencia_activa';

/** The general administrator works in a colleague's place to help them, and comes back. */
export const asistida: Area = ({ ruta, tienda, sesiones }) => {
  /** The administrator's own token, by the session that they opened for somebody else. */
  const propios = new Map<string, string>();

  ruta('POST', '/api/config/usuarios/:id/ir-a-portal', 'personal:configuracion', ({ params, peticion, respuesta }) => {
    const colega = tienda.cuentas.find(
      ({ portal, persona }) => portal === 'personal' && persona.Id_Usuario === Number(params.id),
    );
    if (colega?.portal !== 'personal') throw new Rechazo('NO_ENCONTRADO', 'El usuario ya no existe.');
    const { sessionId, accessToken } = sesiones.abrir(tienda.escuela.id, colega);
    propios.set(sessionId, tokenDe(peticion) ?? '');
    ponerGalletas(respuesta, 'personal', accessToken);
    respuesta.setCookie(GALLETA, JSON.stringify({ target: nombreDe(colega), rol: colega.persona.ROL }), { path: '/' });
    return {
      success: true,
      token: accessToken,
      cookieName: 'tesmor_admin_token',
      redirectUrl: '/admin/dashboard.html',
    };
  });

  ruta('POST', '/api/config/restaurar-sesion-maestra', 'personal', ({ peticion, respuesta }) => {
    const { sesion = '' } = sesiones.leer(tokenDe(peticion) ?? '') ?? {};
    const propio = propios.get(sesion);
    if (propio) {
      ponerGalletas(respuesta, 'personal', propio);
      sesiones.cerrar(sesion);
      propios.delete(sesion);
    }
    respuesta.clearCookie(GALLETA, { path: '/' });
    return exito();
  });
};
