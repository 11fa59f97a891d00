// Has only one page of this device do a thing at a time. Where browsers have no locks there is a single page: that of
// the phone app.

const ocupados = new Set<string>();

/** Does something once nobody else is doing it. */
export const porTurno = async <T>(nombre: string, hacer: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(nombre, hacer) : hacer();

/** Does something, unless somebody else is doing it. */
export async function siNadieLoHace<T>(nombre: string, hacer: () => Promise<T>): Promise<T | undefined> {
  if (navigator.locks)
    return navigator.locks.request(nombre, { ifAvailable: true }, async (libre) => (libre ? hacer() : undefined));
  if (ocupados.has(nombre)) return undefined;
  ocupados.add(nombre);
  return hacer().finally(() => ocupados.delete(nombre));
}
