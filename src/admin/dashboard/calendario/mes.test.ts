import { expect, test } from 'vitest';
import type { Evento } from '../../../runtime/datos/calendario';
import { proximosEventos, semanasDelMes } from './mes';

const evento = (Titulo: string, Fecha_Inicio: string, Fecha_Fin?: string, Afecta_Asistencia = false): Evento => ({
  Titulo,
  Fecha_Inicio,
  Fecha_Fin,
  Afecta_Asistencia,
});

const marcados = (hoy: Date, ...eventos: Evento[]) =>
  semanasDelMes(hoy, eventos)
    .flat()
    .flatMap((dia) => (dia?.eventos.length ? dia.numero : []));

test.each([
  ['begins on a Sunday', new Date(2026, 10, 5), 0, 30],
  ['begins on a Saturday', new Date(2026, 7, 5), 6, 31],
  ['is a leap February', new Date(2028, 1, 5), 2, 29],
])('a month that %s', (_, hoy, vacias, dias) => {
  const casillas = semanasDelMes(hoy, []).flat();
  expect(casillas.findIndex(Boolean)).toBe(vacias);
  expect(casillas.length - vacias).toBe(dias);
});

test('an event marks its days of this month alone, and none where it ends before it begins', () => {
  const hoy = new Date(2026, 9, 13);
  expect(marcados(hoy, evento('Receso', '2026-09-28', '2026-10-03'))).toEqual([1, 2, 3]);
  expect(marcados(hoy, evento('Exámenes', '2026-10-30', '2026-11-06'))).toEqual([30, 31]);
  expect(marcados(hoy, evento('Al revés', '2026-10-09', '2026-10-02'))).toEqual([]);
  expect(marcados(hoy, evento('Un día', '2026-10-09T00:00:00'))).toEqual([9]);
});

test('on a day without school the other events say nothing, nor does what leaves one shift at home', () => {
  const consejo = evento('Consejo', '2026-10-13', undefined, true);
  const eventos = [evento('Feria', '2026-10-13'), { ...consejo, Titulo: 'Fumigación', Id_Turno: 'VES' }, consejo];
  const dia = semanasDelMes(new Date(2026, 9, 13), eventos)
    .flat()
    .find((uno) => uno?.esHoy);
  expect(dia).toMatchObject({ esInhabil: true, eventos: [{ Titulo: 'Consejo' }] });
});

test('the next three events have yet to begin', () => {
  const dias = ['13', '14', '20', '21', '22'].map((dia) => evento(dia, `2026-10-${dia}`));
  expect(proximosEventos(new Date(2026, 9, 13, 9), dias).map(({ Titulo }) => Titulo)).toEqual(['14', '20', '21']);
});
