import { DOMINIO, HOSTS_DIRECTOS, ORIGEN_CENTRAL } from '../../../runtime/ajustes';
import { isNativeHost } from '../../../runtime/direcciones/anfitrion';
import { esDelDominio, hostActual } from '../../../runtime/direcciones/origen';
import { preferencias } from '../../../runtime/plataforma/telefono';
import { CLAVE, type Clave } from '../../../runtime/sesion/claves';
import { borrarLocal, guardarLocal, leerPrimera } from '../../../runtime/sesion/local';
import type { Institucion } from '../datos/instituciones';
import { normalizar } from '../normalizar';

/** The school that somebody has chosen, as the device keeps it. */
export interface InstitucionElegida {
  id: string;
  nombre: string;
  /** The school's host under the service's domain. */
  dominio: string;
  /** The origin that answers its requests. */
  servidor: string;
  logo?: string;
}

/** Gives the host alone of what may be a whole address. */
export const soloHost = (direccion: unknown): string =>
  normalizar(direccion)
    .replace(/^https?:\/\//, '')
    .replace(/\/.*$/, '');

export function leerInstitucion({ dominio, domain, logo, ...institucion }: Institucion): InstitucionElegida {
  const id = normalizar(institucion.id);
  const propio = `${id}.${DOMINIO}`;
  const host = hostActual(soloHost(dominio || domain || propio));
  const delServicio = esDelDominio(host) ? host : propio;
  return {
    id,
    nombre: institucion.name || institucion.fullName || id.toUpperCase(),
    dominio: delServicio,
    servidor: !isNativeHost() && HOSTS_DIRECTOS.has(delServicio) ? `https://${delServicio}` : ORIGEN_CENTRAL,
    logo,
  };
}

/** Keeps the school on the device, in the browser and in the phone's app. */
export function recordarInstitucion({ id, nombre, dominio, servidor, logo }: InstitucionElegida): void {
  const registro: [Clave, string][] = [
    [CLAVE.primeraInstitucion, leerPrimera(CLAVE.primeraInstitucion, CLAVE.institucion) || id],
    [CLAVE.institucion, id],
    [CLAVE.nombreInstitucion, nombre],
    [CLAVE.dominioInstitucion, dominio],
    [CLAVE.servidor, servidor],
    [CLAVE.servidorApi, servidor],
  ];
  for (const [clave, valor] of registro) {
    guardarLocal(clave, valor);
    preferencias()
      ?.guardar(clave, valor)
      .catch((error) => console.warn(`El teléfono no guardó ${clave}:`, error));
  }
  if (logo) guardarLocal(CLAVE.logoInstitucion, logo);
  else borrarLocal(CLAVE.logoInstitucion);
}
