import { aLoSumo } from '../../../runtime/a-lo-sumo';
import { todayIsoDate, toIsoDateText } from '../../engine/clock';
import type {
  Dashboard,
  FocusSessionRecord,
  SessionStartRequest,
  SessionUpdateRequest,
  TaskRecord,
} from '../../engine/planning-records';
import { filterTasks, monthsOf, type TaskQuery } from '../../engine/task-query';
import type { TaskChanges } from '../../engine/tasks';
import { foldDoubles } from '../arrived';
import { keepThenReport } from '../flush';
import {
  createTaskLocal,
  deleteTaskLocal,
  forgetTask,
  startSessionLocal,
  updateSessionLocal,
  updateTaskLocal,
} from '../local-tasks';
import { mergeServerTasks, withServerTask } from '../merge-tasks';
import type { LostTry } from '../outbox';
import { putTasks } from '../put-tasks';
import { changeRecords, keepCopy, readRecord, readRecords, type VelmarRecords } from '../records';
import { ApiError, isNetworkFailure, requestApi } from '../request-api';
import { resolveProjectId, resolveSessionId, resolveTaskId } from '../sync-state';
import { ask, askToDelete, create, unlessOnline, waitsHere } from './ask';

export interface TaskList {
  tasks: TaskRecord[];
  /** Why tasks may be missing: those days never reached this device. Figures of them would be wrong. */
  missing: string | null;
}

const NEVER_CAME = 'Sin conexión: las tareas de estas fechas aún no han llegado a este dispositivo.';

export async function listarTareasLocales(query: TaskQuery = {}): Promise<TaskList> {
  const { cachedTasks, cachedMonths } = await readRecords();
  const isKnown = monthsOf(query).every((month) => cachedMonths.includes(month));
  return { tasks: filterTasks(cachedTasks, query), missing: isKnown ? null : NEVER_CAME };
}

/** Takes the worker's copy of an earlier answer, if the device has nothing of its own. */
const takeWorkerCopy = (tasks: TaskRecord[], query: TaskQuery) =>
  changeRecords((records) => {
    if (!records.cachedTasks.length && !records.outbox.length)
      records.cachedTasks = mergeServerTasks(records, tasks, query);
  });

/** Lists tasks; where the server doesn't answer, those of the device. */
export async function listarTareas(query: TaskQuery = {}): Promise<TaskList> {
  const asked = (['fecha', 'mes', 'anio', 'fechaInicio', 'fechaFin', 'idProyecto'] as const).flatMap((name) =>
    query[name] ? [[name, String(query[name])]] : [],
  );
  try {
    const { data } = await requestApi<TaskRecord[]>(`/tareas${asked.length ? `?${new URLSearchParams(asked)}` : ''}`);
    return await keepCopy((records) => {
      foldDoubles(records, 'tareas', data);
      records.cachedTasks = mergeServerTasks(records, data, query);
      if (query.mes) records.cachedMonths = [...new Set([...records.cachedMonths, ...monthsOf(query)])];
      return { tasks: filterTasks(records.cachedTasks, query), missing: null };
    });
  } catch (error) {
    if (error instanceof ApiError && Array.isArray(error.swCachedData)) await takeWorkerCopy(error.swCachedData, query);
    const here = await listarTareasLocales(query);
    return here.missing && !isNetworkFailure(error) ? { ...here, missing: (error as Error).message } : here;
  }
}

function takeTask(records: VelmarRecords, task: TaskRecord): TaskRecord {
  putTasks(records, withServerTask(records, task));
  return task;
}

const keepTask = (task: TaskRecord) => keepCopy((records) => takeTask(records, task));

/** Tells whether a task must wait for its project, which the server doesn't know yet. */
const awaitsProject = ({ idProyecto }: TaskChanges) => resolveProjectId(idProyecto ?? 0) < 0;

const withKnownProject = (changes: TaskChanges): TaskChanges =>
  changes.idProyecto ? { ...changes, idProyecto: resolveProjectId(changes.idProyecto) } : changes;

export async function crearTarea(draft: TaskChanges): Promise<TaskRecord> {
  const here = (lost?: LostTry) => createTaskLocal(draft, lost);
  if (awaitsProject(draft)) return here();
  return create({ type: 'CREATE_TAREA', payload: withKnownProject(draft) }, { keep: takeTask, here });
}

export async function actualizarTarea(id: number, changes: TaskChanges): Promise<TaskRecord> {
  const idTarea = resolveTaskId(id);
  const here = () => updateTaskLocal(idTarea, changes);
  if (awaitsProject(changes) || (await waitsHere('tareas', idTarea))) return here();
  return ask<TaskRecord>('PUT', `/tareas/${idTarea}`, withKnownProject(changes)).then(keepTask, unlessOnline(here));
}

export async function eliminarTarea(id: number): Promise<void> {
  const idTarea = resolveTaskId(id);
  const here = () => deleteTaskLocal(idTarea);
  if (await waitsHere('tareas', idTarea)) return here();
  const forget = () => keepCopy((records) => forgetTask(records, idTarea));
  return askToDelete(`/tareas/${idTarea}`).then(forget, unlessOnline(here));
}

/** The longest that a clock waits to hear whether another device has started it. */
const PATIENCE_MS = 4000;

/** Finds out whether a session of a task goes on that didn't begin here. */
async function hasSessionElsewhere(idTarea: number): Promise<boolean> {
  const { sesionesRecientes } = await ask<Partial<Dashboard>>('GET', '/dashboard');
  const own = (await readRecord('cachedSessions')).map(({ idSesion }) => idSesion);
  return (sesionesRecientes ?? []).some(
    (session) =>
      session.idTarea === resolveTaskId(idTarea) &&
      !session.fechaFin &&
      toIsoDateText(session.fechaInicio) === todayIsoDate() &&
      !own.includes(session.idSesion),
  );
}

/** Tells whether another device counts the time of a task, as far as somebody answers. */
export const isCountedElsewhere = async (idTarea: number): Promise<boolean> =>
  (await aLoSumo(PATIENCE_MS, hasSessionElsewhere(idTarea)).catch(() => false)) ?? false;

export async function iniciarSesion(request: SessionStartRequest): Promise<FocusSessionRecord> {
  const session = { ...request, idTarea: resolveTaskId(request.idTarea) };
  return (await keepThenReport(() => startSessionLocal(session))).kept;
}

/** Reports a session; fails where the server has refused it. */
export async function actualizarSesion(id: number, update: SessionUpdateRequest): Promise<FocusSessionRecord> {
  const { kept, sent } = await keepThenReport(() => updateSessionLocal(resolveSessionId(id), update));
  await sent;
  const idSesion = resolveSessionId(id);
  const isRefused = (await readRecord('outbox')).some(
    ({ type, targetId, tempId, retries }) =>
      retries > 0 && (type === 'START_SESION' ? tempId : type === 'FINISH_SESION' && targetId) === idSesion,
  );
  if (isRefused) throw new Error('El servidor no aceptó el tiempo de esta sesión.');
  return kept;
}
