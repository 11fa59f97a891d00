import { expect, test } from 'vitest';
import {
  buildHourGrid,
  defaultEndTime,
  formatDurationLabel,
  parseClockMinutes,
  proposedStart,
  type ScheduledTask,
  shiftIsoDate,
  taskHourSpan,
  taskTimeRange,
  weekStartMonday,
} from './agenda-time';
import { todayIsoDate } from './clock';
import type { TaskRecord } from './planning-records';

test.each([
  [' 07:30 ', 450],
  ['9:05', 545],
  ['24:00', null],
  ['07:60', null],
  ['7:5', null],
  ['07:30:00', null],
  [730, null],
])('%s is minute %s of the day', (text, minutes) => {
  expect(parseClockMinutes(text)).toBe(minutes);
});

test.each([
  ['09:00', 0, '09:05'],
  ['23:30', 60, '00:30'],
  ['pronto', 60, '10:00'],
])('what starts at %s and takes %s minutes ends at %s', (start, minutes, end) => {
  expect(defaultEndTime(start, minutes)).toBe(end);
});

test.each([
  [0, '1 min'],
  [59.6, '1 h'],
  [90, '1 h 30 min'],
  [125, '2 h 5 min'],
  ['pronto', '1 min'],
])('%s minutes are written "%s"', (minutes, label) => {
  expect(formatDurationLabel(minutes)).toBe(label);
});

const at = (horaInicio: string | null, horaFin: string | null, minutosEstimados?: number): ScheduledTask => ({
  horaInicio,
  horaFin,
  minutosEstimados,
});

test.each([
  [{}, 30, 'Horario libre · 30 min', []],
  [at(null, null, 2), 5, 'Horario libre · 5 min', []],
  [{ minutosEstimados: '45' as unknown as number }, 45, 'Horario libre · 45 min', []],
  [at('09:00', null, 90), 90, '09:00 a 10:30 · 1 h 30 min', [9, 10]],
  [at('09:00', '10:00', 30), 60, '09:00 a 10:00 · 1 h', [9]],
  [at('10:00', '11:00', 90), 90, '10:00 a 11:30 · 1 h 30 min', [10, 11]],
  [at('10:00', '11:00', 45), 60, '10:00 a 11:00 · 1 h', [10]],
  [at('10:00', '10:01', 30), 1, '10:00 a 10:01 · 1 min', [10]],
  [at('23:00', '01:00', 30), 120, '23:00 a 01:00 (+1d) · 2 h', [23]],
  [at('23:30', null, 60), 60, '23:30 a 00:30 (+1d) · 1 h', [23]],
  [at('22:00', '22:00', 30), 1440, '22:00 a 22:00 (+1d) · 24 h', [22, 23]],
])('%o takes %s minutes: "%s"', (task, minutes, label, hours) => {
  expect(taskTimeRange(task)).toMatchObject({
    duracionMinutos: minutes,
    etiquetaCompleta: label,
    esMasDeUnaHora: minutes > 60,
    cruzaMedianoche: label.includes('+1d'),
  });
  expect(taskHourSpan(task)).toEqual(hours);
});

const task = (titulo: string, tipoTarea: TaskRecord['tipoTarea'], schedule: ScheduledTask) =>
  ({ titulo, tipoTarea, ...schedule }) as TaskRecord;

test("a day's schedule shows each task in every hour that it touches", () => {
  const tasks = [
    task('largo', 'FIJA', at('08:00', '11:00')),
    task('sin hora', 'FIJA', at(null, null, 30)),
    task('temprano', 'FLEX', at('05:00', null, 30)),
    task('libre', 'FLEX', at(null, null, 30)),
    task('ilegible', 'FLEX', at('pronto', null, 30)),
  ];
  const rows = buildHourGrid(tasks, [6, 8]).map(({ horaSlot, inicios, continuaciones }) => [
    horaSlot,
    inicios.map(({ titulo }) => titulo),
    continuaciones.map(({ etiquetaContinuacion }) => etiquetaContinuacion),
  ]);
  expect(rows).toEqual([
    ['05:00', ['temprano'], []],
    ['06:00', [], []],
    ['08:00', ['largo'], []],
    ['09:00', ['sin hora'], ['En curso (08:00 a 11:00) · tramo 2/3']],
    ['10:00', [], ['Continúa (08:00 a 11:00) · cierra a las 11:00']],
  ]);
});

test('days are counted through months, leap years and weeks', () => {
  expect(shiftIsoDate('2024-02-28', 1)).toBe('2024-02-29');
  expect(shiftIsoDate('2025-01-01', -1)).toBe('2024-12-31');
  expect(shiftIsoDate('pronto', 0)).toBe(todayIsoDate());
  expect(weekStartMonday('2024-06-09')).toBe('2024-06-03');
  expect(weekStartMonday('2024-06-03')).toBe('2024-06-03');
});

test.each([
  ['2026-10-13', '07:10', '09:00'],
  ['2026-10-13', '15:10', '15:30'],
  ['2026-10-13', '23:50', '23:55'],
  ['2026-10-14', '15:10', '09:00'],
])('a task of %s is proposed at %s on the 13th for %s', (date, time, start) => {
  expect(proposedStart(date, new Date(`2026-10-13T${time}`))).toBe(start);
});
