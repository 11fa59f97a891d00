import { porClave } from '../../runtime/orden';
import type { TaskRecord } from '../engine/planning-records';
import { matchesTaskQuery, type TaskQuery } from '../engine/task-query';
import { mergeAnswer } from './merge-lists';
import { isWaiting, waitingFor } from './outbox';
import type { VelmarRecords } from './records';

/** Sorts tasks by day, and in each day the fixed ones first, by their time. */
function inOrder(one: TaskRecord, other: TaskRecord): number {
  const keys = ({ fechaProgramada, tipoTarea, horaInicio }: TaskRecord) =>
    [fechaProgramada, tipoTarea === 'FIJA' ? 0 : 1, horaInicio ?? '99:99'].join(' ');
  return porClave(keys(one), keys(other));
}

type Known = Pick<VelmarRecords, 'cachedTasks' | 'outbox'>;

/** Keeps what the server doesn't know yet: minutes that a clock has still to report, and when the task was done. */
function withOwnFigures({ cachedTasks, outbox }: Known, task: TaskRecord): TaskRecord {
  const here = cachedTasks.find(({ idTarea }) => idTarea === task.idTarea);
  if (!here) return task;
  const { minutosRealesAcumulados, extensionesTiempo, fechaCompletada } = here;
  const isCounted = outbox.some(({ type, idTarea }) => type === 'FINISH_SESION' && idTarea === task.idTarea);
  const isDecided = 'estado' in waitingFor(outbox, { entity: 'tareas', id: task.idTarea }).fields;
  return {
    ...task,
    ...(isCounted && { minutosRealesAcumulados, extensionesTiempo }),
    ...(isDecided && { fechaCompletada }),
  };
}

function combine(records: Known, kept: readonly TaskRecord[], fromServer: readonly TaskRecord[]) {
  const answered = fromServer.map((task) => withOwnFigures(records, task));
  return mergeAnswer(records.outbox, 'tareas', kept, answered).sort(inOrder);
}

/** Gives the tasks that this device knows after the server's answer to a query. */
export function mergeServerTasks(records: Known, fromServer: readonly TaskRecord[], query: TaskQuery = {}) {
  const staysHere = (task: TaskRecord) =>
    isWaiting(records.outbox, { entity: 'tareas', id: task.idTarea }) ||
    (task.idTarea > 0 && !matchesTaskQuery(task, query));
  return combine(records, records.cachedTasks.filter(staysHere), fromServer);
}

/** Gives the tasks that this device knows after the server's answer about a single one. */
export const withServerTask = (records: Known, task: TaskRecord) => combine(records, records.cachedTasks, [task]);

/** Adds tasks of projects from months that never came: the projects' figures count them too. */
export function withProjectTasks(
  records: Known & Pick<VelmarRecords, 'cachedMonths'>,
  fromServer: readonly TaskRecord[],
): TaskRecord[] {
  const isElsewhere = ({ fechaProgramada }: TaskRecord) => !records.cachedMonths.includes(fechaProgramada.slice(0, 7));
  const isGone = (task: TaskRecord) =>
    isElsewhere(task) &&
    Boolean(task.idProyectoReconocido) &&
    !isWaiting(records.outbox, { entity: 'tareas', id: task.idTarea });
  const kept = records.cachedTasks.filter((task) => !isGone(task));
  return combine(records, kept, fromServer.filter(isElsewhere));
}
