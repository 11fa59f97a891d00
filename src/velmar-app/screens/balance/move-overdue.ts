import { actualizarTarea, listarTareas, listarTareasLocales } from '../../data/api/tasks';
import { obtenerSemaforoEquilibrio } from '../../data/api/wellbeing';
import { shiftIsoDate } from '../../engine/agenda-time';
import type { BalanceReading } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';
import { isFixed } from '../../engine/planning-records';

export interface Balance {
  reading: BalanceReading;
  /** The open tasks of days that have passed, whichever day is selected. A class whose hour is over is no work to be done. */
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
  /** Why the others stayed where they were. */
  refusal: string | null;
}

/** One after the other. */
export async function moveToTomorrow(ids: readonly number[]): Promise<Moved> {
  const target = shiftIsoDate(todayIsoDate(), 1);
  let count = 0;
  try {
    for (const id of ids) {
      await actualizarTarea(id, { fechaProgramada: target });
      count += 1;
    }
  } catch (error) {
    return { count, target, refusal: (error as Error).message };
  }
  return { count, target, refusal: null };
}
