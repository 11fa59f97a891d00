import { terminoLaSesion } from '../../runtime/peticiones/contestacion';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { entrarDeNuevo } from '../../runtime/sesion/entrar-de-nuevo';
import { perfilGuardado } from './perfil-guardado';

/**
 * Waits for an answer that a screen needs: `cargarEn(lugar, () => conSesion(pedirClases()), …)`. Where the session has
 * ended the screen goes on with its copy, and says where to sign in again; a device that knows nobody leads there at
 * once.
 */
export async function conSesion<Datos>(pregunta: Promise<Datos>, entrada = entrarDeNuevo()): Promise<Datos> {
  try {
    return await pregunta;
  } catch (error) {
    // Staff who help a guardian have a way back of their own.
    if (terminoLaSesion(error) && !sesionAsistida() && !perfilGuardado()) location.replace(entrada);
    throw error;
  }
}
