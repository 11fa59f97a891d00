import { comoBearer } from '../../runtime/peticiones/cabeceras';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { pedir } from '../../signin/comun/pedir';
import { leerAcceso, type RespuestaAcceso } from '../../signin/comun/respuesta';

/** What the server says of a session: whose it is, or that it is nobody's. Nothing where it gives no answer. */
export async function verificar(token: string): Promise<RespuestaAcceso | undefined> {
  try {
    return await pedir('/api/auth-profesor/verify', {
      cabeceras: { Authorization: comoBearer(token) },
      leer: leerAcceso,
    });
  } catch (error) {
    return error instanceof PeticionRechazada ? { success: false } : undefined;
  }
}
