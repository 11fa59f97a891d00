import { expect, test } from 'vitest';
import {
  AL_EMPEZAR,
  type Cargo,
  configurar,
  descartarPrevia,
  type Estado,
  irA,
  loQueFalta,
  losGeneroOtro,
  type Pedido,
  previsualizar,
  type Revision,
  recibir,
} from './pasos';

const CARGO: Cargo = { idConcepto: '1', idCiclo: 'C1', ciclo: 'Ciclo 2026', periodo: undefined };
const pedidoPara = (grado: string): Pedido => ({
  lote: { idConcepto: '1', idCiclo: 'C1', grado },
  destinatarios: `Grado ${grado}`,
});
const revisionDe = (pedido: Pedido, totalElegibles = 40, totalDuplicados = 2) =>
  ({ pedido, totalElegibles, totalDuplicados }) as Revision;

const PEDIDO = pedidoPara('1');
const PREVISTO = recibir(previsualizar(configurar(AL_EMPEZAR, CARGO), PEDIDO), revisionDe(PEDIDO));

test.each<[string, (estado: Estado) => Estado, puede: boolean]>([
  ['the same again, for less', (estado) => configurar(irA(estado, 1), { ...CARGO, monto: 100 }), true],
  ['another day to pay', (estado) => configurar(estado, { ...CARGO, vence: '2026-11-01' }), false],
  ['another concept', (estado) => configurar(estado, { ...CARGO, idConcepto: '2' }), false],
  ['another cycle', (estado) => configurar(estado, { ...CARGO, idCiclo: 'C2' }), false],
  ['another period', (estado) => configurar(estado, { ...CARGO, periodo: 2 }), false],
  ['other students', descartarPrevia, false],
  [
    'an answer about others, come late',
    (estado) => recibir(previsualizar(estado, pedidoPara('2')), revisionDe(PEDIDO)),
    false,
  ],
  ['nobody left to charge', (estado) => recibir(estado, revisionDe(PEDIDO, 0)), false],
])('after the preview, %s: may people go on?', (_, despues, puede) => {
  expect(loQueFalta(PREVISTO)).toBe('');
  expect(loQueFalta(despues(PREVISTO)) === '').toBe(puede);
});

test('who has charged everybody already reads so, not that a preview is missing', () => {
  expect(loQueFalta(recibir(PREVISTO, revisionDe(PEDIDO, 0)))).toBe('Todos tienen ya este cargo');
  expect(loQueFalta(recibir(PREVISTO, revisionDe(PEDIDO, 0, 0)))).toContain('Debes previsualizar');
});

test.each<[string, Estado, elegibles: number, conCargo: number, deOtro: boolean]>([
  ['all of them have the charge', PREVISTO, 0, 42, true],
  [
    'all of them have it, perhaps by an attempt of this page',
    { ...PREVISTO, sinNoticia: PREVISTO.revision },
    0,
    42,
    false,
  ],
  ['all of them have left the school', PREVISTO, 0, 2, false],
  ['some of them have it', PREVISTO, 10, 32, false],
])('since the preview %s: has somebody else charged them?', (_, estado, elegibles, conCargo, deOtro) => {
  expect(losGeneroOtro(estado, revisionDe(PEDIDO, elegibles, conCargo))).toBe(deOtro);
});
