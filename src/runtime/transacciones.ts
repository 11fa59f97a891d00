import { type IDBPDatabase, unwrap, wrap } from 'idb';

/**
 * Ends a database's transactions when their page is left. Safari keeps the page for who goes back, with all that it has
 * begun: the next pages would wait for it without end. It also keeps what is still to be written: so copies of what the
 * server has, in the stores `copias`, are given up.
 */
export function terminarAlSalir<Esquema>(base: IDBPDatabase<Esquema>, copias: readonly string[] = []): void {
  const abiertas = new Set<IDBTransaction>();
  const nativa = unwrap(base);
  nativa.transaction = (...opciones) => {
    const tx = IDBDatabase.prototype.transaction.apply(nativa, opciones);
    abiertas.add(tx);
    const olvidar = () => abiertas.delete(tx);
    wrap(tx).done.then(olvidar, olvidar); // who waits for a failed one hears of it from what was asked
    return tx;
  };
  addEventListener('pagehide', () => {
    for (const tx of abiertas)
      try {
        if (tx.mode === 'readonly' || [...tx.objectStoreNames].every((uno) => copias.includes(uno))) tx.abort();
        else tx.commit(); // what was to be written is
      } catch {
        // it is ending
      }
  });
}
