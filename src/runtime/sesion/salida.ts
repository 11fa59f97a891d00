import { aLoSumo } from '../a-lo-sumo';
import { olvidarCopias } from '../copias';
import { olvidarSuscripcion } from '../push/olvidar';
import { cerrarEnServidor } from './cierre';
import { CLAVE, CLAVES_AL_SALIR, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { entradaDelEquipo } from './entrar-de-nuevo';
import { esperarAlTelefono } from './espera';
import { expirarGalletas } from './galletas';
import { guardarLocal } from './local';
import { purgarSesion } from './purga';
import { getAuthHeaders } from './tokens';

/** Time for a slow phone to empty its database, which leaving the page would stop. */
const ESPERA_DE_LAS_COPIAS = 5000;

/** Keeps renewals and copies on the phone from bringing the session back from now on. */
export function empezarSalida(): void {
  sesionCompartida().saliendo = true;
  guardarLocal(CLAVE.cambioDePersona, String(Date.now()));
  olvidarCopias();
}

/** Begins every sign-out: from now on the start page resumes nothing, and the portal's other tabs leave. */
export function anunciarSalida(): void {
  guardarLocal(CLAVE.salidaExplicita, String(Date.now()));
  empezarSalida();
}

/** Removes teachers' copies, which name classes and students. What waits to be sent stays for its author. */
const olvidarCopiasDelDocente = () =>
  window.TesmorOffline?.DB.olvidarCopias().catch((error) =>
    console.warn('[AUTH] Las copias del docente siguen en el dispositivo:', error),
  );

/** Removes the session from this device. What can't be removed is reported and does not keep the rest. */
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
export async function logout(destino = entradaDelEquipo('/index.html?logout=true')): Promise<void> {
  anunciarSalida();
  await cerrarEnServidor(await getAuthHeaders());
  await quitarSesion(CLAVES_AL_SALIR);
  location.replace(destino);
}
