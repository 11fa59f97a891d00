import { expect, test } from 'vitest';
import { calcularDiasHabiles } from './dias-habiles';

const [LUNES, MIERCOLES, VIERNES] = ['2026-10-12', '2026-10-14', '2026-10-16'];

test.each([
  ['on its Wednesday', LUNES, VIERNES, MIERCOLES, [5, 3, 60]],
  ['after its end', LUNES, VIERNES, '2026-11-01', [5, 5, 100]],
  ['before its start', LUNES, VIERNES, '2026-10-11', [5, 0, 0]],
  ['with a weekend in it', '2026-10-15', '2026-10-20T00:00:00', '2026-10-18', [4, 2, 50]],
  ['without an end', LUNES, '', MIERCOLES, [0, 0, 0]],
  ['of a weekend alone', '2026-10-17', '2026-10-18', '2026-10-18', [0, 0, 0]],
])('%s', (_, inicio, fin, hoy, cuentas) => {
  expect(Object.values(calcularDiasHabiles(inicio, fin, hoy))).toEqual(cuentas);
});
