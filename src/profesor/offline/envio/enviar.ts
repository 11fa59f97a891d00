import { negativaDe } from '../../../runtime/pendientes/negativa';
import { leerContestacion, mensajeDelServidor } from '../../../runtime/peticiones/contestacion';
import { type Envio, traer } from '../../../runtime/peticiones/pedir';
import { listaDe, registroDe, tieneFilas } from '../../../runtime/registro';
import { seguirEnvio } from '../../comun/en-camino';
import { esDe, propietarioActual } from '../../comun/propietario';
import type { Capturas, Cola } from '../almacen/capturas';
import { ENVIOS } from '../datos/peticiones';
import { POR_COLA } from '../datos/por-cola';
import { Env } from '../entorno';

/** A dead line must not hold what waits behind it. */
const PLAZO_MS = 12_000;

/** No further request makes sense until the teacher has signed in again. */
export class SesionExpirada extends Error {}

/** The service will never take this, and says why. `entero`: nor would it take a part of it. */
export interface Rechazo {
  motivo: string;
  entero?: boolean;
}

/** The service does not take this as things stand, and says why: a period is closed, and may be opened again. */
export interface Aplazo {
  aplazada: string;
}

/** The service has it, and says which newer records stay in the place of some of these. */
export interface Superada {
  superada: string;
}

/** `pendiente`: to be tried again another time. */
export type Resultado = 'aceptada' | 'pendiente' | Superada | Rechazo | Aplazo;

export const esRechazo = (resultado: Resultado): resultado is Rechazo =>
  typeof resultado === 'object' && 'motivo' in resultado;

export const fueSuperada = (resultado: Resultado): resultado is Superada =>
  typeof resultado === 'object' && 'superada' in resultado;

async function leerRechazo(respuesta: Response, entero = false): Promise<Resultado> {
  try {
    const motivo = mensajeDelServidor(await leerContestacion(respuesta, true));
    return { motivo: motivo || 'El servidor no aceptó este registro.', entero };
  } catch {
    return 'pendiente';
  }
}

const pedirAlServicio = (direccion: string, envio: Envio = {}) =>
  traer(Env.resolveApiUrl(direccion), { ...envio, cabeceras: Env.getAuthHeaders(), plazo: PLAZO_MS });

/** Whether the service will never take it. */
function esDefinitiva({ status }: Response): boolean {
  if (status === 401) throw new SesionExpirada();
  return negativaDe(status) === 'definitiva';
}

/** Puts beside what was captured what the service has of the rest by now. Without that there is nothing to send yet. */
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

/** What the service has at an address; nothing where it won't say. */
async function preguntar(direccion: string): Promise<unknown> {
  const respuesta = await pedirAlServicio(direccion);
  return esDefinitiva(respuesta) || !respuesta.ok ? undefined : (await leerContestacion(respuesta)).data;
}

/** Whether an earlier request has brought it to the service after all. */
async function llegoAntes<C extends Cola>(cola: C, captura: Capturas[C]): Promise<boolean> {
  if (!POR_COLA[cola].seDuplica || !captura.pudoLlegar) return false;
  const { estaEnElServicio } = await import('../dialogos');
  return estaEnElServicio(cola, captura, preguntar);
}

/** Whether marks are refused because their class has been given to somebody else. The refusal may also be about the session. */
async function esDeOtro(captura: Capturas[Cola], estado: number): Promise<boolean> {
  if (estado !== 403 || !('asistencias' in captura)) return false;
  const { yaNoEsSuya } = await import('../dialogos');
  return yaNoEsSuya(captura, preguntar);
}

/** Sends one capture. Fails when there is no answer, or none that can be read. */
export async function enviar<C extends Cola>(cola: C, captura: Capturas[C]): Promise<Resultado> {
  const { peticion, exigeExito, sigueSinLeer, rechaza } = ENVIOS[cola];
  if (await llegoAntes(cola, captura)) return 'aceptada';
  const lista = await conElResto(cola, captura);
  if ('resultado' in lista) return lista.resultado;
  const pedida = peticion(lista.entera);
  if (!pedida) return 'pendiente';
  if (!esDe(propietarioActual(), captura)) return 'pendiente'; // somebody else has signed in meanwhile
  const { direccion, ...envio } = pedida;
  const mandar = () => pedirAlServicio(direccion, envio);
  const respuesta = await ('asistencias' in captura ? seguirEnvio(captura, mandar) : mandar());
  const { ok, status } = respuesta;
  if (esDefinitiva(respuesta) || rechaza?.(captura, status)) return leerRechazo(respuesta);
  if (await esDeOtro(captura, status)) return leerRechazo(respuesta, true);
  if (!negativaDe(status)) return 'pendiente';
  try {
    const contestada = await leerContestacion(respuesta, ok && !exigeExito);
    const { success, data } = contestada;
    const mensaje = mensajeDelServidor(contestada);
    if (ok && (success === true || (!exigeExito && success !== false)))
      return tieneFilas(registroDe(data).marcas_vigentes) ? { superada: mensaje } : 'aceptada';
    return { aplazada: mensaje };
  } catch (error) {
    if (sigueSinLeer || !ok) return 'pendiente';
    throw error;
  }
}
