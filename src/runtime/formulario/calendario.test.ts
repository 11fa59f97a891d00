import { expect, test, vi } from 'vitest';
import { formatearFechaInput } from '../formato/fecha';
import { leerDiaEscrito } from './calendario';

test.each([
  ['2026-10-13', '2026-10-13'],
  [' 1/3/2026 ', '2026-03-01'],
  ['29.02.2028', '2028-02-29'],
  ['29/02/2026', undefined],
  ['13/13/2026', undefined],
  ['12/10-2026', undefined],
  ['12/10/26', '2026-10-12'],
  ['9/10', '2026-10-09'],
  ['31/10', '2026-10-31'],
  ['20/12', '2025-12-20'],
  ['12/10/', undefined],
  ['12/10/126', undefined],
])('"%s" is the day %s', (escrito, dia) => {
  vi.setSystemTime('2026-10-13T12:00:00');
  const leido = leerDiaEscrito(escrito);
  expect(leido && formatearFechaInput(leido)).toBe(dia);
});
