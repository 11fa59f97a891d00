// Loads the log: the server's entries, else the device's copy, with those that wait to be sent.
import { type Enlace, salidaDe } from '../../runtime/avisos/fallo';
import { guardarCopia, leerCopia } from '../../runtime/copias';
import { leerMomento } from '../../runtime/formato/fecha';
import type { Registro } from '../../runtime/registro';
import { traerConCopia } from '../comun/con-copia';
import { type Anotacion, leerAnotacion, leerPendiente, pedirAnotaciones } from '../comun/datos/bitacora';
import { copias } from '../comun/dispositivo';
import { leerPendientes } from './pendientes';

const COPIA = 'tesmor_cached_bitacora';

/** The log's entries, the newest first. */
export interface Bitacora {
  /** Missing if neither the server nor the device has them. */
  anotaciones?: Anotacion[];
  pendientes: Anotacion[];
  /** The entries come from the device, since the server gave none. */
  deCopia: boolean;
  /** The link to the sign-in, if the session has ended. */
  salida?: Enlace;
}

async function pedirYGuardar(): Promise<Registro[]> {
  const anotaciones = await pedirAnotaciones();
  guardarCopia(COPIA, anotaciones);
  await copias()?.guardarBitacoraLocal(anotaciones);
  return anotaciones;
}

const porFecha = (una: Anotacion, otra: Anotacion) =>
  leerMomento(otra.fecha).getTime() - leerMomento(una.fecha).getTime() || 0;

const recordar = async () => (await copias()?.obtenerBitacoraLocal()) ?? leerCopia<Registro[]>(COPIA)?.datos;

/** Loads the log. Fails if there is neither an answer nor a copy, nor an entry that waits. */
export async function traerBitacora(): Promise<Bitacora> {
  const traidas = await traerConCopia(pedirYGuardar, recordar).catch((error: Error) => error);
  const pendientes = (await leerPendientes()).map(leerPendiente).reverse();
  if (!(traidas instanceof Error)) {
    const anotaciones = traidas.datos.map(leerAnotacion).sort(porFecha);
    return { anotaciones, pendientes, deCopia: traidas.motivo !== undefined, salida: traidas.salida };
  }
  if (!pendientes.length) throw traidas;
  return { pendientes, deCopia: true, salida: salidaDe(traidas) };
}
