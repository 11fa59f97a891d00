import { destinoPermitido } from '../../signin/comun/destino-permitido';
import { guardarSesion } from '../../signin/comun/registro-sesion';
import type { RespuestaAcceso } from '../../signin/comun/respuesta';

/** The server has let a guardian in, who signs in under this name from now on. */
export const guardarTutor = (respuesta: RespuestaAcceso, identificador: string): Promise<void> =>
  guardarSesion({ respuesta, tipoEnviado: 'tutor', identificador, tambienSinToken: true });

export function irAlPortal({ redirectUrl }: RespuestaAcceso): void {
  location.href = destinoPermitido(redirectUrl, '/tutor/dashboard.html');
}
