import { expect, test, vi } from 'vitest';
import { compartida } from './listas-compartidas';

test('an answer serves two cards, soon after each other; a failure serves none', async () => {
  vi.useFakeTimers();
  const pedir = vi.fn(async (dias: number) => dias);
  const pedirJuntos = compartida(pedir);
  const preguntas = async (...dias: number[]) => {
    pedir.mockClear();
    expect(await Promise.all(dias.map((uno) => pedirJuntos(uno)))).toEqual(dias);
    return pedir.mock.calls.flat();
  };
  expect(await preguntas(30, 7, 30)).toEqual([30, 7]);
  expect(await preguntas(30)).toEqual([30]);
  vi.runAllTimers();
  expect(await preguntas(30)).toEqual([30]);
  vi.runAllTimers();
  pedir.mockRejectedValueOnce(new Error('Sin red'));
  await expect(pedirJuntos(30)).rejects.toThrow('Sin red');
  expect(await preguntas(30)).toEqual([30]);
});
