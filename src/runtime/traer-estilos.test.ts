import { expect, test, vi } from 'vitest';
import { traerEstilos } from './traer-estilos';

test('a style sheet that never comes keeps nobody waiting for ever', async () => {
  vi.useFakeTimers();
  vi.spyOn(document.head, 'append').mockReturnValue();
  const vestida = vi.fn();
  void traerEstilos('/css/cajon.css').then(vestida);
  await vi.advanceTimersByTimeAsync(100);
  expect(vestida).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(5000);
  expect(vestida).toHaveBeenCalled();
});
