import { expect, test } from 'vitest';
import { estaEnProceso, estaVencido } from './estado';

const AHORA = Date.parse('2026-10-13T10:20:00');
const DIA = 24 * 3_600_000;

test.each([
  ['not booked yet', '7', AHORA - 1000, true],
  ['another charge', '8', AHORA - 1000, false],
  ['paid days ago, and still owed: the bank has given it back', '7', AHORA - DIA, false],
])('a charge that this tab has paid waits for the school: %s', (_, id, cuando, espera) => {
  expect(estaEnProceso({ id }, [{ id: '7', cuando }], AHORA)).toBe(espera);
});

test.each([
  ['2026-10-12', true],
  ['2026-10-13', false],
  ['', false],
])('a charge that is due on "%s" is late today: %s', (vence, vencido) => {
  expect(estaVencido({ vence }, '2026-10-13')).toBe(vencido);
});
