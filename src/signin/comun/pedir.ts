import type { Cabeceras } from '../../runtime/peticiones/cabeceras';
import type { SinRespuesta } from '../../runtime/peticiones/contestacion';
import { type Contestacion, type Envio, intentar, pedir as pedirSin } from '../../runtime/peticiones/pedir';
import { getCurrentTenantId } from './institucion/entorno';
import { leerAcceso, type RespuestaAcceso } from './respuesta';

/** Asks the service for one sign-in page, which adds its own address and headers. */
export type Pedir = typeof pedirSin;

/** Before anybody is signed in, the page says for which school it asks. */
const conInstitucion = (cabeceras?: Cabeceras) => ({ ...cabeceras, 'X-Tenant-ID': getCurrentTenantId() });

export const pedir: Pedir = (direccion, pedido = {}) =>
  pedirSin(direccion, { ...pedido, cabeceras: conInstitucion(pedido.cabeceras) });

type Puerta = Envio & { direccion: string };

interface Respaldo extends Puerta {
  /** Statuses after which the second address is asked. */
  estados: readonly number[];
  /** Also when the first one gave no answer at all. */
  sinRespuesta: boolean;
}

const llamar = ({ direccion, cabeceras, ...envio }: Puerta) =>
  intentar(direccion, { ...envio, cabeceras: conInstitucion(cabeceras), leer: leerAcceso });

/** Lets somebody in who has typed a password. What the second address answers, where the first can't serve, is final. */
export async function pedirEntrada(
  primera: Puerta,
  { estados, sinRespuesta, ...segunda }: Respaldo,
): Promise<Contestacion<RespuestaAcceso>> {
  const contestada = await llamar(primera).catch((error: SinRespuesta) => error);
  const sirve = contestada.estado ? !estados.includes(contestada.estado) : !sinRespuesta;
  if (!sirve) return llamar(segunda);
  if (contestada instanceof Error) throw contestada;
  return contestada;
}
