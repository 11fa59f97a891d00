import { aLoSumo } from '../a-lo-sumo';
import { olvidarCopias } from '../copias';
import { olvidarSuscripcion } from '../push/olvidar';
import { cerrarEnServidor } from './cierre';
import { CLAVE, CLAVES_AL_SALIR, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { esperarAlTelefono } from './espera';
import { expirarGalletas } from './galletas';
import { guardarLocal } from './local';
import { purgarSesion } from './purga';
import { getAuthHeaders } from './tokens';

/** Leaving the page stops a slow phone from emptying its database. */
const ESPERA_DE_LAS_COPIAS = 5000;

/** From now on no renewal and no copy from the phone brings the session back. */
export function empezarSalida(): void {
  sesionCompartida().saliendo = true;
  guardarLocal(CLAVE.cambioDePersona, String(Date.now()));
  olvidarCopias();
}

/**
 * The person signs out: the start page resumes nothing any more, and the portal's other tabs leave. Every sign-out begins
 * with it.
 */
export function anunciarSalida(): void {
  guardarLocal(CLAVE.salidaExplicita, String(Date.now()));
  empezarSalida();
}

/** A teacher's pages know classes and students by name. What waits to be sent stays for its author. */
const olvidarCopiasDelDocente = () =>
  window.TesmorOffline?.DB.olvidarCopias().catch((error) =>
    console.warn('[AUTH] Las copias del docente siguen en el dispositivo:', error),
  );

/** Takes the session off this device. What can't be removed is reported and does not keep the rest. */
export async function quitarSesion(delNavegador: readonly Clave[], delTelefono = delNavegador): Promise<void> {
  anunciarSalida();
  const purga = purgarSesion(delNavegador, delTelefono);
  expirarGalletas();
  try {
    sessionStorage.clear();
  } catch (error) {
    console.warn('[AUTH] No se pudo vaciar la pestaña:', error);
  }
  await Promise.all([
    esperarAlTelefono(Promise.all([purga, olvidarSuscripcion()])),
    aLoSumo(ESPERA_DE_LAS_COPIAS, olvidarCopiasDelDocente()),
  ]);
}

/** Ends the session on the server and on this device, and leaves the page. */
export async function logout(destino = '/index.html?logout=true'): Promise<void> {
  anunciarSalida();
  await cerrarEnServidor(await getAuthHeaders());
  await quitarSesion(CLAVES_AL_SALIR);
  location.replace(destino);
}
