import { beforeEach, expect, test, vi } from 'vitest';
import { comoMuchoCada } from './como-mucho-cada';

beforeEach(() => void vi.useFakeTimers());

test.each([
  ['every 200 ms', 200],
  ['every 500 ms', 500],
  ['every 2 s', 2000],
])('what comes %s is followed once every five seconds, to the last', async (_, cada) => {
  const hacer = vi.fn();
  const seguir = comoMuchoCada(hacer);
  for (let ms = 0; ms < 20_000; ms += cada) {
    seguir();
    await vi.advanceTimersByTimeAsync(cada);
  }
  expect(hacer).toHaveBeenCalledTimes(4);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(hacer).toHaveBeenCalledTimes(5);
});

test('one run at a time, at once after a quiet time, and none is the last one for having failed', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const fallar: ((error: Error) => void)[] = [];
  const hacer = vi.fn(() => new Promise((_, falla) => fallar.push(falla)));
  const seguir = comoMuchoCada(hacer);
  seguir();
  seguir();
  await vi.advanceTimersByTimeAsync(300);
  expect(hacer).toHaveBeenCalledTimes(1);
  seguir();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(hacer).toHaveBeenCalledTimes(1);
  fallar[0]?.(new Error('sin red'));
  await vi.advanceTimersByTimeAsync(5000);
  expect(hacer).toHaveBeenCalledTimes(2);
  fallar[1]?.(new Error('sin red'));
  await vi.advanceTimersByTimeAsync(60_000);
  seguir();
  await vi.advanceTimersByTimeAsync(300);
  expect(hacer).toHaveBeenCalledTimes(3);
});
