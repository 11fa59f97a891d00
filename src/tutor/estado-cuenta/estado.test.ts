import { expect, test } from 'vitest';
import { estaEnProceso, estaVencido } from './estado';

const AHORA = Date.parse('2026-10-13T10:20:00');
const DIA = 24 * 3_600_000;

test.each([
  ['not booked yet', { id: '7', saldo: 960 }, AHORA - 1000, true],
  ['booked: half of it is left', { id: '7', saldo: 480 }, AHORA - 1000, false],
  ['another charge of the same amount', { id: '8', saldo: 960 }, AHORA - 1000, false],
  ['paid days ago, and still owed: the bank has given it back', { id: '7', saldo: 960 }, AHORA - DIA, false],
])('a charge that this tab has paid waits for the school: %s', (_, cargo, cuando, espera) => {
  expect(estaEnProceso(cargo, [{ id: '7', saldo: 960, cuando }], AHORA)).toBe(espera);
});

test.each([
  ['2026-10-12', true],
  ['2026-10-13', false],
  ['', false],
])('a charge that is due on "%s" is late today: %s', (vence, vencido) => {
  expect(estaVencido({ vence }, '2026-10-13')).toBe(vencido);
});
