import { expect, test, vi } from 'vitest';
import { recogerLoEscrito } from './escrito-temprano';
import { paginaLista } from './pagina-lista';

test('a page whose screen has yet to start is not ready, though nothing on it says that it loads', async () => {
  vi.useFakeTimers();
  window._tesmorEscritos = new Set();
  const lista = vi.fn();
  void paginaLista().then(lista);
  await vi.advanceTimersByTimeAsync(2000);
  expect(lista).not.toHaveBeenCalled();
  recogerLoEscrito();
  await vi.advanceTimersByTimeAsync(1000);
  expect(lista).toHaveBeenCalled();
});

test('a page whose answer has just come is ready when all parts of it are drawn', async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<p class="tesmor-loading">Cargando...</p>';
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([{}] as unknown as DOMRectList);
  const tarjetasAlEstarLista = paginaLista().then(() => document.querySelectorAll('article').length);
  await vi.advanceTimersByTimeAsync(499);
  document.body.innerHTML = '<article></article>';
  for (const despues of [100, 700]) setTimeout(() => document.body.append(document.createElement('article')), despues);
  await vi.advanceTimersByTimeAsync(2000);
  expect(await tarjetasAlEstarLista).toBe(3);
});
