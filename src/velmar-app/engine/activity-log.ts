// One month, day by day: how much somebody focused, what got done and how they felt.
import { dosCifras } from '../../runtime/formato/texto';
import { nowClockText, todayIsoDate, toIsoDateText } from './clock';
import { hoursOf, sumOf } from './figures';
import {
  averageEnergy,
  dominantMood,
  type MoodPatterns,
  moodPatterns,
  patternsWith,
  timeBandOf,
} from './mood-patterns';
import {
  type InboxItem,
  isDone,
  isFixed,
  isOpenInboxItem,
  type MoodEntry,
  type MoodKey,
  type TaskRecord,
} from './planning-records';

export type ActivityLevel = 'SOBRESALIENTE' | 'CONSTANTE' | 'LIGERO' | 'SIN_REGISTRO';

type LoggedMood = Pick<
  MoodEntry,
  'idEstadoAnimo' | 'claveAnimo' | 'nivelEnergia' | 'franjaHoraria' | 'notaOpcional'
> & {
  /** HH:MM */
  hora: string;
};

/** A task in the log. The optional fields come from the server only. */
export type LoggedTask = Pick<
  TaskRecord,
  | 'idTarea'
  | 'titulo'
  | 'tipoTarea'
  | 'categoria'
  | 'estado'
  | 'horaInicio'
  | 'minutosEstimados'
  | 'minutosRealesAcumulados'
> &
  Partial<
    Pick<
      TaskRecord,
      'descripcion' | 'horaFin' | 'prioridad' | 'energiaRequerida' | 'minutosDescansoSugerido' | 'extensionesTiempo'
    >
  >;

type LoggedInboxItem = Pick<
  InboxItem,
  'idPendiente' | 'pensamiento' | 'complejidadNivel' | 'minutosRecomendados' | 'estado'
>;

export interface ActivityLogDay {
  /** YYYY-MM-DD */
  fecha: string;
  diaNumero: number;
  minutosEnfocados: number;
  minutosDescanso: number;
  sesionesCompletadas: number;
  tareasTotales: number;
  tareasCompletadas: number;
  tareasFijasCompletadas: number;
  tareasFlexCompletadas: number;
  pendientesBuzonResueltos: number;
  /** 0 to 100 */
  puntajeProductividad: number;
  nivelActividad: ActivityLevel;
  estadoAnimoDominante: MoodKey | null;
  energiaPromedioDia: number;
  registrosAnimo: LoggedMood[];
  tareasDetalle: LoggedTask[];
  pendientesBuzonDetalle: LoggedInboxItem[];
  retroalimentacionDia: string;
}

export interface ActivityLogMonth {
  /** YYYY-MM */
  mes: string;
  resumenMes: {
    diasActivos: number;
    minutosEnfocadosTotales: number;
    horasEnfocadasTotales: number;
    tareasCompletadas: number;
    tareasProgramadas: number;
    tasaCumplimientoPorcentaje: number;
    pendientesBuzonResueltos: number;
  };
  /** Patterns of all check-ins, not only this month's. */
  patronesAnimo24x7: MoodPatterns;
  recomendacionesEstrategicas: { id: string; titulo: string; detalle: string; tipo: string }[];
  dias: ActivityLogDay[];
}

export interface ActivitySource {
  tasks: readonly TaskRecord[];
  inbox: readonly InboxItem[];
  /** Newest first. */
  moods: readonly Partial<MoodEntry>[];
}

/** Points for a day on which somebody has said how they feel. */
const MOOD_POINTS = 5;

function levelOf(score: number): ActivityLevel {
  if (score >= 75) return 'SOBRESALIENTE';
  if (score >= 45) return 'CONSTANTE';
  return score > 0 ? 'LIGERO' : 'SIN_REGISTRO';
}

function logMood(entry: Partial<MoodEntry>, index: number, now: Date): LoggedMood {
  const hora = entry.horaSeleccion || nowClockText(now);
  return {
    idEstadoAnimo: entry.idEstadoAnimo ?? index + 1,
    claveAnimo: entry.claveAnimo || 'CALMA',
    nivelEnergia: entry.nivelEnergia || 3,
    hora,
    franjaHoraria: entry.franjaHoraria || timeBandOf(hora, now).franjaHoraria,
    notaOpcional: entry.notaOpcional ?? null,
  };
}

const logTask = (task: TaskRecord): LoggedTask => ({
  idTarea: task.idTarea,
  titulo: task.titulo,
  tipoTarea: task.tipoTarea,
  categoria: task.categoria,
  estado: task.estado,
  horaInicio: task.horaInicio,
  minutosEstimados: task.minutosEstimados,
  minutosRealesAcumulados: task.minutosRealesAcumulados,
});

const logInboxItem = (item: InboxItem): LoggedInboxItem => ({
  idPendiente: item.idPendiente,
  pensamiento: item.pensamiento,
  complejidadNivel: item.complejidadNivel,
  minutosRecomendados: item.minutosRecomendados,
  estado: item.estado,
});

function logDay(fecha: string, { tasks, inbox, moods }: ActivitySource, now: Date): ActivityLogDay {
  const isToday = (date: unknown) => toIsoDateText(date) === fecha;
  const dayTasks = tasks.filter(({ fechaProgramada }) => isToday(fechaProgramada));
  const done = dayTasks.filter(isDone);
  const minutes = sumOf(dayTasks, ({ minutosRealesAcumulados }) => minutosRealesAcumulados);
  // A thought belongs to the day on which it was closed; until then to that of its capture.
  const thoughts = inbox.filter(({ fechaResolucion, fechaCreacion }) => isToday(fechaResolucion || fechaCreacion));
  const closed = thoughts.filter((item) => !isOpenInboxItem(item)).length;
  const checkIns = moods.filter(({ fechaRegistro }) => isToday(fechaRegistro));
  const score = Math.min(
    100,
    Math.round((minutes / 90) * 50) + 18 * done.length + 10 * closed + (checkIns.length ? MOOD_POINTS : 0),
  );
  return {
    fecha,
    diaNumero: Number(fecha.slice(-2)),
    minutosEnfocados: minutes,
    minutosDescanso: Math.round(minutes * 0.2),
    sesionesCompletadas: minutes ? Math.max(1, Math.round(minutes / 25)) : 0,
    tareasTotales: dayTasks.length,
    tareasCompletadas: done.length,
    tareasFijasCompletadas: done.filter(isFixed).length,
    tareasFlexCompletadas: done.filter((task) => !isFixed(task)).length,
    pendientesBuzonResueltos: closed,
    puntajeProductividad: score,
    nivelActividad: levelOf(score),
    estadoAnimoDominante: dominantMood(checkIns),
    energiaPromedioDia: averageEnergy(checkIns),
    registrosAnimo: checkIns.map((entry, index) => logMood(entry, index, now)),
    tareasDetalle: dayTasks.map(logTask),
    pendientesBuzonDetalle: thoughts.map(logInboxItem),
    retroalimentacionDia: score
      ? `${minutes} min enfocados y ${done.length} tarea(s) completada(s).`
      : 'Sin sesiones registradas en esta fecha.',
  };
}

const wasActive = (day: ActivityLogDay) =>
  day.minutosEnfocados > 0 ||
  day.tareasCompletadas > 0 ||
  day.pendientesBuzonResueltos > 0 ||
  (day.registrosAnimo ?? []).length > 0;

function daysOf(month: string): string[] {
  const [year, number] = month.split('-').map(Number) as [number, number];
  const last = new Date(year, number, 0).getDate();
  return Array.from({ length: last }, (_, index) => `${month}-${dosCifras(index + 1)}`);
}

/** Sums up a month. Tasks of days to come don't count yet: nobody has missed them. */
function summaryOf(dias: readonly ActivityLogDay[], now: Date): ActivityLogMonth['resumenMes'] {
  const today = todayIsoDate(now);
  const past = dias.filter(({ fecha }) => fecha <= today);
  const minutes = sumOf(dias, ({ minutosEnfocados }) => minutosEnfocados);
  const done = sumOf(past, ({ tareasCompletadas }) => tareasCompletadas);
  const planned = sumOf(past, ({ tareasTotales }) => tareasTotales);
  return {
    diasActivos: dias.filter(wasActive).length,
    minutosEnfocadosTotales: minutes,
    horasEnfocadasTotales: hoursOf(minutes),
    tareasCompletadas: done,
    tareasProgramadas: planned,
    tasaCumplimientoPorcentaje: planned ? Math.round((done / planned) * 100) : 0,
    pendientesBuzonResueltos: sumOf(dias, ({ pendientesBuzonResueltos }) => pendientesBuzonResueltos),
  };
}

/** Works out a month that is written "2026-10"; anything else means the current one. */
export function activityLogMonth(source: ActivitySource, month?: string, now = new Date()): ActivityLogMonth {
  const mes = month && /^\d{4}-\d\d$/.test(month) ? month : todayIsoDate(now).slice(0, 7);
  const dias = daysOf(mes).map((day) => logDay(day, source, now));
  const patterns = moodPatterns(source.moods, undefined, now);
  return {
    mes,
    resumenMes: summaryOf(dias, now),
    patronesAnimo24x7: patterns,
    recomendacionesEstrategicas: [
      {
        id: 'rec-local-1',
        titulo: 'Ritmo Cronobiológico 24/7',
        detalle: patterns.consejoProductividadPersonalizado,
        tipo: 'BIORRITMO',
      },
    ],
    dias,
  };
}

function dayWith(day: ActivityLogDay, moods: readonly Partial<MoodEntry>[], now: Date): ActivityLogDay {
  const own = moods.filter(({ fechaRegistro }) => toIsoDateText(fechaRegistro) === day.fecha);
  if (!own.length) return day;
  const known = day.registrosAnimo ?? [];
  const registrosAnimo = [...own.map((entry, index) => logMood(entry, index, now)), ...known];
  const score = Math.min(100, day.puntajeProductividad + (known.length ? 0 : MOOD_POINTS));
  return {
    ...day,
    registrosAnimo,
    estadoAnimoDominante: dominantMood(registrosAnimo),
    energiaPromedioDia: averageEnergy(registrosAnimo),
    puntajeProductividad: score,
    nivelActividad: levelOf(score),
  };
}

/** Adds to the server's month the check-ins that only this device has. */
export function logWith(
  log: ActivityLogMonth,
  moods: readonly Partial<MoodEntry>[],
  now = new Date(),
): ActivityLogMonth {
  const dias = log.dias.map((day) => dayWith(day, moods, now));
  return {
    ...log,
    dias,
    resumenMes: summaryOf(dias, now),
    patronesAnimo24x7: patternsWith(log.patronesAnimo24x7, moods, now),
  };
}
