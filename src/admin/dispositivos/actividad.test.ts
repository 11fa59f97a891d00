import { beforeEach, expect, test, vi } from 'vitest';
import type { DispositivoPush } from '../comun/datos/dispositivos';
import { escribirActividad, estaEnUso, seUsoEstaSemana, sobra } from './actividad';

beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00') }));

const [MIN, HORA, DIA] = [1, 60, 24 * 60];
const usado = (minutos: number, estado = 'activo') =>
  ({ ultimaActividad: new Date(Date.now() - minutos * 60_000).toISOString(), estado }) as DispositivoPush;

test.each([
  [-5 * MIN, 'Ahora', true],
  [59 * MIN, 'Hace 59 min', true],
  [60 * MIN, 'Hace 1h', false],
  [23.9 * HORA, 'Hace 23h', false],
  [24 * HORA, 'Hace 1 día', false],
  [30 * DIA, '13 sep 2026, 10:20', false],
])('%d minutes ago reads %s', (minutos, dice, enUso) => {
  expect(escribirActividad(usado(minutos))).toBe(dice);
  expect(estaEnUso(usado(minutos))).toBe(enUso);
});

test.each([
  ['activo', 30.9 * DIA, false, false],
  ['activo', 31 * DIA, false, true],
  ['inactivo', 6.9 * DIA, true, false],
  ['activo', 7 * DIA, false, false],
  ['bloqueado', MIN, false, true],
])('%s, %d minutes ago: used this week %s, cleared out %s', (estado, minutos, estaSemana, seVa) => {
  expect(seUsoEstaSemana(usado(minutos, estado))).toBe(estaSemana);
  expect(sobra(usado(minutos, estado))).toBe(seVa);
});

test('a device of which nobody knows when it was used is not cleared out', () => {
  const sinFecha = { ...usado(0), ultimaActividad: '' };
  expect(escribirActividad(sinFecha)).toBe('—');
  expect(sobra(sinFecha)).toBe(false);
});
