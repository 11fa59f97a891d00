import {
  ESQUEMAS_TELEFONO,
  ETIQUETAS_CENTRALES,
  INSTITUCION_PREDETERMINADA,
  MARCA_TELEFONO,
} from '../../../runtime/ajustes';
import { esAppDelTelefono } from '../../../runtime/direcciones/anfitrion';
import { CLAVE } from '../../../runtime/sesion/claves';
import { leerLocal, leerPrimera } from '../../../runtime/sesion/local';

export interface Entorno {
  /** True where no host names the school: people choose it on the device. */
  isMobileApp: boolean;
  /** The school that the host names. */
  webTenantId: string | null;
}

const SIN_ESCUELA: ReadonlySet<string> = new Set(['www', 'grupo']);
const LOCALES: ReadonlySet<string> = new Set(['localhost', '127.0.0.1', '[::1]']);

const esNumerica = (host: string) => /^\d{1,3}(\.\d{1,3}){3}$/.test(host);
const pide = (nombre: string, valor: string) => new URLSearchParams(location.search).get(nombre) === valor;

/** Finds out who names the school: its own host, also in the phone app, else the device. */
export function leerEntorno(): Entorno {
  const host = location.hostname.toLowerCase();
  const etiquetas = host.split('.');
  const [primera = ''] = etiquetas;
  const esCentral = ETIQUETAS_CENTRALES.has(primera);
  const esLocal = LOCALES.has(host) || esNumerica(host);
  if (!esLocal && etiquetas.length > 2 && !esCentral && !SIN_ESCUELA.has(primera))
    return { isMobileApp: false, webTenantId: primera };
  const enApp = globalThis.TesmorTelefono !== undefined || ESQUEMAS_TELEFONO.has(location.protocol);
  return { isMobileApp: enApp || pide('mode', 'app') || esCentral || esLocal, webTenantId: null };
}

export const hayInstitucionGuardada = () =>
  leerPrimera(CLAVE.institucion, CLAVE.institucionCopia, CLAVE.institucionActual) !== '';

/** Gives the school for which the page signs people in. */
export function getCurrentTenantId(): string {
  const { isMobileApp, webTenantId } = leerEntorno();
  if (!isMobileApp && webTenantId) return webTenantId;
  const guardada = leerPrimera(CLAVE.institucion, CLAVE.institucionCopia, CLAVE.institucionActual);
  return guardada.trim().toLowerCase() || window.TesmorAuthClient?.getTenantId() || INSTITUCION_PREDETERMINADA;
}

/** Tells whether this is the phone app, or a page in its place: there the staff's button is for teachers. */
export const isMobileAppEnvironment = (): boolean =>
  esAppDelTelefono() ||
  pide('mode', 'app') ||
  pide('app', 'true') ||
  /^(movil|app)\./i.test(location.hostname) ||
  leerLocal(CLAVE.esAppMovil) === 'true' ||
  leerLocal(CLAVE.plataformaCliente) === MARCA_TELEFONO;
