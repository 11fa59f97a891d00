import { expect, test } from 'vitest';
import { periodoAnterior, periodoDeHoy } from './periodo-de-hoy';

const periodo = (id: string, inicio: string, estado: string, idCiclo = '26-27') => ({ id, idCiclo, inicio, estado });
const PRIMERO = periodo('1', '2026-08-24', 'EN_CAPTURA');
const SEGUNDO = periodo('2', '2026-11-23T00:00:00', 'ACTIVO');
const SIN_CERRAR = periodo('de antes', '2026-04-13', 'ACTIVO', '25-26');

test.each([
  ['on its first day the new one counts', '2026-11-23', [SEGUNDO, PRIMERO], '2'],
  ['until then the last one does, though the next is switched on', '2026-11-20', [PRIMERO, SEGUNDO], '1'],
  ['closed or not', '2026-11-20', [{ ...PRIMERO, estado: 'CERRADO' }], '1'],
  ['whatever last year has left open', '2026-11-20', [SIN_CERRAR, PRIMERO], '1'],
  [
    'one that was put off has not begun',
    '2026-11-24',
    [SIN_CERRAR, { ...PRIMERO, estado: 'ACTIVO' }, { ...SEGUNDO, estado: 'PLANIFICADO' }],
    '1',
  ],
  ['before the first one it is what the school has switched on', '2026-08-01', [PRIMERO, SEGUNDO], '2'],
  ['a school without periods has none', '2026-11-20', [], undefined],
])('%s', (_, hoy, periodos, id) => {
  expect(periodoDeHoy(periodos, hoy)?.id).toBe(id);
});

test('the one before is the last that began earlier', () => {
  expect(periodoAnterior([SIN_CERRAR, SEGUNDO, PRIMERO], SEGUNDO)).toBe(PRIMERO);
  expect(periodoAnterior([PRIMERO, SEGUNDO], PRIMERO)).toBeUndefined();
});
