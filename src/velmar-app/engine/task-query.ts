import { dosCifras } from '../../runtime/formato/texto';
import type { TaskRecord } from './planning-records';

/** Asks for the tasks of a day, else of a range, else of a month or year; of one project or of all. */
export interface TaskQuery {
  fecha?: string;
  fechaInicio?: string;
  fechaFin?: string;
  anio?: number;
  /** 1 to 12 */
  mes?: number;
  idProyecto?: number;
}

const monthText = (anio: number, mes: number) => `${anio}-${dosCifras(mes)}`;

function isInTime(date: string, { fecha, fechaInicio, fechaFin, anio, mes }: TaskQuery): boolean {
  if (fecha && date !== fecha) return false;
  if (fechaInicio && fechaFin) return date >= fechaInicio && date <= fechaFin;
  if (!anio) return true;
  return date.startsWith(mes ? monthText(anio, mes) : String(anio));
}

export const matchesTaskQuery = (task: TaskRecord, query: TaskQuery) =>
  isInTime(task.fechaProgramada.slice(0, 10), query) &&
  (!query.idProyecto || Number(task.idProyecto) === query.idProyecto);

export const filterTasks = (tasks: readonly TaskRecord[], query: TaskQuery = {}): TaskRecord[] =>
  tasks.filter((task) => matchesTaskQuery(task, query));

/** Lists the months that a query is about, as "2026-10". */
export function monthsOf({ fecha, fechaInicio, fechaFin, anio, mes }: TaskQuery): string[] {
  if (anio && mes) return [monthText(anio, mes)];
  return [fecha, fechaInicio, fechaFin].flatMap((date) => date?.slice(0, 7) ?? []);
}
