// The server's lists don't know yet what waits on this device, and cover only what was asked for.
import { isCreationPending, isDeletionPending, pendingUpdatesOf } from './outbox';
import type { TaskRecord } from './planning-records';
import type { VelmarRecords } from './records';

/** One day, or else a range, or else a month or year; of one project or of all. */
export interface TaskQuery {
  fecha?: string;
  fechaInicio?: string;
  fechaFin?: string;
  anio?: number;
  /** 1 to 12 */
  mes?: number;
  idProyecto?: number;
}

function isInTime(date: string, { fecha, fechaInicio, fechaFin, anio, mes }: TaskQuery): boolean {
  if (fecha && date !== fecha) return false;
  if (fechaInicio && fechaFin) return date >= fechaInicio && date <= fechaFin;
  if (!anio) return true;
  return date.startsWith(mes ? `${anio}-${String(mes).padStart(2, '0')}-` : `${anio}-`);
}

const matches = (task: TaskRecord, query: TaskQuery) =>
  isInTime(task.fechaProgramada.slice(0, 10), query) &&
  (!query.idProyecto || Number(task.idProyecto) === query.idProyecto);

export const filterTasks = (tasks: readonly TaskRecord[], query: TaskQuery = {}): TaskRecord[] =>
  tasks.filter((task) => matches(task, query));

/** By day, and in each day the fixed ones first, by their time. */
function inOrder(one: TaskRecord, other: TaskRecord): number {
  const keys = ({ fechaProgramada, tipoTarea, horaInicio }: TaskRecord) =>
    [fechaProgramada, tipoTarea === 'FIJA' ? 0 : 1, horaInicio ?? '99:99'].join(' ');
  return keys(one).localeCompare(keys(other));
}

/** What this device knows after the server's answer to a query. */
export function mergeServerTasks(
  { cachedTasks, outbox }: Pick<VelmarRecords, 'cachedTasks' | 'outbox'>,
  fromServer: readonly TaskRecord[],
  query: TaskQuery = {},
): TaskRecord[] {
  const pendingChanges = (id: number) => pendingUpdatesOf(outbox, 'tareas', id);
  const answered = new Set(fromServer.map(({ idTarea }) => idTarea));
  const staysHere = (task: TaskRecord) =>
    isCreationPending(outbox, 'tareas', task.idTarea) ||
    Object.keys(pendingChanges(task.idTarea)).length > 0 ||
    (task.idTarea > 0 && !matches(task, query));
  return [
    ...cachedTasks.filter((task) => !answered.has(task.idTarea) && staysHere(task)),
    ...fromServer.map((task) => ({ ...task, ...pendingChanges(task.idTarea) })),
  ]
    .filter(({ idTarea }) => !isDeletionPending(outbox, 'tareas', idTarea))
    .sort(inOrder);
}
