import { expect, test } from 'vitest';
import type { InboxItem, TaskRecord } from './planning-records';
import { type RouletteRequest, spinRoulette } from './roulette';

const day = '2026-10-14';
const task = (idTarea: number, fields: Partial<TaskRecord> = {}) =>
  ({ idTarea, titulo: `Tarea ${idTarea}`, estado: 'PENDIENTE', fechaProgramada: day, ...fields }) as TaskRecord;
const source = {
  tasks: [
    task(1, { fechaProgramada: '2026-10-20' }),
    task(2, { estado: 'EN_PROGRESO', fechaProgramada: '2026-10-01' }),
    task(3),
    task(4, { estado: 'COMPLETADA' }),
  ],
  inbox: [
    { idPendiente: 3, pensamiento: 'Idea', estado: 'ACTIVO' },
    { idPendiente: 9, pensamiento: 'Hecha', estado: 'RESUELTO' },
  ] as InboxItem[],
};
/** Lists everything that can come out. */
const outcomes = (request: RouletteRequest) => {
  const spins = Array.from({ length: 20 }, (_, step) => spinRoulette(source, { fecha: day, ...request }, step / 20));
  return [...new Set(spins.map(({ seleccion }) => seleccion?.uid))].sort();
};

test.each([
  ['whatever is open', {}, ['BUZON:3', 'TAREA:1', 'TAREA:2', 'TAREA:3']],
  ['tasks alone', { incluirBuzon: false }, ['TAREA:1', 'TAREA:2', 'TAREA:3']],
  ["the day's tasks, and thoughts", { soloHoy: true }, ['BUZON:3', 'TAREA:3']],
  ['what was not passed over', { excluirIds: ['TAREA:3', 'TAREA:1'] }, ['BUZON:3', 'TAREA:2']],
  ['neither of two with the same number', { excluirIds: [3] }, ['TAREA:1', 'TAREA:2']],
  ['anything again once all was passed over', { soloHoy: true, excluirIds: [3] }, ['BUZON:3', 'TAREA:3']],
  ['nothing on an empty day', { soloHoy: true, incluirBuzon: false, fecha: '2026-11-01' }, [undefined]],
])('the roulette chooses among %s', (_, request, uids) => {
  expect(outcomes(request)).toEqual(uids);
});

test('the wheel shows what is due before what comes later', () => {
  const { alternativasRueda, totalCandidatos } = spinRoulette(source, { fecha: day }, 0);
  expect(totalCandidatos).toBe(4);
  expect(alternativasRueda.map(({ uid, minutosEstimados }) => [uid, minutosEstimados])).toEqual([
    ['TAREA:2', 25],
    ['TAREA:3', 25],
    ['TAREA:1', 25],
    ['BUZON:3', 20],
  ]);
});
