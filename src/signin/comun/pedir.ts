import type { Cabeceras } from '../../runtime/peticiones/cabeceras';
import type { Respuesta } from '../../runtime/tipos/respuesta';

export interface Contestacion<Campos> {
  /** The status was a success; the server may still say no in `datos.success`. */
  ok: boolean;
  estado: number;
  datos: Respuesta<unknown, Campos>;
}

/**
 * Posts to the service on behalf of one sign-in page, which adds its own address and headers. Fails with a text for the
 * person when no answer comes, or none that can be read.
 */
export type Pedir = <Campos>(ruta: string, cuerpo?: object, cabeceras?: Cabeceras) => Promise<Contestacion<Campos>>;
