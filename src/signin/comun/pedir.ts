import type { Cabeceras } from '../../runtime/peticiones/cabeceras';
import { pedir as pedirSin } from '../../runtime/peticiones/pedir';
import { getCurrentTenantId } from './institucion/entorno';

/** Asks the service for one sign-in page, which adds its own address and headers. */
export type Pedir = typeof pedirSin;

/** Names the school in a request before anybody is signed in: the one in `cabeceras`, else the page's own. */
export const conInstitucion = (cabeceras?: Cabeceras) => ({ 'X-Tenant-ID': getCurrentTenantId(), ...cabeceras });

/** Gives the same way to ask, until `corte`: nothing comes of what is on its way then. */
export const pedirHasta =
  (corte: AbortSignal, pedir: Pedir): Pedir =>
  (direccion, pedido = {}) =>
    pedir(direccion, { ...pedido, corte });

export const pedir: Pedir = (direccion, pedido = {}) =>
  pedirSin(direccion, { ...pedido, cabeceras: conInstitucion(pedido.cabeceras) });
