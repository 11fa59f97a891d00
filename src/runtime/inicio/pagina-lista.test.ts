import { afterEach, expect, test, vi } from 'vitest';
import { recogerLoEscrito } from './escrito-temprano';
import { paginaLista } from './pagina-lista';

afterEach(() => vi.useRealTimers());

test('a page whose screen has yet to start is not ready, though nothing on it says that it loads', async () => {
  vi.useFakeTimers();
  window._tesmorEscritos = new Set();
  const lista = vi.fn();
  void paginaLista().then(lista);
  await vi.advanceTimersByTimeAsync(2000);
  expect(lista).not.toHaveBeenCalled();
  recogerLoEscrito();
  await vi.advanceTimersByTimeAsync(500);
  expect(lista).toHaveBeenCalled();
});
