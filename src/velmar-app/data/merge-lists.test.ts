import { expect, test } from 'vitest';
import type { InboxItem } from '../engine/planning-records';
import type { StoredProject } from '../engine/projects';
import { mergeServerInbox } from './merge-inbox';
import { mergeServerProjects } from './merge-projects';
import { enqueue, type OutboxChange } from './outbox';
import { emptyRecords, type VelmarRecords } from './records';

function knowing(here: Partial<VelmarRecords>, ...waiting: Omit<OutboxChange, 'description'>[]): VelmarRecords {
  const records = { ...emptyRecords(), ...here };
  for (const change of waiting) enqueue(records, { ...change, description: '' });
  return records;
}

const thought = (idPendiente: number, fields: Partial<InboxItem> = {}) =>
  ({ idPendiente, estado: 'ACTIVO', fechaCreacion: `2026-10-${10 + Math.abs(idPendiente)}`, ...fields }) as InboxItem;
const project = (idProyecto: number, fields: Partial<StoredProject> = {}) =>
  ({ idProyecto, nombre: 'Viejo', ...fields }) as StoredProject;

test('thoughts that wait, or were not asked for, stay; newest first', () => {
  const here = [thought(-9), thought(-8), thought(1), thought(2), thought(3, { estado: 'RESUELTO' })];
  const records = knowing(
    { cachedInbox: here },
    { type: 'CREATE_BUZON', tempId: -9, payload: {} },
    { type: 'UPDATE_BUZON', targetId: 4, payload: { estado: 'RESUELTO' } },
    { type: 'DELETE_BUZON', targetId: 5 },
  );
  const answer = [thought(1), thought(4), thought(5)];
  const idsAfter = (query = {}) => mergeServerInbox(records, answer, query).map(({ idPendiente }) => idPendiente);
  expect(idsAfter()).toEqual([-9, 4, 1]);
  expect(idsAfter({ estado: 'PENDIENTES' })).toEqual([-9, 4, 3, 1]);
  expect(mergeServerInbox(records, answer)[1]?.estado).toBe('RESUELTO');
});

test('projects come in the order of the server, after those that it lacks', () => {
  const records = knowing(
    { cachedProjects: [project(1), project(-9), project(2)] },
    { type: 'CREATE_PROYECTO', tempId: -9, payload: {} },
    { type: 'UPDATE_PROYECTO', targetId: 3, payload: { nombre: 'Nuevo' } },
    { type: 'DELETE_PROYECTO', targetId: 4 },
  );
  const merged = mergeServerProjects(records, [project(4), project(3), project(1)]);
  expect(merged.map(({ idProyecto, nombre }) => [idProyecto, nombre])).toEqual([
    [-9, 'Viejo'],
    [3, 'Nuevo'],
    [1, 'Viejo'],
  ]);
});
