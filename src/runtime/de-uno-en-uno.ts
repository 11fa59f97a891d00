// A mutex among all pages of this device, by the browser's Web Locks. The phone app may have none, but has a single
// page: there a queue of promises does.

/** The end of each queue of promises. It never fails. */
const filas = new Map<string, Promise<void>>();

function enFila<T>(nombre: string, hacer: () => Promise<T>): Promise<T> {
  const hecho = (filas.get(nombre) ?? Promise.resolve()).then(hacer);
  const terminar = () => {
    if (filas.get(nombre) === ultimo) filas.delete(nombre);
  };
  const ultimo = hecho.then(terminar, terminar);
  filas.set(nombre, ultimo);
  return hecho;
}

/** Takes the lock, waiting for it, and lets go of it when the work has ended. */
export const deUnoEnUno = async <T>(nombre: string, hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(nombre, hacer) : enFila(nombre, hacer);

/** Does something only if the lock is free. */
export async function siNadieLoHace<T>(nombre: string, hacer: () => Promise<T>): Promise<T | undefined> {
  if (navigator.locks)
    return navigator.locks.request(nombre, { ifAvailable: true }, async (libre) => (libre ? hacer() : undefined));
  return filas.has(nombre) ? undefined : enFila(nombre, hacer);
}
