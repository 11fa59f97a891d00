import { expect, test, vi } from 'vitest';
import { traerKit } from './traer-kit';

test('a page whose version the server has dropped gets the newest part; without any it may try again', async () => {
  const servidos = new Set<string>();
  const pedidos: string[] = [];
  vi.spyOn(document.head, 'append').mockImplementation((guion) => {
    const { src, onload, onerror } = guion as HTMLScriptElement;
    const ruta = new URL(src, location.origin).pathname;
    pedidos.push(ruta);
    if (servidos.has(ruta)) window.kits = { importar: 'módulo' };
    queueMicrotask(() => (servidos.has(ruta) ? onload : onerror)?.call(guion as never, new Event('x') as never));
  });
  const traer = () => traerKit('/v/0eefdb58cb/js/importar.js', 'importar');
  await expect(traer()).rejects.toThrow('not loaded');
  servidos.add('/js/importar.js');
  expect(await traer()).toBe('módulo');
  expect(pedidos).toEqual(Array(2).fill(['/v/0eefdb58cb/js/importar.js', '/js/importar.js']).flat());
});
