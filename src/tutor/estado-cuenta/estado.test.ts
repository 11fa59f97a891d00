import { expect, test } from 'vitest';
import type { Cargo } from '../../runtime/datos/estado-cuenta';
import { estaVencido, loQueCambio } from './estado';

test.each([
  ['2026-10-12', true],
  ['2026-10-13', false],
  ['', false],
])('a charge that is due on "%s" is late today: %s', (vence, vencido) => {
  expect(estaVencido({ vence }, '2026-10-13')).toBe(vencido);
});

const cargo = (id: string, concepto: string, saldo: number, estado = 'PENDIENTE') =>
  ({ id, concepto, saldo, estado }) as Cargo;
const EXAMEN = cargo('7', 'Examen', 500.1);
const SEGURO = cargo('8', 'Seguro', 95);

test.each<[string, Cargo[], string]>([
  ['as it was, and something else is new', [EXAMEN, SEGURO, cargo('9', 'Rifa', 20)], ''],
  ['paid at the window', [cargo('7', 'Examen', 0, 'PAGADO'), SEGURO], 'Examen ya está pagado.'],
  ['taken back by the office', [SEGURO], 'Examen ya no se debe.'],
  ['paid in part', [{ ...EXAMEN, saldo: 100.1 }, SEGURO], 'Lo que se debe cambió: ahora son $195.10.'],
])('a card that was to pay two charges, and one is by now %s', (_, cargos, motivo) => {
  const porPagar = cargos.filter(({ saldo }) => saldo > 0);
  expect(loQueCambio([EXAMEN, SEGURO], 595.1, { cargos, porPagar })).toBe(motivo);
});
