import { FalloConSalida } from '../../runtime/avisos/fallo';
import { PeticionRechazada } from '../../runtime/peticiones/contestacion';
import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { perfilGuardado } from './perfil-guardado';

const ENTRADA = '/index.html?mode=tutor&reauth=true';

/**
 * What is asked for a screen: `cargarEn(lugar, () => conSesion(pedirClases()), …)`. Where the session has ended the
 * screen goes on with its copy, and says where to sign in again; a device that knows nobody leads there at once.
 */
export async function conSesion<Datos>(pregunta: Promise<Datos>, entrada = ENTRADA): Promise<Datos> {
  try {
    return await pregunta;
  } catch (error) {
    // Whoever helps a guardian has a way back of their own.
    if (!(error instanceof PeticionRechazada && error.sinSesion) || sesionAsistida()) throw error;
    if (!perfilGuardado()) location.replace(entrada);
    throw new FalloConSalida(error.message || 'Tu sesión terminó.', { texto: 'Iniciar sesión', href: entrada });
  }
}
