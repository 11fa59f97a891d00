import { INSTITUCION_PREDETERMINADA } from '../ajustes';
import { leerDireccion } from '../direcciones/leer';
import { getTesmorApiBaseUrl } from '../direcciones/origen';
import { escuelaDelHost } from '../direcciones/resolver';
import { CLAVE } from '../sesion/claves';
import { leerLocal, leerPrimera } from '../sesion/local';
import { credencialDelPortal } from './credencial';

export type Cabeceras = Record<string, string>;

export const comoBearer = (token: string) => (!token || token.startsWith('Bearer ') ? token : `Bearer ${token}`);

/** Whether a header can carry a value from the device, which may hold line breaks. Else the request goes without it. */
const cabeEnCabecera = (valor: string) => /^[ -ÿ]+$/.test(valor.trim());

/** Joins header records; a later value replaces an earlier one whatever the letter case of its name. */
export function unirCabeceras(base: Cabeceras, ...otras: Cabeceras[]): Cabeceras {
  const unidas = { ...base };
  for (const [nombre, valor] of otras.flatMap(Object.entries)) {
    if (!cabeEnCabecera(valor)) continue;
    const anterior = Object.keys(unidas).find((clave) => clave.toLowerCase() === nombre.toLowerCase());
    if (anterior) delete unidas[anterior];
    unidas[nombre] = valor;
  }
  return unidas;
}

export function agregarCabecera(cabeceras: Headers, nombre: string, valor: string): void {
  if (!cabeceras.has(nombre) && cabeEnCabecera(valor)) cabeceras.set(nombre, valor);
}

/** Addresses where somebody signs in: those requests must not name the person who used the device before. */
const ENTRADA = /\/api\/(v2\/auth\/(personal|profesor|alumno|tutor)|login\/unified|auth\/(webauthn\/login|recover))\b/;

/** Says for which school and as whom a request is made, where the caller hasn't said so. */
export function agregarIdentidad(cabeceras: Headers, direccion: string, institucion: string): void {
  agregarCabecera(cabeceras, 'X-Tenant-ID', institucion || INSTITUCION_PREDETERMINADA);
  if (ENTRADA.test(direccion)) return;
  const { rol = '', token } = credencialDelPortal();
  agregarCabecera(cabeceras, 'X-Portal-Role', rol);
  agregarCabecera(cabeceras, 'Authorization', comoBearer(token));
}

export const institucionGuardada = () => leerPrimera(CLAVE.institucion, CLAVE.institucionCopia);

/**
 * Headers of every screen's request: the school, which the page's host tells where the device kept none, and on
 * teachers' pages the device.
 */
export const cabecerasDeLaPagina = (): Cabeceras => ({
  'X-Tenant-ID': institucionGuardada() || escuelaDelHost() || '',
  'X-Device-Id': credencialDelPortal().rol === 'profesor' ? leerLocal(CLAVE.dispositivo) : '',
});

/** Headers for screens that set their own. */
export function getAuthHeaders(propias: Cabeceras = {}): Cabeceras {
  const { rol = '', token } = credencialDelPortal();
  return unirCabeceras({ 'Content-Type': 'application/json' }, propias, {
    Authorization: comoBearer(token),
    'X-Portal-Role': rol,
    'X-Tenant-ID': institucionGuardada() || INSTITUCION_PREDETERMINADA,
  });
}

/** Whether an address is the page's own server or the service: only they may learn who is asking. */
export function vaAlServicio(direccion: string): boolean {
  const origen = leerDireccion(direccion, document.baseURI)?.origin ?? 'null';
  return origen !== 'null' && [location.origin, new URL(getTesmorApiBaseUrl()).origin].includes(origen);
}
