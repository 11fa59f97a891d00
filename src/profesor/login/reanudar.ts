import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { guardarLocal } from '../../runtime/sesion/local';
import { empiezaDeNuevo } from '../../signin/comun/empieza-de-nuevo';
import { verificar } from '../comun/datos/cuenta';
import { hayDocente, INICIO, tokenGuardado } from './sesion-guardada';

let entrando = false;

export function dejarDeReanudar(): void {
  entrando = true;
}

/**
 * Tells whether the old session still holds. Without an answer it does: the roll must be taken, also without a server.
 */
async function sigueDentro(token: string): Promise<boolean> {
  if (!navigator.onLine) return true;
  const respuesta = token ? await verificar(token) : { success: false };
  return !respuesta || respuesta.success;
}

/** Leads a teacher to the portal whose session only the phone's own store remembers. */
export async function reanudarSesion(): Promise<void> {
  if (empiezaDeNuevo()) return;
  await sesionLista();
  const token = tokenGuardado();
  if (entrando || !hayDocente() || !(await sigueDentro(token)) || entrando) return;
  if (token) for (const clave of [CLAVE.tokenProfesor, CLAVE.token]) guardarLocal(clave, token);
  location.href = INICIO;
}
