import { expect, test } from 'vitest';
import { formatearFechaInput } from '../formato/fecha';
import { leerDiaEscrito } from './calendario';

test.each([
  ['2026-10-13', '2026-10-13'],
  [' 1/3/2026 ', '2026-03-01'],
  ['29.02.2028', '2028-02-29'],
  ['29/02/2026', undefined],
  ['13/13/2026', undefined],
  ['12/10-2026', undefined],
  ['12/10/26', undefined],
  ['12/10', undefined],
])('"%s" is the day %s', (escrito, dia) => {
  const leido = leerDiaEscrito(escrito);
  expect(leido && formatearFechaInput(leido)).toBe(dia);
});
