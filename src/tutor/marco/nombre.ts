import { sesionAsistida } from '../../runtime/sesion/asistencia';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { escribirNombre } from '../../shell/familia/nombre';
import { leerTutor, pedirTutor } from '../comun/datos/perfil';
import { perfilGuardado } from '../comun/perfil-guardado';

const nombreGuardado = () => perfilGuardado()?.nombre ?? '';

/** Asks for the guardian's name. The record stays on their own device, for pages without a network. */
async function preguntarNombre(): Promise<string> {
  const cambio = leerLocal(CLAVE.cambioDePersona);
  const esSuyo = () => !sesionAsistida() && leerLocal(CLAVE.cambioDePersona) === cambio;
  try {
    const tutor = await pedirTutor();
    const { nombre } = leerTutor(tutor);
    if (nombre && esSuyo()) guardarLocal(CLAVE.tutor, JSON.stringify(tutor));
    return nombre;
  } catch (error) {
    console.debug('[Tutor] Sin respuesta sobre la sesión:', error);
    return nombreGuardado() || 'Tutor familiar';
  }
}

/** Writes the guardian's name into the top panel: what the device remembers, then what the server says. */
export const nombrarTutor = (): Promise<void> =>
  escribirNombre({ cercanas: [nombreGuardado], preguntar: preguntarNombre, siemprePregunta: true });
