import { actualizarTarea, listarTareas, listarTareasLocales } from '../../data/api/tasks';
import { obtenerSemaforoEquilibrio } from '../../data/api/wellbeing';
import { shiftIsoDate } from '../../engine/agenda-time';
import type { BalanceReading } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';
import { isFixed } from '../../engine/planning-records';
import { reasonOf } from '../comun/reason';

export interface Balance {
  reading: BalanceReading;
  /** Ids of today's overdue tasks, whichever day is selected. Fixed ones aren't among them: their hour is over. */
  overdue: readonly number[];
}

async function withoutFixed(ids: readonly number[]): Promise<number[]> {
  const here = (await listarTareasLocales()).tasks;
  const isAllHere = ids.every((id) => here.some(({ idTarea }) => idTarea === id));
  const tasks = isAllHere ? here : (await listarTareas()).tasks;
  return ids.filter((id) => tasks.some((task) => task.idTarea === id && !isFixed(task)));
}

export async function readBalanceOf(date: string): Promise<Balance> {
  const today = todayIsoDate();
  const [reading, ofToday] = await Promise.all([
    obtenerSemaforoEquilibrio(date),
    date === today ? null : obtenerSemaforoEquilibrio(today),
  ]);
  return { reading, overdue: await withoutFixed((ofToday ?? reading).idsTareasVencidas) };
}

export interface Moved {
  count: number;
  /** YYYY-MM-DD */
  target: string;
  /** Why the other tasks stayed where they were. */
  refusal: string | null;
}

/** Moves tasks to tomorrow, one after the other, until one is refused. */
export async function moveToTomorrow(ids: readonly number[]): Promise<Moved> {
  const target = shiftIsoDate(todayIsoDate(), 1);
  let count = 0;
  try {
    for (const id of ids) {
      await actualizarTarea(id, { fechaProgramada: target });
      count += 1;
    }
  } catch (error) {
    return { count, target, refusal: reasonOf(error, 'No se pudieron mover los demás.') };
  }
  return { count, target, refusal: null };
}
