import { actualizarTarea } from '../../data/api/tasks';
import { obtenerSemaforoEquilibrio } from '../../data/api/wellbeing';
import { shiftIsoDate } from '../../engine/agenda-time';
import type { BalanceReading } from '../../engine/balance';
import { todayIsoDate } from '../../engine/clock';

export interface Balance {
  reading: BalanceReading;
  /** The open tasks of days that have passed, whichever day is selected. */
  overdue: readonly number[];
}

export async function readBalanceOf(date: string): Promise<Balance> {
  const today = todayIsoDate();
  const [reading, ofToday] = await Promise.all([
    obtenerSemaforoEquilibrio(date),
    date === today ? null : obtenerSemaforoEquilibrio(today),
  ]);
  return { reading, overdue: (ofToday ?? reading).idsTareasVencidas };
}

export interface Moved {
  count: number;
  /** YYYY-MM-DD */
  target: string;
  /** Why the others stayed where they were. */
  refusal: string | null;
}

/** They become flexible tasks of tomorrow, one after the other. */
export async function moveToTomorrow(ids: readonly number[]): Promise<Moved> {
  const target = shiftIsoDate(todayIsoDate(), 1);
  let count = 0;
  try {
    for (const id of ids) {
      await actualizarTarea(id, { fechaProgramada: target, tipoTarea: 'FLEX', horaInicio: null, horaFin: null });
      count += 1;
    }
  } catch (error) {
    return { count, target, refusal: (error as Error).message };
  }
  return { count, target, refusal: null };
}
