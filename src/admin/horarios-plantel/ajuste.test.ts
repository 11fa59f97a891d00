import { expect, test } from 'vitest';
import { anticipar, esPosible, leerEstado, mover, movimientoDe } from '../comun/horarios/ajuste/calculo';
import { AJUSTE } from './ajuste';

const HORAS = ['Hora_Entrada', 'Hora_Salida'] as const;
const estado = leerEstado({ Hora_Entrada_Actual: '07:00:00', Hora_Salida_Actual: '14:00:00' }, '1', HORAS);

test('a record without times of its own is as it is in force', () => {
  expect(movimientoDe(estado)).toEqual({ inicio: 0, fin: 0 });
});

test('new times count from the own ones, so that an adjustment replaces the one before', () => {
  const ajustado = leerEstado(
    {
      Hora_Entrada_Original: '1900-01-01T07:00:00',
      Hora_Salida_Original: '',
      Hora_Entrada_Actual: '07:07:00',
      Hora_Salida_Actual: '14:00:00',
    },
    '1',
    HORAS,
  );
  const movimiento = movimientoDe(ajustado);
  expect(movimiento).toEqual({ inicio: 7, fin: 0 });
  expect(mover(ajustado, { ...movimiento, fin: 30 })).toEqual({ inicio: 427, fin: 870 });
});

test.each([
  [0, 0, '07:00 a 14:00', 'Sin cambios (horario original)', true],
  [10, 0, '07:10 a 14:00', 'Cambios: Entrada atrasada 10 min', true],
  [-360, 15, '01:00 a 14:15', 'Cambios: Entrada adelantada 360 min, Salida atrasada 15 min', true],
  [300, -300, 'Horario inválido', 'La entrada debe ser antes que la salida', false],
  [0, 600, '07:00 a 23:59', 'Cambios: Salida atrasada 600 min', false],
])('entry %i and exit %i minutes: %s', (inicio, fin, horas, cambios, posible) => {
  expect(anticipar(estado, { inicio, fin }, AJUSTE)).toMatchObject({ horas, cambios });
  expect(esPosible(mover(estado, { inicio, fin }))).toBe(posible);
});
