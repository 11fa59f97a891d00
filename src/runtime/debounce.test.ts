import { expect, test, vi } from 'vitest';
import { debounce } from './debounce';

test('a search runs once, when the typing has stopped, for the last text', () => {
  vi.useFakeTimers();
  const buscar = vi.fn();
  const alEscribir = debounce(buscar);
  for (const texto of ['r', 'ru', 'rui']) {
    alEscribir(texto);
    vi.advanceTimersByTime(100);
  }
  vi.advanceTimersByTime(199);
  expect(buscar).not.toHaveBeenCalled();
  vi.advanceTimersByTime(1);
  expect(buscar.mock.calls).toEqual([['rui']]);
});
