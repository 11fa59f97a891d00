import type { Cabeceras } from '../../runtime/peticiones/cabeceras';
import type { Contestacion } from '../../runtime/peticiones/contestacion';

/**
 * Posts to the service on behalf of one sign-in page, which adds its own address and headers. Fails with a text for the
 * person when no answer comes, or none that can be read.
 */
export type Pedir = <Campos>(ruta: string, cuerpo?: object, cabeceras?: Cabeceras) => Promise<Contestacion<Campos>>;
