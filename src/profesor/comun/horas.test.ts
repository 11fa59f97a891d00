import { expect, test } from 'vitest';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { formatearHoraCorta, minutosDelDia } from '../../runtime/formato/hora';
import { inicioDeSemana } from './horas';

test.each([
  ['7:05', '07:05'],
  ['07:05:30', '07:05'],
  ['1970-01-01T07:05:00.000Z', '07:05'],
  ['1900-01-01 07:05:00', '07:05'],
  ['2026-10-13T13:05:00Z', '07:05'],
  ['de 7:05 a 7:55', '07:05'],
  [new Date('1970-01-01T07:05:00Z'), '07:05'],
  ['pronto', '--:--'],
  [null, '--:--'],
])('%s is the time %s', (valor, hora) => {
  expect(formatearHoraCorta(valor)).toBe(hora);
});

test('a missing time is the beginning of the day', () => {
  expect(['10:20', '--:--', undefined].map(minutosDelDia)).toEqual([620, 0, 0]);
});

test.each(['2026-10-12', '2026-10-14T23:00:00Z', '2026-10-18'])('the week of %s begins on its Monday', (dia) => {
  expect(formatearFechaInput(inicioDeSemana(dia))).toBe('2026-10-12');
});
