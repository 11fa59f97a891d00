// Shows a password to the server, which lets the person in, asks for more, or refuses.
import { seNego } from '../../../runtime/pendientes/negativa';
import { SinRespuesta } from '../../../runtime/peticiones/contestacion';
import { type Contestacion, type Envio, intentar } from '../../../runtime/peticiones/pedir';
import { conInstitucion } from '../pedir';
import { leerAcceso, type RespuestaAcceso } from '../respuesta';

interface Puerta extends Envio {
  /** The portal's own address for signing in. */
  portal: string;
  /** Origin of the institution's server, where the page does not come from there. */
  servidor?: string;
}

interface Respaldo extends Envio {
  /** Statuses after which everybody's address is asked. */
  estados: readonly number[];
  /** Whether it is also asked when the first one gave no answer at all. */
  sinRespuesta: boolean;
}

/** What a sign-in says where nobody serves it: it names a server's status. */
const sinServicio = ({ estado = 0 }: { estado?: number }) =>
  new SinRespuesta(estado, estado >= 500 ? `Error del servidor. Status: ${estado}` : '');

async function llamar(direccion: string, { cabeceras, ...envio }: Envio): Promise<Contestacion<RespuestaAcceso>> {
  const pedida = intentar(direccion, { ...envio, cabeceras: conInstitucion(cabeceras), leer: leerAcceso });
  const contestada = await pedida.catch((error: SinRespuesta) => {
    throw sinServicio(error);
  });
  if (seNego(contestada.estado)) return contestada;
  // Without a reason of its own the password would be called wrong.
  const mensaje = contestada.mensaje || sinServicio(contestada).message;
  return { ...contestada, mensaje, datos: { message: mensaje, ...contestada.datos } };
}

/** Asks the portal's own address and, where that can't serve, everybody's: what it answers is final. */
export async function pedirEntrada(
  { portal, servidor = '', ...primera }: Puerta,
  { estados, sinRespuesta, ...segunda }: Respaldo,
): Promise<Contestacion<RespuestaAcceso>> {
  const contestada = await llamar(`${servidor}/api/v2/auth/${portal}`, primera).catch((error: SinRespuesta) => error);
  const sirve = contestada.estado ? !estados.includes(contestada.estado) : !sinRespuesta;
  if (!sirve) return llamar(`${servidor}/api/login/unified`, segunda);
  if (contestada instanceof Error) throw contestada;
  return contestada;
}
