import { negativaDe } from '../../../runtime/pendientes/negativa';
import { leerContestacion, mensajeDelServidor } from '../../../runtime/peticiones/contestacion';
import { type Envio, traer } from '../../../runtime/peticiones/pedir';
import { listaDe, type Registro, registroDe, tieneFilas } from '../../../runtime/registro';
import { seguirEnvio } from '../../comun/marcas';
import { esDe, propietarioActual } from '../../comun/propietario';
import type { Capturas, Cola } from '../almacen/capturas';
import { ENVIOS } from '../datos/peticiones';
import { POR_COLA } from '../datos/por-cola';
import { Env } from '../entorno';

/** The timeout of a request: a dead line must not hold back the other queues for longer. */
const PLAZO_MS = 12_000;

/** Ends a flush: no further request makes sense until the teacher has signed in again. */
export class SesionExpirada extends Error {}

/** The school will never take the capture. `entero`: nor a part of it. `enDuda`: the server itself may be at fault. */
export interface Rechazo {
  motivo: string;
  entero?: boolean;
  enDuda?: boolean;
}

/** The school does not take the capture for now, and says why: a period is closed, and may be opened again. */
export interface Aplazo {
  aplazada: string;
}

/** The school has the capture, and says which newer marks, `vigentes`, stay in place of some of its own. */
export interface Superada {
  superada: string;
  vigentes: Registro[];
}

/** What the school made of a capture. `pendiente`: the next flush retries it. */
export type Resultado = 'aceptada' | 'pendiente' | Superada | Rechazo | Aplazo;

export const esRechazo = (resultado: Resultado): resultado is Rechazo =>
  typeof resultado === 'object' && 'motivo' in resultado;

export const fueSuperada = (resultado: Resultado): resultado is Superada =>
  typeof resultado === 'object' && 'superada' in resultado;

async function leerRechazo(respuesta: Response, entero = false): Promise<Resultado> {
  try {
    const motivo = mensajeDelServidor(await leerContestacion(respuesta, true));
    const enDuda = negativaDe(respuesta.status) === 'definitiva';
    return { motivo: motivo || 'El servidor no aceptó este registro.', entero, enDuda };
  } catch {
    return 'pendiente';
  }
}

const pedirAlServicio = (direccion: string, envio: Envio = {}) =>
  traer(Env.resolveApiUrl(direccion), { ...envio, cabeceras: Env.getAuthHeaders(), plazo: PLAZO_MS });

/**
 * Tells whether the answer is a refusal for good. No teacher is signed in where 403 comes to a session that names none.
 */
function esDefinitiva({ status }: Response): boolean {
  if (status === 401 || (status === 403 && !propietarioActual().profesor)) throw new SesionExpirada();
  return negativaDe(status) === 'definitiva';
}

/**
 * Completes a capture that has only a part of the server's records. A teacher has written Ana's remark: it is sent
 * together with her grade, as the server has that now.
 */
async function conElResto<C extends Cola>(
  cola: C,
  captura: Capturas[C],
): Promise<{ entera: Capturas[C] } | { resultado: Resultado }> {
  const { resto } = ENVIOS[cola];
  const filas = resto?.filas(captura);
  if (!resto || !filas) return { entera: captura };
  const respuesta = await pedirAlServicio(filas);
  if (esDefinitiva(respuesta)) return { resultado: await leerRechazo(respuesta) };
  const { success, data } = respuesta.ok ? await leerContestacion(respuesta) : { success: false };
  if (success === false) return { resultado: 'pendiente' };
  return {
    entera: resto.completar(
      captura,
      listaDe(data, (fila) => fila),
    ),
  };
}

/** Gives what the server has at an address; undefined where it won't say. */
async function preguntar(direccion: string): Promise<unknown> {
  const respuesta = await pedirAlServicio(direccion);
  return esDefinitiva(respuesta) || !respuesta.ok ? undefined : (await leerContestacion(respuesta)).data;
}

/** Makes retries idempotent: tells whether an earlier request, whose answer was lost, has arrived at the school. */
async function llegoAntes<C extends Cola>(cola: C, captura: Capturas[C]): Promise<boolean> {
  if (!POR_COLA[cola].seDuplica || !captura.pudoLlegar) return false;
  const { estaEnElServicio } = await import('../dialogos');
  return estaEnElServicio(cola, captura, preguntar);
}

/**
 * Tells whether marks are refused because their class has been given to somebody else, and not because of the session.
 */
async function esDeOtro(captura: Capturas[Cola], estado: number): Promise<boolean> {
  if (estado !== 403 || !('asistencias' in captura)) return false;
  const { yaNoEsSuya } = await import('../dialogos');
  return yaNoEsSuya(captura, preguntar);
}

/** Sends one capture. Fails where no answer comes, or none that can be read. */
export async function enviar<C extends Cola>(cola: C, captura: Capturas[C]): Promise<Resultado> {
  const { peticion, exigeExito, sigueSinLeer, rechaza } = ENVIOS[cola];
  if (await llegoAntes(cola, captura)) return 'aceptada';
  const lista = await conElResto(cola, captura);
  if ('resultado' in lista) return lista.resultado;
  const pedida = peticion(lista.entera);
  if (!pedida) return 'pendiente';
  if (!esDe(propietarioActual(), captura)) return 'pendiente'; // somebody else has signed in meanwhile
  const { direccion, ...envio } = pedida;
  const clave = POR_COLA[cola].seDuplica ? captura.id : undefined;
  const mandar = () => pedirAlServicio(direccion, { ...envio, clave });
  const respuesta = await ('asistencias' in captura ? seguirEnvio(captura, mandar) : mandar());
  const { ok, status } = respuesta;
  if (esDefinitiva(respuesta) || rechaza?.(captura, status)) return leerRechazo(respuesta);
  if (await esDeOtro(captura, status)) return leerRechazo(respuesta, true);
  if (!negativaDe(status)) return 'pendiente';
  try {
    const contestada = await leerContestacion(respuesta, ok && !exigeExito);
    const { success, data } = contestada;
    const mensaje = mensajeDelServidor(contestada);
    if (ok && (success === true || (!exigeExito && success !== false))) {
      const vigentes = registroDe(data).marcas_vigentes;
      return tieneFilas(vigentes) ? { superada: mensaje, vigentes } : 'aceptada';
    }
    return { aplazada: mensaje };
  } catch (error) {
    if (sigueSinLeer || !ok) return 'pendiente';
    throw error;
  }
}
