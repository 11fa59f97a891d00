// Files that belong to captures in a queue, each under its capture's id: the queues themselves have no room for them.
import { type IDBPDatabase, openDB } from 'idb';
import { terminarAlSalir } from '../transacciones';

const ALMACEN = 'adjuntos';

let abierta: Promise<IDBPDatabase> | undefined;

function abrir(): Promise<IDBPDatabase> {
  const olvidar = () => {
    abierta = undefined;
  };
  abierta ??= openDB('tesmor-pendientes', 1, {
    upgrade: (base) => void base.createObjectStore(ALMACEN),
    terminated: olvidar,
  });
  abierta.then(terminarAlSalir, olvidar);
  return abierta;
}

/** Stores a capture's file. Fails when the device has no room. */
export async function guardarAdjunto(id: string, archivo: Blob): Promise<void> {
  await (await abrir()).put(ALMACEN, archivo, id);
}

/** Gives a capture's file; undefined where the device has lost it. */
export const leerAdjunto = async (id: string): Promise<Blob | undefined> => (await abrir()).get(ALMACEN, id);

export async function borrarAdjunto(id: string): Promise<void> {
  await (await abrir()).delete(ALMACEN, id);
}
