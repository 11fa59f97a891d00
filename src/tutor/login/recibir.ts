import { destinoPermitido } from '../../signin/comun/destino-permitido';
import { guardarSesion } from '../../signin/comun/registro-sesion';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';

/** Keeps the session of a guardian whom the server let in, and the name with which they sign in from now on. */
export const guardarTutor = (respuesta: RespuestaAcceso, identificador: string): Promise<void> =>
  guardarSesion({ respuesta, tipoEnviado: 'tutor', identificador, tambienSinToken: true });

export function irAlPortal({ redirectUrl }: RespuestaAcceso): void {
  location.href = destinoPermitido(redirectUrl, '/tutor/dashboard.html');
}
