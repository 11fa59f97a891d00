import { esAppDelTelefono } from '../direcciones/anfitrion';
import { documentoAnalizado } from '../inicio/documento';
import { type Preferencias, preferencias } from '../plataforma/telefono';
import { CLAVE, CLAVES_DE_CONFIGURACION, CLAVES_DE_SESION, type Clave } from './claves';
import { sesionCompartida } from './compartida';
import { esperarAlTelefono } from './espera';
import { guardarLocal, leerLocal } from './local';
import { migrarDirecciones } from './migracion';
import { purgarSesion } from './purga';

const huboSalida = () =>
  location.search.includes('logout=true') ||
  leerLocal(CLAVE.salidaExplicita) !== '' ||
  Boolean(sessionStorage.getItem(CLAVE.salidaExplicita));

async function recuperar(telefono: Preferencias, clave: Clave): Promise<void> {
  if (leerLocal(clave)) return;
  const valor = await telefono
    .leer(clave)
    .catch((error) => console.debug(`[Tesmor] El teléfono no dio ${clave}:`, error));
  const sigueFaltando = !leerLocal(clave) && !sesionCompartida().saliendo;
  if (valor && sigueFaltando) guardarLocal(clave, valor);
}

async function hidratar(): Promise<void> {
  if (!preferencias()) await documentoAnalizado();
  const telefono = preferencias();
  if (!telefono) return;
  try {
    const salio = huboSalida();
    if (salio) await purgarSesion(CLAVES_DE_SESION, CLAVES_DE_SESION);
    const empiezaDeNuevo = salio || location.search.includes('reauth=true');
    // Reads all at once: the page waits for them.
    const claves = [...(empiezaDeNuevo ? [] : CLAVES_DE_SESION), ...CLAVES_DE_CONFIGURACION];
    await Promise.all(claves.map((clave) => recuperar(telefono, clave)));
    migrarDirecciones();
  } catch (error) {
    console.debug('[Tesmor] No se pudo recuperar todo del teléfono:', error);
  }
}

/**
 * Gives the browser back what the phone remembers of the session and the school, once per page. Waits for nothing
 * outside of the phone app.
 */
export async function sesionLista(): Promise<void> {
  const pagina = sesionCompartida();
  pagina.hidratada ??= esperarAlTelefono(hidratar());
  if (esAppDelTelefono()) await pagina.hidratada;
}
