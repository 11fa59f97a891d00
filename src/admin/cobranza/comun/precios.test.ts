import { expect, test } from 'vitest';
import { proximoDia } from './precios';

test.each([
  [15, '2026-10-13', '2026-10-15'],
  [13, '2026-10-13', '2026-10-13'],
  [5, '2026-10-13', '2026-11-05'],
  [5, '2026-12-13', '2027-01-05'],
  [31, '2026-11-02', '2026-11-30'],
  [31, '2027-01-31', '2027-01-31'],
  [30, '2027-02-01', '2027-02-28'],
])('the next day %i from %s on is %s', (dia, desde, proximo) => {
  expect(proximoDia(dia, desde)).toBe(proximo);
});
