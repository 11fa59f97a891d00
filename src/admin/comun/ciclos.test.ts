import { expect, test } from 'vitest';
import { faltaElSiguiente, loQueFaltaDe } from './ciclos';
import type { Ciclo } from './datos/ciclos';

const ciclo = (inicio: string, fin: string, activo = true) => ({ inicio, fin, activo, cerrado: false }) as Ciclo;
const PASADO = ciclo('2019-08-19', '2020-07-10');

test.each<[string, Ciclo[], boolean]>([
  ['last year’s, still active', [PASADO], true],
  ['last year’s, which the office has switched off', [{ ...PASADO, activo: false }], true],
  ['the next one, not active yet', [PASADO, ciclo('2098-08-18', '2099-07-10', false)], true],
  ['the next one', [PASADO, ciclo('2098-08-18', '2099-07-10')], false],
  ['one without dates', [PASADO, ciclo('', '')], false],
  ['none, as a new one', [], false],
])('a school that has %s: the next year is missing: %j %s', (_, ciclos, falta) => {
  expect(faltaElSiguiente(ciclos)).toBe(falta);
});

test.each<[string, Ciclo[], ReturnType<typeof loQueFaltaDe>]>([
  ['none', [], 'ciclos'],
  ['last year’s', [PASADO], 'cicloSiguiente'],
  ['the next one', [PASADO, ciclo('2098-08-18', '2099-07-10')], 'cicloPorEmpezar'],
  ['one that is on and that nobody has activated', [ciclo('2019-08-19', '2099-07-10', false)], undefined],
])('who finds no classes today in a school that has %s reads why', (_, ciclos, falta) => {
  expect(loQueFaltaDe(ciclos)).toBe(falta);
});
