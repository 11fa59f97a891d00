// Sorts the person's own tasks by the methods that this view explains.
import { type Dashboard, isDone, type TaskRecord } from '../../engine/planning-records';

export type Quadrant = 'inmersionProfunda' | 'victoriasRapidas' | 'exploracionCreativa' | 'refugioSuave';

function quadrantOf({ prioridad, energiaRequerida }: TaskRecord): Quadrant {
  if (prioridad === 'ALTA') return energiaRequerida === 'ALTA' ? 'inmersionProfunda' : 'victoriasRapidas';
  return energiaRequerida === 'ALTA' ? 'exploracionCreativa' : 'refugioSuave';
}

export const tasksIn = (quadrant: Quadrant, tasks: readonly TaskRecord[]) =>
  tasks.filter((task) => !isDone(task) && quadrantOf(task) === quadrant);

/** Counts fixed and flexible tasks: of the month, or of all where the month has none. */
export function shareOf(tasks: readonly Pick<TaskRecord, 'tipoTarea'>[], dashboard: Dashboard | null) {
  const count = (type: TaskRecord['tipoTarea']) => tasks.filter(({ tipoTarea }) => tipoTarea === type).length;
  const inMonth = { fixed: count('FIJA'), flexible: count('FLEX') };
  const inAll = { fixed: dashboard?.kpis.totalFijas ?? 0, flexible: dashboard?.kpis.totalFlex ?? 0 };
  const { fixed, flexible } = inMonth.fixed + inMonth.flexible ? inMonth : inAll;
  const fixedShare = fixed + flexible ? Math.round((fixed / (fixed + flexible)) * 100) : 50;
  return { fixed, flexible, fixedShare, flexibleShare: 100 - fixedShare };
}
