import { expect, test } from 'vitest';
import { buildHourGrid } from '../../engine/agenda-time';
import type { TaskRecord } from '../../engine/planning-records';
import { dropTimeOf, freeGapsOf } from './free-gaps';

const task = (horaInicio: string, horaFin: string) => ({ tipoTarea: 'FIJA', horaInicio, horaFin }) as TaskRecord;

test.each([
  ['one task', [task('10:15', '10:45')], ['10:00 10:15', '10:45 11:00'], '10:00'],
  ['a few minutes left', [task('10:00', '10:55')], [], '10:00'],
  ['tasks that overlap', [task('10:20', '10:40'), task('10:00', '10:30')], ['10:40 11:00'], '10:40'],
  ['a task that goes on', [task('09:30', '11:00')], [], '10:00'],
  ['nothing', [], [], '10:00'],
])('an hour with %s', (_, tasks, gaps, dropTime) => {
  const slot = buildHourGrid(tasks, [10]).find(({ horaEntera }) => horaEntera === 10);
  if (!slot) throw new Error('no row');
  expect(freeGapsOf(slot).map(({ inicioHHMM, finHHMM }) => `${inicioHHMM} ${finHHMM}`)).toEqual(gaps);
  expect(dropTimeOf(slot)).toBe(dropTime);
});
