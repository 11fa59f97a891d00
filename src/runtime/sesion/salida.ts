import { aLoSumo } from '../a-lo-sumo';
import { olvidarCopias } from '../copias';
import { resolveAuthApiUrl } from '../direcciones/resolver';
import { traer } from '../peticiones/pedir';
import { olvidarSuscripcion } from '../push/olvidar';
import { CLAVE, CLAVES_AL_SALIR, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { esperarAlTelefono } from './espera';
import { expirarGalletas } from './galletas';
import { guardarLocal } from './local';
import { purgarSesion } from './purga';
import { getAuthHeaders } from './tokens';

/** A server that does not answer must not keep anybody signed in. */
const ESPERA_DEL_SERVIDOR = 5000;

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

async function avisarAlServidor(): Promise<void> {
  const corte = AbortSignal.timeout(ESPERA_DEL_SERVIDOR);
  const cabeceras = await getAuthHeaders();
  const cerrar = (direccion: string, cual: string) =>
    traer(direccion, { metodo: 'POST', cabeceras, corte }).catch((error) =>
      console.warn(`[TesmorAuthClient] Error en logout ${cual}:`, error),
    );
  await cerrar(resolveAuthApiUrl('/api/v2/auth/logout'), 'v2 remoto');
  await cerrar('/api/logout', 'local');
}

/** Ends the session on the server and on this device, and leaves the page. */
export async function logout(destino = '/index.html?logout=true'): Promise<void> {
  anunciarSalida();
  await avisarAlServidor();
  await quitarSesion(CLAVES_AL_SALIR);
  location.replace(destino);
}
