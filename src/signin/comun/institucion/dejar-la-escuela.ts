import { cerrarEnServidor } from '../../../runtime/sesion/cierre';
import { CLAVES_AL_SALIR, DE_UNA_ESCUELA } from '../../../runtime/sesion/claves';
import { quitarSesion } from '../../../runtime/sesion/salida';
import { getAuthHeaders } from '../../../runtime/sesion/tokens';

function olvidarLoSuyo(): void {
  try {
    for (const clave of Object.keys(localStorage))
      if (DE_UNA_ESCUELA.some((comienzo) => clave.startsWith(comienzo))) localStorage.removeItem(clave);
  } catch (error) {
    console.warn('[TENANTS] Queda algo de la escuela anterior:', error);
  }
}

/**
 * Ends the session that is still open on this device, before another school is chosen: its pages would go on under that
 * one's name. What waits to be sent stays, since it bears its school's.
 */
export async function dejarLaEscuela(): Promise<void> {
  olvidarLoSuyo();
  void cerrarEnServidor(await getAuthHeaders());
  await quitarSesion(CLAVES_AL_SALIR);
}
