import { expect, test } from 'vitest';
import { AL_ABRIR, cargar, colorDe, responder } from './dialogo';

/** Loads and answers scenarios: "1C 2B" is C in the first, then B in the second. */
function platicar(respuestas: string): number[] {
  let dialogo = AL_ABRIR;
  return respuestas.split(' ').map((respuesta) => {
    dialogo = responder(cargar(dialogo, Number(respuesta[0]) - 1), 'ABC'.indexOf(respuesta[1] ?? ''));
    return dialogo.empatia;
  });
}

test.each([
  ['1C 2B 3C', [85, 100, 100]],
  ['1A 2A 3A', [25, 10, 10]],
  ['1A 2A 3C', [25, 10, 45]],
  ['1C 2B 3A', [85, 100, 80]],
  ['1A 2B 3B', [25, 65, 40]],
  ['1B 1C', [35, 70]],
  ['2B 2B', [90, 100]],
])('replies %s move the meter to %j', (respuestas, medidor) => {
  expect(platicar(respuestas)).toEqual(medidor);
});

test('a scenario takes one reply, and there are three', () => {
  const respondido = responder(AL_ABRIR, 0);
  expect(responder(respondido, 2)).toBe(respondido);
  expect(responder(AL_ABRIR, 3)).toBe(AL_ABRIR);
  expect(cargar(respondido, 3)).toBe(respondido);
});

test.each([
  [39, 'bad'],
  [40, 'warn'],
  [69, 'warn'],
  [70, 'ok'],
])('%i per cent of empathy looks %s', (empatia, tono) => {
  expect(colorDe(empatia)).toBe(`text-${tono}-ink`);
});
