import { CLAVE } from '../../runtime/sesion/claves';
import { sesionLista } from '../../runtime/sesion/hidratacion';
import { guardarLocal } from '../../runtime/sesion/local';
import { empiezaDeNuevo } from '../../signin/comun/empieza-de-nuevo';
import { verificar } from '../comun/datos/cuenta';
import { hayDocente, INICIO, tokenGuardado } from './sesion-guardada';

let entrando = false;

/** Somebody signs in: whoever was here before no longer decides where the page goes. */
export function dejarDeReanudar(): void {
  entrando = true;
}

/** Without an answer the teacher is let in: the roll must be taken, with or without a server. */
async function sigueDentro(token: string): Promise<boolean> {
  if (!navigator.onLine) return true;
  const respuesta = token ? await verificar(token) : { success: false };
  return !respuesta || respuesta.success;
}

/** Takes a teacher whose session only the phone still remembers to their portal. */
export async function checkExistingSession(): Promise<void> {
  if (empiezaDeNuevo()) return;
  await sesionLista();
  const token = tokenGuardado();
  if (entrando || !hayDocente() || !(await sigueDentro(token)) || entrando) return;
  if (token) for (const clave of [CLAVE.tokenProfesor, CLAVE.token]) guardarLocal(clave, token);
  location.href = INICIO;
}
