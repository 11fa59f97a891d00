// Has only one page of this device do a thing at a time. Where browsers have no locks there is a single page: that of
// the phone app.

/** The last thing in each row of the page's own. It never fails, and ends after all before it. */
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

/** Does something once nobody else is doing it. */
export const porTurno = async <T>(nombre: string, hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(nombre, hacer) : enFila(nombre, hacer);

/** Does something, unless somebody else is doing it. */
export async function siNadieLoHace<T>(nombre: string, hacer: () => Promise<T>): Promise<T | undefined> {
  if (navigator.locks)
    return navigator.locks.request(nombre, { ifAvailable: true }, async (libre) => (libre ? hacer() : undefined));
  return filas.has(nombre) ? undefined : enFila(nombre, hacer);
}
