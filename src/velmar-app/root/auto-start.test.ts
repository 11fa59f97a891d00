import { expect, test } from 'vitest';
import type { TaskRecord } from '../engine/planning-records';
import { dueFixedTask } from './auto-start';

const fixed = {
  idTarea: 7,
  tipoTarea: 'FIJA',
  estado: 'PENDIENTE',
  fechaProgramada: '2026-10-13',
  horaInicio: '09:00',
  horaFin: '10:00',
} as TaskRecord;

const night: Partial<TaskRecord> = { horaInicio: '23:30', horaFin: '00:30' };

test.each<[string, Partial<TaskRecord>, string, boolean]>([
  ['before its hour', {}, '2026-10-13T08:59:59', false],
  ['from its hour on', {}, '2026-10-13T09:00:00', true],
  ['until it ends', {}, '2026-10-13T09:59:59', true],
  ['after its end', {}, '2026-10-13T10:00:00', false],
  ['before midnight', night, '2026-10-13T23:59:00', true],
  ['after midnight', night, '2026-10-14T00:10:00', false],
  ['when it is done', { estado: 'COMPLETADA' }, '2026-10-13T09:30:00', false],
  ['when it has no set time', { tipoTarea: 'FLEX' }, '2026-10-13T09:30:00', false],
  ['without an hour', { horaInicio: null }, '2026-10-13T09:30:00', false],
  ['on another day', { fechaProgramada: '2026-10-14' }, '2026-10-13T09:30:00', false],
])('a fixed task %s', (_, change, now, isDue) => {
  const task = { ...fixed, ...change };
  expect(dueFixedTask([task], new Date(now), [])).toBe(isDue ? task : undefined);
  expect(dueFixedTask([task], new Date(now), [7])).toBeUndefined();
});
