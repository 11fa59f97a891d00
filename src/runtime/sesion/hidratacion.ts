import { esTelefono } from '../direcciones/anfitrion';
import { documentoAnalizado } from '../inicio/documento';
import { type Preferencias, preferencias } from '../plataforma/telefono';
import { CLAVE, CLAVES_DE_CONFIGURACION, CLAVES_DE_SESION, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { borrarLocal, guardarLocal, leerLocal } from './local';
import { migrateLegacyTesmorStorageKeys } from './migracion';

/** A page does not wait longer than this for what the phone remembers. */
const ESPERA_MAXIMA = 1500;

const huboSalida = () =>
  location.search.includes('logout=true') ||
  leerLocal(CLAVE.salidaExplicita) !== '' ||
  Boolean(sessionStorage.getItem(CLAVE.salidaExplicita));

async function olvidarSesion(telefono: Preferencias): Promise<void> {
  CLAVES_DE_SESION.forEach(borrarLocal);
  for (const clave of CLAVES_DE_SESION) {
    await telefono.borrar(clave).catch((error) => console.debug(`[Tesmor] ${clave} sigue en el teléfono:`, error));
  }
}

async function recuperar(telefono: Preferencias, claves: readonly Clave[]): Promise<void> {
  for (const clave of claves) {
    if (leerLocal(clave)) continue;
    const valor = await telefono.leer(clave);
    const sigueFaltando = !leerLocal(clave) && !sesionCompartida().saliendo;
    if (valor && sigueFaltando) guardarLocal(clave, valor);
  }
}

async function hidratar(): Promise<void> {
  if (!preferencias()) await documentoAnalizado();
  const telefono = preferencias();
  if (!telefono) return;
  try {
    const salio = huboSalida();
    if (salio) await olvidarSesion(telefono);
    const empiezaDeNuevo = salio || location.search.includes('reauth=true');
    await recuperar(telefono, empiezaDeNuevo ? [] : CLAVES_DE_SESION);
    await recuperar(telefono, CLAVES_DE_CONFIGURACION);
    migrateLegacyTesmorStorageKeys();
  } catch (error) {
    console.debug('[Tesmor] No se pudo recuperar todo del teléfono:', error);
  }
}

/**
 * Gives the browser back what the phone remembers of the session and the school, once per page.
 * Settled at once outside the phone app.
 */
export async function sesionLista(): Promise<void> {
  const pagina = sesionCompartida();
  pagina.hidratada ??= Promise.race([hidratar(), new Promise<void>((listo) => setTimeout(listo, ESPERA_MAXIMA))]);
  if (esTelefono()) await pagina.hidratada;
}
