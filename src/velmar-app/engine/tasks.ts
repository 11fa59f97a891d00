// Works out what a task, or a focus session on it, becomes when somebody creates or changes it.

import { clockPrefixMinutes, durationBetween, minutesToClock, todayIsoDate } from './clock';
import { evaluateGoalAlignment } from './goal-alignment';
import type { LifeProfile } from './life-profile';
import type { FocusSessionRecord, SessionStartRequest, SessionUpdateRequest, TaskRecord } from './planning-records';
import { type ProjectRecognition, recognitionFields, recognizeProjectForTask, type StoredProject } from './projects';

export type TaskChanges = Partial<TaskRecord>;

/** The goals and projects that a task is measured against. */
export interface TaskSurroundings {
  profile: Partial<LifeProfile>;
  projects: readonly StoredProject[];
}

const NOTHING_KNOWN: TaskSurroundings = { profile: {}, projects: [] };

const END_OF_DAY = '23:59';

/** Gives the end of a block on the same day: only its person may let it go past midnight. */
function endAfter(start: string, minutes: number): string | null {
  const from = clockPrefixMinutes(start);
  if (from === null) return null;
  return from + minutes < 1440 ? minutesToClock(from + minutes) : END_OF_DAY;
}

export const suggestedBreak = (minutes: number, most = 90) => Math.min(most, Math.max(5, Math.round(minutes * 0.2)));

type Schedule = Pick<TaskRecord, 'horaInicio' | 'horaFin' | 'minutosEstimados'>;

function scheduleOf({ tipoTarea, horaInicio, horaFin, minutosEstimados }: TaskChanges): Schedule {
  const minutes = Number(minutosEstimados) || 35;
  if (tipoTarea !== 'FIJA') return { horaInicio: null, horaFin: null, minutosEstimados: minutes };
  const start = horaInicio || '09:00';
  if (horaFin) return { horaInicio: start, horaFin, minutosEstimados: durationBetween(start, horaFin) ?? minutes };
  return { horaInicio: start, horaFin: endAfter(start, minutes) ?? '10:00', minutosEstimados: minutes };
}

const goalOf = ({ proyecto }: ProjectRecognition) =>
  `${proyecto.tipo === 'EMPRESA' ? 'Empresa' : 'Emprendimiento'}: ${proyecto.nombre}`;

export function newTask(
  draft: TaskChanges,
  { idTarea, idUsuario = 1 }: { idTarea: number; idUsuario?: number },
  { profile, projects }: TaskSurroundings = NOTHING_KNOWN,
  now = new Date(),
): TaskRecord {
  const schedule = scheduleOf(draft);
  const described = {
    titulo: draft.titulo?.trim() || 'Nueva misión',
    descripcion: draft.descripcion || '',
    tipoTarea: draft.tipoTarea || 'FLEX',
    categoria: draft.categoria || 'ESTUDIO',
    prioridad: draft.prioridad || 'MEDIA',
    energiaRequerida: draft.energiaRequerida || 'MEDIA',
    ...schedule,
  };
  const alignment = evaluateGoalAlignment(described, profile);
  const found = recognizeProjectForTask(draft, projects);
  const idProyecto = Number(draft.idProyecto) || found?.proyecto.idProyecto || null;
  return {
    idTarea,
    idUsuario,
    idProyecto,
    idProyectoReconocido: idProyecto,
    ...(found && recognitionFields(found)),
    ...described,
    fechaProgramada: draft.fechaProgramada || todayIsoDate(now),
    minutosDescansoSugerido: Number(draft.minutosDescansoSugerido) || suggestedBreak(schedule.minutosEstimados),
    minutosRealesAcumulados: Number(draft.minutosRealesAcumulados) || 0,
    extensionesTiempo: Number(draft.extensionesTiempo) || 0,
    estado: draft.estado || 'PENDIENTE',
    recordatorioMinAntes: Number(draft.recordatorioMinAntes) || 15,
    notificadoPrevio: draft.notificadoPrevio ?? false,
    fechaCompletada: draft.fechaCompletada ?? null,
    fechaCreacion: now.toISOString(),
    alineacionMetasScore: draft.alineacionMetasScore ?? alignment.alineacionMetasScore,
    feedbackIAMetas: draft.feedbackIAMetas ?? alignment.feedbackIAMetas,
    metaVinculada: draft.metaVinculada ?? (found ? goalOf(found) : alignment.metaVinculada),
  };
}

/** Gives what the server is told of a new task: the draft, and what followed from it. */
export const creationPayload = (draft: TaskChanges, task: TaskRecord): TaskChanges => ({
  ...draft,
  minutosEstimados: task.minutosEstimados,
  ...(task.horaFin && { horaFin: task.horaFin }),
  ...(task.idProyecto && { idProyecto: task.idProyecto }),
});

const CONTENT = ['titulo', 'descripcion', 'categoria', 'tipoTarea', 'prioridad', 'energiaRequerida'] as const;

/** Keeps start, end and length of a fixed task in step when one of them changes. */
function followingTimes(before: TaskRecord, changes: TaskChanges): Partial<Schedule> {
  const task = { ...before, ...changes };
  if (task.tipoTarea !== 'FIJA' || !task.horaInicio) return {};
  if (changes.horaFin) {
    const minutosEstimados = durationBetween(task.horaInicio, changes.horaFin);
    return minutosEstimados ? { minutosEstimados } : {};
  }
  if (changes.minutosEstimados) {
    const horaFin = endAfter(task.horaInicio, changes.minutosEstimados);
    return horaFin ? { horaFin } : {};
  }
  if (!changes.horaInicio || changes.horaInicio === before.horaInicio) return {};
  const minutosEstimados = durationBetween(before.horaInicio, before.horaFin) ?? (before.minutosEstimados || 30);
  const horaFin = endAfter(changes.horaInicio, minutosEstimados);
  return horaFin ? { horaFin, minutosEstimados } : { minutosEstimados };
}

/** Finds the goal and project that a task serves once its words have changed. */
function followingGoals(task: TaskRecord, changes: TaskChanges, { profile, projects }: TaskSurroundings): TaskChanges {
  if (!CONTENT.some((field) => changes[field] !== undefined)) return {};
  const alignment = evaluateGoalAlignment(task, profile);
  const found = task.idProyecto || changes.idProyecto !== undefined ? null : recognizeProjectForTask(task, projects);
  return {
    alineacionMetasScore: changes.alineacionMetasScore ?? alignment.alineacionMetasScore,
    feedbackIAMetas: changes.feedbackIAMetas || alignment.feedbackIAMetas,
    metaVinculada: changes.metaVinculada || (found ? goalOf(found) : alignment.metaVinculada),
    ...(found && { idProyecto: found.proyecto.idProyecto, ...recognitionFields(found) }),
  };
}

/** Says when a task was done. Who had no network then tells the server later, with the true time. */
function completionOf(changes: TaskChanges, now: Date): Partial<Pick<TaskRecord, 'fechaCompletada'>> {
  const { estado, fechaCompletada } = changes;
  if (estado === 'COMPLETADA') return { fechaCompletada: fechaCompletada ?? now.toISOString() };
  return estado === 'PENDIENTE' ? { fechaCompletada: null } : {};
}

/** Gives the changed task, and what the server is told: the changes, and what followed from them. */
export function changeTask(
  before: TaskRecord,
  changes: TaskChanges,
  surroundings: TaskSurroundings,
  now = new Date(),
): { task: TaskRecord; payload: TaskChanges } {
  const payload = { ...changes, ...followingTimes(before, changes), ...completionOf(changes, now) };
  const changed = { ...before, ...payload };
  const goals = followingGoals(changed, changes, surroundings);
  return {
    task: { ...changed, ...goals },
    payload: goals.idProyecto ? { ...payload, idProyecto: goals.idProyecto } : payload,
  };
}

/** Stands in for a changed task that this device doesn't know. */
export const unknownTask = (idTarea: number, changes: TaskChanges): TaskRecord =>
  newTask({ titulo: 'Tarea actualizada', minutosEstimados: 30, minutosDescansoSugerido: 5, ...changes }, { idTarea });

export const newSession = (request: SessionStartRequest, idSesion: number, now = new Date()): FocusSessionRecord => ({
  idSesion,
  idTarea: request.idTarea,
  estadoAnimoInicio: request.estadoAnimoInicio || 'ENFOCADO',
  minutosEstimadosInicial: request.minutosEstimados || 25,
  minutosDescansoRecomendado: request.minutosDescanso || 5,
  segundosTotalesInvertidos: 0,
  numeroExtensiones: 0,
  resultadoAlarma: 'EN_CURSO',
  fechaInicio: now.toISOString(),
  fechaFin: null,
  ...(request.autoActivadaFija && { autoActivadaFija: true }),
});

const endsSession = ({ completarTarea, resultadoAlarma }: SessionUpdateRequest) =>
  completarTarea || ['COMPLETADA_A_TIEMPO', 'PAUSADA', 'PAUSADA_MANUAL'].includes(resultadoAlarma);

export const changeSession = (
  session: FocusSessionRecord,
  update: SessionUpdateRequest,
  now = new Date(),
): FocusSessionRecord => ({
  ...session,
  segundosTotalesInvertidos: update.segundosTotalesInvertidos,
  numeroExtensiones: update.numeroExtensiones ?? session.numeroExtensiones,
  resultadoAlarma: update.resultadoAlarma || 'COMPLETADA_A_TIEMPO',
  calificacionDisfrute: update.calificacionDisfrute ?? session.calificacionDisfrute,
  fechaFin: endsSession(update) ? now.toISOString() : session.fechaFin,
});

export const focusMinutes = ({ segundosTotalesInvertidos }: Pick<SessionUpdateRequest, 'segundosTotalesInvertidos'>) =>
  Math.max(1, Math.round((segundosTotalesInvertidos || 0) / 60));

const countedMinutes = (session: FocusSessionRecord) => (session.segundosTotalesInvertidos ? focusMinutes(session) : 0);

/** Adds up what clocks have counted; together no more than the task takes, or than one of them has counted alone. */
const minutesTogether = ({ minutosEstimados }: TaskRecord, counted: readonly number[]) =>
  Math.min(
    counted.reduce((sum, minutes) => sum + minutes, 0),
    Math.max(minutosEstimados || 0, ...counted),
  );

/**
 * Adds a session's new minutes to its task: each report holds the session's whole time. Of all `sessions`, those that
 * began by themselves may have counted the same time on several devices.
 */
export function creditTask(
  task: TaskRecord,
  before: FocusSessionRecord,
  update: SessionUpdateRequest,
  sessions: readonly FocusSessionRecord[],
  now = new Date(),
): TaskRecord {
  const others = sessions
    .filter(({ idSesion, idTarea }) => idTarea === before.idTarea && idSesion !== before.idSesion)
    .filter(({ autoActivadaFija }) => autoActivadaFija && before.autoActivadaFija)
    .map(countedMinutes);
  const sumWith = (own: number) => minutesTogether(task, [...others, own]);
  const minutes = Math.max(0, sumWith(focusMinutes(update)) - sumWith(countedMinutes(before)));
  const extensions = Math.max(0, (update.numeroExtensiones || 0) - (before.numeroExtensiones || 0));
  return {
    ...task,
    minutosRealesAcumulados: (task.minutosRealesAcumulados || 0) + minutes,
    extensionesTiempo: (task.extensionesTiempo || 0) + extensions,
    ...(update.completarTarea && { estado: 'COMPLETADA', ...completionOf({ estado: 'COMPLETADA' }, now) }),
  };
}
