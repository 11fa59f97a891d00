// Changes tasks and focus sessions on this device at once; the changes wait to be sent.
import { reopened } from '../engine/inbox';
import { defaultLifeProfile } from '../engine/life-profile';
import type {
  FocusSessionRecord,
  InboxItem,
  SessionStartRequest,
  SessionUpdateRequest,
  TaskRecord,
} from '../engine/planning-records';
import {
  changeSession,
  changeTask,
  creationPayload,
  creditTask,
  focusMinutes,
  newSession,
  newTask,
  type TaskChanges,
  type TaskSurroundings,
  unknownTask,
} from '../engine/tasks';
import { newTempId } from '../engine/temp-ids';
import { enqueue, isWaiting, type LostTry } from './outbox';
import { putTasks } from './put-tasks';
import { changeRecords, type VelmarRecords } from './records';
import { resolveProjectId } from './sync-state';

const KEPT_SESSIONS = 31;

const surroundingsOf = ({ cachedLifeProfile, cachedProjects }: VelmarRecords): TaskSurroundings => ({
  profile: (cachedLifeProfile ?? defaultLifeProfile()).perfil,
  projects: cachedProjects,
});

/** Adds a task, in the same step in which the records change that it follows from. */
export function addTask(records: VelmarRecords, draft: TaskChanges, lost?: LostTry): TaskRecord {
  const idTarea = newTempId(records.cachedTasks.map((task) => task.idTarea));
  const linked = draft.idProyecto ? { ...draft, idProyecto: resolveProjectId(draft.idProyecto) } : draft;
  const task = newTask(linked, { idTarea, idUsuario: records.cachedUser?.idUsuario }, surroundingsOf(records));
  putTasks(records, [...records.cachedTasks, task]);
  const payload = creationPayload(linked, task);
  const description = `Crear tarea "${task.titulo}"`;
  enqueue(records, { type: 'CREATE_TAREA', tempId: idTarea, payload, description }, lost);
  return task;
}

export const createTaskLocal = (draft: TaskChanges, lost?: LostTry): Promise<TaskRecord> =>
  changeRecords((records) => addTask(records, draft, lost));

export const updateTaskLocal = (idTarea: number, changes: TaskChanges): Promise<TaskRecord> =>
  changeRecords((records) => {
    const before = records.cachedTasks.find((task) => task.idTarea === idTarea);
    const { task, payload } = before
      ? changeTask(before, changes, surroundingsOf(records))
      : { task: unknownTask(idTarea, changes), payload: changes };
    putTasks(
      records,
      records.cachedTasks.map((one) => (one === before ? task : one)),
    );
    enqueue(records, {
      type: 'UPDATE_TAREA',
      targetId: idTarea,
      payload,
      description: `Actualizar tarea #${idTarea}`,
    });
    return task;
  });

export function forgetTask(records: VelmarRecords, idTarea: number): void {
  putTasks(
    records,
    records.cachedTasks.filter((task) => task.idTarea !== idTarea),
  );
  if (records.cachedInbox.some((item) => item.idTareaConvertida === idTarea))
    records.cachedInbox = records.cachedInbox.map((item) =>
      item.idTareaConvertida === idTarea ? reopened(item) : item,
    );
}

/** Opens thoughts again whose changes still wait: the server, which never saw their task, doesn't do it by itself. */
function reopenThoughts(records: VelmarRecords, thoughts: readonly InboxItem[]): void {
  for (const { idPendiente, estado, idTareaConvertida } of thoughts.map(reopened))
    if (isWaiting(records.outbox, { entity: 'buzon', id: idPendiente }))
      enqueue(records, {
        type: 'UPDATE_BUZON',
        targetId: idPendiente,
        payload: { estado, idTareaConvertida },
        description: `Actualizar pendiente del Buzón #${idPendiente}`,
      });
}

export const deleteTaskLocal = (idTarea: number): Promise<void> =>
  changeRecords((records) => {
    const thoughts = records.cachedInbox.filter(({ idTareaConvertida }) => idTareaConvertida === idTarea);
    enqueue(records, { type: 'DELETE_TAREA', targetId: idTarea, description: `Eliminar tarea #${idTarea}` });
    forgetTask(records, idTarea);
    reopenThoughts(records, thoughts);
  });

export const startSessionLocal = (request: SessionStartRequest): Promise<FocusSessionRecord> =>
  changeRecords((records) => {
    const idSesion = newTempId(records.cachedSessions.map((session) => session.idSesion));
    const session = newSession(request, idSesion);
    records.cachedSessions = [session, ...records.cachedSessions].slice(0, KEPT_SESSIONS);
    enqueue(records, {
      type: 'START_SESION',
      tempId: idSesion,
      targetId: request.idTarea,
      payload: request,
      description: 'Iniciar sesión Flowtime',
    });
    return session;
  });

export const updateSessionLocal = (idSesion: number, update: SessionUpdateRequest): Promise<FocusSessionRecord> =>
  changeRecords((records) => {
    const before = records.cachedSessions.find((session) => session.idSesion === idSesion);
    enqueue(records, {
      type: 'FINISH_SESION',
      targetId: idSesion,
      payload: update,
      description: `Registrar ${focusMinutes(update)}m de enfoque Flowtime`,
    });
    if (!before) return changeSession(newSession({ idTarea: 0 }, idSesion), update);
    const session = changeSession(before, update);
    records.cachedSessions = records.cachedSessions.map((one) => (one === before ? session : one));
    const credit = (task: TaskRecord) => creditTask(task, before, update, records.cachedSessions);
    putTasks(
      records,
      records.cachedTasks.map((task) => (task.idTarea === before.idTarea ? credit(task) : task)),
    );
    return session;
  });
