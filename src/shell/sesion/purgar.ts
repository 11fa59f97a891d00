import { preferencias } from '../../runtime/plataforma/telefono';
import { CLAVE, CLAVES_AL_SALIR_DEL_MARCO } from '../../runtime/sesion/claves';
import { expirarGalletas } from '../../runtime/sesion/galletas';
import { borrarLocal, guardarLocal } from '../../runtime/sesion/local';
import { empezarSalida } from '../../runtime/sesion/salida';

/** Takes the session off this device. What can't be removed is reported and does not keep the rest. */
export async function purgarSesion(
  delNavegador = CLAVES_AL_SALIR_DEL_MARCO,
  delTelefono = delNavegador,
): Promise<void> {
  empezarSalida();
  delNavegador.forEach(borrarLocal);
  guardarLocal(CLAVE.salidaExplicita, String(Date.now()));
  sessionStorage.clear();
  expirarGalletas();
  const telefono = preferencias();
  for (const clave of delTelefono) {
    await telefono
      ?.borrar(clave)
      .catch((error) => console.warn(`[Layout Common] ${clave} sigue en el teléfono:`, error));
  }
}
