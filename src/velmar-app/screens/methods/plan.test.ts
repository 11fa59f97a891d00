/*
 * Checks how `plan.ts` counts fixed and flexible tasks and how it sorts open ones into quadrants,
 * using partial records that hold little more than the fields under test.
 */
import { expect, test } from 'vitest';
import type { Dashboard, TaskRecord } from '../../engine/planning-records';
import { shareOf, tasksIn } from './plan';

const tasks = (fixed: number, flexible: number) =>
  [...Array(fixed).fill('FIJA'), ...Array(flexible).fill('FLEX')].map((tipoTarea) => ({ tipoTarea }));
const dashboard = { kpis: { totalFijas: 1, totalFlex: 3 } } as Dashboard;

// One fixed task of three is 33.3%, rounded to 33; the other share is 100 - 33 = 67, so both still
// add up to 100.
test.each([
  ['of the month', tasks(3, 1), dashboard, [3, 1, 75, 25]],
  ['that cannot be divided evenly', tasks(1, 2), null, [1, 2, 33, 67]],
  ['of all tasks where the month has none', [], dashboard, [1, 3, 25, 75]],
  ['of nothing', [], null, [0, 0, 50, 50]],
])('the share %s', (_, list, known, expected) => {
  // Compares by position, so the expected numbers follow the key order of the returned object:
  // `fixed`, `flexible`, `fixedShare`, `flexibleShare`.
  expect(Object.values(shareOf(list, known))).toEqual(expected);
});

test('each open task stands in one quadrant', () => {
  const open = [
    { prioridad: 'ALTA', energiaRequerida: 'ALTA' },
    { prioridad: 'ALTA' },
    { prioridad: 'MEDIA', energiaRequerida: 'ALTA' },
    { prioridad: 'BAJA', energiaRequerida: 'SUAVE' },
  ] as TaskRecord[];
  // The done copy would join the first quadrant if `tasksIn` looked at priority and energy alone.
  const list = [...open, { ...open[0], estado: 'COMPLETADA' } as TaskRecord];
  const quadrants = ['inmersionProfunda', 'victoriasRapidas', 'exploracionCreativa', 'refugioSuave'] as const;
  expect(quadrants.map((quadrant) => tasksIn(quadrant, list))).toEqual(open.map((task) => [task]));
});
