// Reminds a person of today's plan when the server can't.
import { porClave } from '../../runtime/orden';
import { clockPrefixMinutes, minuteOfDay, nowClockText, todayIsoDate, toIsoDateText } from './clock';
import {
  type CachedReminders,
  type FixedTaskNow,
  type InboxItem,
  isDone,
  isFixed,
  isOpenInboxItem,
  type ReminderItem,
  type RemindersEvaluation,
  type TaskRecord,
} from './planning-records';
import { newTempId } from './temp-ids';

/** The id of the overview that stands in for reminders while there are none. */
const SUMMARY_ID = -1;

const minuteOf = (time: string | null) => clockPrefixMinutes(time) ?? 0;
const byStart = (one: TaskRecord, other: TaskRecord) =>
  porClave(one.horaInicio || '99:99', other.horaInicio || '99:99');

function openTasksOf(tasks: readonly TaskRecord[], today: string) {
  const open = tasks.filter((task) => task.fechaProgramada === today && !isDone(task));
  return {
    fixed: open.filter(isFixed).sort(byStart),
    flexible: open.filter((task) => !isFixed(task)),
  };
}

/** Tells whether a task has still to begin. */
export const isToCome = ({ horaInicio }: Pick<TaskRecord, 'horaInicio'>, now = new Date()) =>
  (horaInicio || '00:00') > nowClockText(now);

export const isOfToday = ({ fechaEnvio }: ReminderItem, now = new Date()) =>
  toIsoDateText(fechaEnvio) === todayIsoDate(now);

/** Tells whether a reminder is news: one of an earlier day isn't, even unread. */
export const isNew = (reminder: ReminderItem, now = new Date()) => !reminder.leido && isOfToday(reminder, now);

function runningNow(task: TaskRecord, minute: number): FixedTaskNow[] {
  const { horaInicio, horaFin } = task;
  if (!horaInicio) return [];
  const start = minuteOf(horaInicio);
  const minutosEstimados = task.minutosEstimados || 50;
  const end = minuteOf(horaFin) > start ? minuteOf(horaFin) : start + minutosEstimados;
  if (minute < start || minute >= end) return [];
  return [
    {
      idTarea: task.idTarea,
      titulo: task.titulo,
      horaInicio,
      horaFin: horaFin || null,
      minutosEstimados,
      minutosDescansoSugerido: task.minutosDescansoSugerido || 10,
      segundosTranscurridosDesdeHoraInicio: (minute - start) * 60,
    },
  ];
}

const HOUR_MS = 3_600_000;

/** Tells whether a notice still holds: a task is announced until it begins, and in progress until it ends. */
export function isTimely(reminder: ReminderItem, tasks: readonly TaskRecord[], now = new Date()): boolean {
  if (!isOfToday(reminder, now)) return false;
  const { tipoRecordatorio, idTarea, fechaEnvio } = reminder;
  const task = tasks.find((one) => one.idTarea === idTarea);
  if (task && isDone(task)) return false;
  const minute = minuteOfDay(now);
  if (task && tipoRecordatorio === 'PREVIO_FIJA') return minuteOf(task.horaInicio) >= minute;
  if (task && tipoRecordatorio === 'AUTO_INICIO_FIJA') return runningNow(task, minute).length > 0;
  return now.getTime() - Date.parse(fechaEnvio) < HOUR_MS;
}

const newReminder = (
  fields: Pick<ReminderItem, 'idRecordatorio' | 'idTarea' | 'tipoRecordatorio' | 'titulo' | 'mensaje'>,
  now: Date,
): ReminderItem => ({ ...fields, leido: false, fechaEnvio: now.toISOString() });

/** Makes a reminder of each fixed task that starts soon, unless there was one today. */
function dueSoon(fixed: readonly TaskRecord[], known: readonly ReminderItem[], now: Date): ReminderItem[] {
  const minute = minuteOf(nowClockText(now));
  const warned = known.filter(
    (reminder) =>
      reminder.tipoRecordatorio === 'PREVIO_FIJA' && reminder.idRecordatorio !== SUMMARY_ID && isOfToday(reminder, now),
  );
  const created: ReminderItem[] = [];
  for (const { idTarea, titulo, horaInicio, recordatorioMinAntes } of fixed) {
    const wait = minuteOf(horaInicio) - minute;
    const isSoon = horaInicio && wait >= 0 && wait <= (recordatorioMinAntes || 15);
    if (!isSoon || warned.some((reminder) => reminder.idTarea === idTarea)) continue;
    const reminder = {
      idRecordatorio: newTempId([...known, ...created].map(({ idRecordatorio }) => idRecordatorio)),
      idTarea,
      tipoRecordatorio: 'PREVIO_FIJA' as const,
      titulo: `Próximo bloque fijo: ${titulo}`,
      mensaje: wait
        ? `Inicia en ${wait} min (${horaInicio}). Prepara tu espacio de enfoque.`
        : `Tu compromiso fijo inicia ahora (${horaInicio}).`,
    };
    created.push(newReminder(reminder, now));
  }
  return created;
}

const chooseByMood = 'Elige tu estado de ánimo para recibir una recomendación e iniciar tu reloj Flowtime.';

function summaryOf(
  next: TaskRecord | null,
  flexible: readonly TaskRecord[],
  thoughts: readonly InboxItem[],
  now: Date,
): ReminderItem[] {
  const summary = (fields: Omit<Parameters<typeof newReminder>[0], 'idRecordatorio'>) => [
    newReminder({ idRecordatorio: SUMMARY_ID, ...fields }, now),
  ];
  if (next)
    return summary({
      idTarea: next.idTarea,
      tipoRecordatorio: 'PREVIO_FIJA',
      titulo: `Próximo bloque fijo: ${next.titulo}`,
      mensaje: `Programado a las ${next.horaInicio || '09:00'}. Todo listo incluso sin conexión.`,
    });
  if (flexible[0])
    return summary({
      idTarea: flexible[0].idTarea,
      tipoRecordatorio: 'HORARIO_FLEX',
      titulo: `Tienes ${flexible.length} misión(es) flexible(s) disponibles hoy`,
      mensaje: chooseByMood,
    });
  if (!thoughts.length) return [];
  return summary({
    idTarea: null,
    tipoRecordatorio: 'PULSO_BUZON_PENDIENTES',
    titulo: `Tienes ${thoughts.length} pendiente(s) en tu Buzón Nube`,
    mensaje: chooseByMood,
  });
}

interface Evaluated {
  evaluation: RemindersEvaluation;
  /** Reminders that the device keeps from now on; the same object as before when none was added. */
  stored: CachedReminders | null;
}

export function evaluateReminders(
  {
    tasks,
    inbox,
    stored,
  }: { tasks: readonly TaskRecord[]; inbox: readonly InboxItem[]; stored: CachedReminders | null },
  now = new Date(),
): Evaluated {
  const time = nowClockText(now);
  const { fixed, flexible } = openTasksOf(tasks, todayIsoDate(now));
  const thoughts = inbox.filter(isOpenInboxItem);
  const next = fixed.find((task) => isToCome(task, now)) ?? null;

  const known = stored?.recordatorios ?? [];
  const alerts = dueSoon(fixed, known, now);
  const raised = [...alerts].reverse().concat(known);
  const recordatorios = raised.length || stored?.allRead ? raised : summaryOf(next, flexible, thoughts, now);
  return {
    evaluation: {
      horaLocalHHMM: time,
      resumenHoy: {
        fijasPendientes: fixed.length,
        flexPendientes: flexible.length,
        buzonPendientes: thoughts.length,
        proximaFija: next && {
          idTarea: next.idTarea,
          titulo: next.titulo,
          horaInicio: next.horaInicio || '09:00',
          horaFin: next.horaFin || null,
          minutosEstimados: next.minutosEstimados || 50,
        },
        pendienteDestacadoBuzon: thoughts[0] ?? null,
        tareasFijasEnHoraActual: fixed.flatMap((task) => runningNow(task, minuteOf(time))),
      },
      alertasNuevas: alerts,
      recordatorios,
    },
    stored: recordatorios.length > known.length ? { ...stored, recordatorios } : stored,
  };
}

export const withAllRead = (stored: CachedReminders | null) => ({
  ...stored,
  recordatorios: (stored?.recordatorios ?? []).map((reminder) => ({ ...reminder, leido: true })),
  allRead: true,
});
