// The teacher's own account: sessions, password, and the phone that signs in for its owner.
import { MARCA_TELEFONO } from '../../../runtime/ajustes';
import { comoCurp } from '../../../runtime/formato/curp';
import { comoBearer } from '../../../runtime/peticiones/cabeceras';
import { PeticionRechazada } from '../../../runtime/peticiones/contestacion';
import { pedir } from '../../../runtime/peticiones/pedir';
import { pedir as pedirAlEntrar } from '../../../signin/comun/pedir';
import { leerAcceso, type RespuestaAcceso } from '../../../signin/comun/respuesta';

const CUENTA = '/api/auth-profesor';

/** Asks whose session this is. Undefined where the server gives no answer. */
export async function verificar(token: string): Promise<RespuestaAcceso | undefined> {
  try {
    return await pedirAlEntrar(`${CUENTA}/verify`, {
      cabeceras: { Authorization: comoBearer(token) },
      leer: leerAcceso,
    });
  } catch (error) {
    return error instanceof PeticionRechazada ? { success: false } : undefined;
  }
}

/** Asks for a new session in the phone's app, in place of one that has run out. */
export const renovarSesion = (refreshToken: string): Promise<RespuestaAcceso> =>
  pedirAlEntrar('/api/v2/auth/refresh', {
    cuerpo: { refreshToken, clientPlatform: MARCA_TELEFONO },
    cabeceras: { 'X-Portal-Role': 'profesor' },
    leer: leerAcceso,
  });

/** Has a code sent to the teacher's address, which `cambiarClave` asks for. */
export const pedirPin = () =>
  pedir(`${CUENTA}/solicitar-pin-password`, { metodo: 'POST', siSeNiega: 'Error al procesar la solicitud.' });

export const cambiarClave = (pin: string, newPassword: string) =>
  pedir(`${CUENTA}/cambiar-password`, {
    cuerpo: { pin, newPassword: comoCurp(newPassword) },
    siSeNiega: 'Verifica el PIN ingresado.',
  });

export const solicitarBaja = (siSeNiega: string) =>
  pedir(`${CUENTA}/solicitar-baja`, {
    cuerpo: { motivo: 'Solicitud de baja voluntaria docente confirmada en perfil' },
    siSeNiega,
  });
