import { expect, test } from 'vitest';
import type { FocusSessionRecord, TaskRecord } from '../engine/planning-records';
import { filterTasks, type TaskQuery } from '../engine/task-query';
import { mergeServerTasks } from './merge-tasks';
import { enqueue, type OutboxChange } from './outbox';
import { emptyRecords } from './records';

const task = (idTarea: number, fechaProgramada: string, more: Partial<TaskRecord> = {}) =>
  ({ idTarea, fechaProgramada, tipoTarea: 'FLEX', horaInicio: null, idProyecto: null, ...more }) as TaskRecord;

function merge(here: TaskRecord[], waiting: OutboxChange[], fromServer: TaskRecord[], query?: TaskQuery): TaskRecord[] {
  const records = { ...emptyRecords(), cachedTasks: here };
  for (const change of waiting) enqueue(records, change);
  return mergeServerTasks(records, fromServer, query);
}
const idsOf = (tasks: TaskRecord[]) => tasks.map(({ idTarea }) => idTarea);

const here = [task(1, '2026-10-13'), task(2, '2026-10-14'), task(3, '2026-11-01', { idProyecto: 7 })];

test.each<[TaskQuery, number[]]>([
  [{ fecha: '2026-10-13' }, [2, 3]],
  [{ fechaInicio: '2026-10-14', fechaFin: '2026-11-01' }, [1]],
  [{ anio: 2026, mes: 10 }, [3]],
  [{ anio: 2026 }, []],
  [{ idProyecto: 7 }, [1, 2]],
  [{}, []],
])('an empty answer to %o says nothing of other tasks', (query, left) => {
  expect(idsOf(merge(here, [], [], query))).toEqual(left);
  expect(idsOf(filterTasks(here, query))).toEqual([1, 2, 3].filter((id) => !left.includes(id)));
});

test('what waits to be sent shows over the answer', () => {
  const waiting: OutboxChange[] = [
    { type: 'CREATE_TAREA', tempId: -5, payload: {}, description: '' },
    { type: 'UPDATE_TAREA', targetId: 1, payload: { titulo: 'Nuevo' }, description: '' },
    { type: 'UPDATE_TAREA', targetId: 4, payload: { fechaProgramada: '2026-10-13' }, description: '' },
    { type: 'DELETE_TAREA', targetId: 2, description: '' },
  ];
  const known = [...here, task(4, '2026-10-13'), task(-5, '2026-10-12'), task(-6, '2026-10-12')];
  const answer = [task(1, '2026-10-13', { titulo: 'Viejo' }), task(2, '2026-10-13')];
  const merged = merge(known, waiting, answer, { fecha: '2026-10-13' });
  expect(idsOf(merged)).toEqual([-5, 4, 1, 3]);
  expect(merged[2]?.titulo).toBe('Nuevo');
});

test('a task that the clock has finished stays so until the server has heard of it', () => {
  const done = { estado: 'COMPLETADA', minutosRealesAcumulados: 25 } as const;
  const records = {
    ...emptyRecords(),
    cachedTasks: [task(1, '2026-10-13', done), task(2, '2026-10-13', done)],
    cachedSessions: [1, 2].map((idTarea) => ({ idSesion: idTarea * 10, idTarea }) as FocusSessionRecord),
  };
  enqueue(records, { type: 'FINISH_SESION', targetId: 10, payload: { completarTarea: true }, description: '' });
  const answer = [1, 2].map((id) => task(id, '2026-10-13', { titulo: 'Leer', estado: 'PENDIENTE' }));
  expect(mergeServerTasks(records, answer)).toMatchObject([
    { titulo: 'Leer', ...done },
    { titulo: 'Leer', estado: 'PENDIENTE' },
  ]);
});

test('a day begins with its fixed tasks', () => {
  const day = [
    task(1, '2026-10-13'),
    task(2, '2026-10-13', { horaInicio: '08:00' }),
    task(3, '2026-10-13', { tipoTarea: 'FIJA', horaInicio: '10:00' }),
    task(4, '2026-10-12'),
  ];
  expect(idsOf(merge([], [], day))).toEqual([4, 3, 2, 1]);
});
