// Knows the institution that this machine signs in at, and where its server is.
import { DOMINIO, FORMA_INSTITUCION, INSTITUCION_PREDETERMINADA } from '../../runtime/ajustes';
import { hostActual } from '../../runtime/direcciones/origen';
import { escribir } from '../../runtime/elementos';
import { CLAVE } from '../../runtime/sesion/claves';
import { guardarLocal, leerLocal } from '../../runtime/sesion/local';
import { soloHost } from '../comun/institucion/institucion';
import { normalizar } from '../comun/normalizar';

export const LOGO = '/IMG/Logo_Principal.png';

const hostDe = (institucion: string) => `${institucion}.${DOMINIO}`;

/** Gives the machine's institution: the remembered one, else that which the Windows app or the address names. */
export function plantelActual(): string {
  const guardada = normalizar(leerLocal(CLAVE.institucion));
  if (FORMA_INSTITUCION.test(guardada)) return guardada;
  const consulta = new URLSearchParams(location.search);
  const nombrada = [globalThis.__TESMOR_DESKTOP_ENV__?.tenantId, consulta.get('tenant') || consulta.get('tenantId')]
    .map(normalizar)
    .find((institucion) => FORMA_INSTITUCION.test(institucion));
  if (nombrada) guardarLocal(CLAVE.institucion, nombrada);
  return nombrada ?? INSTITUCION_PREDETERMINADA;
}

/** Gives an institution's host as people read it, under the domain that the service has today. */
export function leerDominio(escrito: unknown, institucion = INSTITUCION_PREDETERMINADA): string {
  const host = soloHost(escrito);
  return host ? hostActual(host) : hostDe(normalizar(institucion));
}

/** Gives the address of the institution's own server; a developer's machine is its own. */
export const servidorDelPlantel = (): string =>
  ['localhost', '127.0.0.1'].includes(location.hostname) ? location.origin : `https://${hostDe(plantelActual())}`;

export function mostrarPlantel(): void {
  const { tenantName, tenantDomain } = globalThis.__TESMOR_DESKTOP_ENV__ ?? {};
  const institucion = plantelActual();
  const escrito = leerLocal(CLAVE.dominioInstitucion) || tenantDomain;
  const dominio = leerDominio(escrito, institucion);
  if (escrito && escrito !== dominio) guardarLocal(CLAVE.dominioInstitucion, dominio);
  escribir('desktop-tenant-name', leerLocal(CLAVE.nombreInstitucion) || tenantName || institucion.toUpperCase());
  escribir('desktop-tenant-domain', dominio);
  const logo = leerLocal(CLAVE.logoInstitucion);
  document.getElementById('desktop-logo')?.setAttribute('src', logo && !logo.includes('LOGO.png') ? logo : LOGO);
}
