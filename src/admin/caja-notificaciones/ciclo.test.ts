import { expect, test, vi } from 'vitest';
import { deUnaEnUna } from './ciclo';

test('one run at a time, one more for all that came in meanwhile, and none is the last one for having failed', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const terminar: (() => void)[] = [];
  const vuelta = vi.fn(() => new Promise<void>((_, fallar) => terminar.push(() => fallar(new Error('sin red')))));
  const correr = deUnaEnUna(vuelta);
  const primera = correr();
  void correr();
  void correr();
  expect(vuelta).toHaveBeenCalledTimes(1);
  terminar[0]?.();
  await vi.waitFor(() => expect(vuelta).toHaveBeenCalledTimes(2));
  terminar[1]?.();
  await primera;
  expect(vuelta).toHaveBeenCalledTimes(2);
  void correr();
  expect(vuelta).toHaveBeenCalledTimes(3);
});
