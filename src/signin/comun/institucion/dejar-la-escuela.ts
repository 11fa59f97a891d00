import { comoBearer } from '../../../runtime/peticiones/cabeceras';
import { cerrarEnServidor } from '../../../runtime/sesion/cierre';
import { CLAVE, CLAVES_AL_SALIR, DE_UNA_ESCUELA } from '../../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../../runtime/sesion/local';
import { quitarSesion } from '../../../runtime/sesion/salida';

function olvidarLoSuyo(): void {
  try {
    for (const clave of Object.keys(localStorage))
      if (DE_UNA_ESCUELA.some((comienzo) => clave.startsWith(comienzo))) localStorage.removeItem(clave);
  } catch (error) {
    console.warn('[TENANTS] Queda algo de la escuela anterior:', error);
  }
}

/** Deletes a teacher's copies of classes and students. At a sign-out the teachers' pages do so. */
async function olvidarCopiasDelDocente(): Promise<void> {
  try {
    const { Apertura } = await import('../../../profesor/offline/almacen/apertura');
    await new Apertura().olvidarCopias();
  } catch (error) {
    console.warn('[TENANTS] Las copias del docente siguen en el dispositivo:', error);
  }
}

/**
 * Ends the session that is still open on this device, before another school is chosen: its pages would go on under that
 * one's name. What waits to be sent stays, since it bears its school's.
 */
export function dejarLaEscuela(): void {
  const token = leerPrimera(CLAVE.token, CLAVE.tokenAcceso);
  if (token) void cerrarEnServidor({ 'X-Portal-Role': leerLocal(CLAVE.rol), Authorization: comoBearer(token) });
  olvidarLoSuyo();
  void olvidarCopiasDelDocente();
  void quitarSesion(CLAVES_AL_SALIR);
}
