import { openDB } from 'idb';
import { expect, test } from 'vitest';
import { terminarAlSalir } from './transacciones';

test('a page that is left gives up the copies that it is writing, and keeps what waits to be sent', async () => {
  const base = await openDB('prueba', 1, {
    upgrade(nueva) {
      for (const almacen of ['copias', 'cola']) nueva.createObjectStore(almacen);
    },
  });
  terminarAlSalir(base, ['copias']);
  const escritas = ['copias', 'cola'].map((almacen) => base.put(almacen, 'dato', 1));
  dispatchEvent(new Event('pagehide'));
  const [copia, cola] = await Promise.allSettled(escritas);
  expect([copia?.status, cola?.status]).toEqual(['rejected', 'fulfilled']);
  expect(await base.get('cola', 1)).toBe('dato');
  expect(await base.get('copias', 1)).toBeUndefined();
});
