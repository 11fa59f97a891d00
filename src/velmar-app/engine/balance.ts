// Works out how loaded a day is, as a traffic light with calm words.
import { redondear } from '../../runtime/formato/redondear';
import { pluralizar } from '../../runtime/formato/texto';
import { todayIsoDate, toIsoDateText } from './clock';
import { hoursOf, sumOf } from './figures';
import {
  type InboxItem,
  isDone,
  isFixed,
  isOpenInboxItem,
  type MoodEntry,
  type MoodKey,
  type TaskRecord,
} from './planning-records';

export type BalanceColor = 'VERDE' | 'NARANJA' | 'ROJO';

interface ReliefAction {
  clave: string;
  etiqueta: string;
  descripcion: string;
  idsTareasVencidas?: number[];
}

interface BalanceMetrics {
  /** YYYY-MM-DD */
  fechaReferencia: string;
  tareasVencidas: number;
  tareasPendientesHoy: number;
  tareasCompletadasHoy: number;
  minutosComprometidosHoy: number;
  minutosEnfocadosHoy: number;
  pendientesBuzonActivos: number;
  ultimoAnimo: MoodKey | null;
}

export interface BalanceReading {
  color: BalanceColor;
  /** 5 to 100 */
  puntajeEquilibrio: number;
  indiceCarga: number;
  tituloEstado: string;
  subtituloConciencia: string;
  mensajeEmpatico: string;
  filosofiaVelmar: string;
  factoresDetectados: string[];
  metricas: BalanceMetrics;
  idsTareasVencidas: number[];
  accionesAlivio: ReliefAction[];
}

const texts: Record<BalanceColor, Pick<BalanceReading, 'tituloEstado' | 'subtituloConciencia' | 'mensajeEmpatico'>> = {
  VERDE: {
    tituloEstado: 'Equilibrio saludable: todo marcha en armonía',
    subtituloConciencia: 'Semáforo en verde · Claridad y ritmo sostenible',
    mensajeEmpatico:
      'Tu carga actual fluye con espacio para respirar. Continúa a tu propio ritmo; recuerda que Velmar te acompaña como una extensión natural de tu mente, nunca como una exigencia.',
  },
  NARANJA: {
    tituloEstado: 'Atención suave: estás cerca de saturar tu equilibrio',
    subtituloConciencia: 'Semáforo en naranja · Ajuste preventivo sin presión',
    mensajeEmpatico:
      'Tu semana empieza a acumular carga y aún estás a excelente tiempo de aligerarla. Tómalo solo como un radar tranquilo en tu muñeca: mover un par de bloques a mañana devolverá ligereza a tu día.',
  },
  ROJO: {
    tituloEstado: 'Sobrecarga detectada: momento de soltar peso sin culpa',
    subtituloConciencia: 'Semáforo en rojo · Señal tranquila para recuperar aire',
    mensajeEmpatico:
      'Hay demasiados frentes abiertos al mismo tiempo y no tienes por qué cargarlos todos hoy. Este aviso no es un regaño ni una prisa: es un espejo amable para que sueltes lo secundario, reprogrames lo vencido y elijas un solo paso ligero.',
  },
};

const isOpen = ({ estado }: TaskRecord) => estado === 'PENDIENTE' || estado === 'EN_PROGRESO';

/** Tells whether a task is overdue. Only flexible ones are: a class whose hour has passed is no work to be done. */
const isOverdue = (task: TaskRecord, date: string) =>
  isOpen(task) && !isFixed(task) && task.fechaProgramada !== '' && task.fechaProgramada < date;
const wornOut: (MoodKey | null)[] = ['ANSIOSO', 'CANSADO'];

function loadIndexOf(metrics: BalanceMetrics): number {
  const { tareasVencidas, minutosComprometidosHoy, pendientesBuzonActivos, ultimoAnimo } = metrics;
  const mood = ultimoAnimo === 'ABRUMADO' ? 18 : wornOut.includes(ultimoAnimo) ? 10 : 0;
  const load =
    Math.min(42, 8 * tareasVencidas) +
    Math.min(34, redondear((minutosComprometidosHoy * 34) / 480, 0)) +
    Math.min(20, redondear((pendientesBuzonActivos * 20) / 12, 0)) +
    mood;
  const relief = metrics.tareasCompletadasHoy >= 2 ? 8 : 0;
  return Math.min(100, Math.max(0, load - relief));
}

function colorOf(metrics: BalanceMetrics, index: number): BalanceColor {
  const { tareasVencidas: overdue, minutosComprometidosHoy: planned, pendientesBuzonActivos: thoughts } = metrics;
  const isOverwhelmed = metrics.ultimoAnimo === 'ABRUMADO';
  const isTooMuch = overdue >= 5 || planned >= 480 || thoughts >= 12 || index >= 68;
  if (isTooMuch || (isOverwhelmed && (overdue >= 3 || planned >= 330 || thoughts >= 8))) return 'ROJO';
  const isMuch = overdue >= 2 || planned >= 270 || thoughts >= 6;
  return isMuch || isOverwhelmed || wornOut.includes(metrics.ultimoAnimo) ? 'NARANJA' : 'VERDE';
}

function signalsOf(metrics: BalanceMetrics): string[] {
  const { tareasVencidas, minutosComprometidosHoy, tareasPendientesHoy, pendientesBuzonActivos } = metrics;
  const signals = [
    tareasVencidas > 0 &&
      `${pluralizar(tareasVencidas, 'actividad pendiente', 'actividades pendientes')} de días anteriores`,
    minutosComprometidosHoy > 0 &&
      `${hoursOf(minutosComprometidosHoy)} h estimadas aún pendientes para hoy (${tareasPendientesHoy} bloques)`,
    pendientesBuzonActivos > 0 &&
      `${pluralizar(pendientesBuzonActivos, 'idea abierta', 'ideas abiertas')} en Buzón Nube`,
  ].filter((signal) => signal !== false);
  return signals.length ? signals : ['Agenda despejada y sin acumulación de pendientes'];
}

function reliefFor(color: BalanceColor, overdue: number[]): ReliefAction[] {
  const reschedule: ReliefAction = {
    clave: 'REPROGRAMAR_VENCIDAS_HOY',
    etiqueta: `Traer o mover ${pluralizar(overdue.length, 'pendiente atrasado', 'pendientes atrasados')} sin culpa`,
    descripcion: 'Reubica las tareas de días pasados a mañana para limpiar el ruido visual.',
    idsTareasVencidas: overdue,
  };
  const gentle: ReliefAction[] =
    color === 'VERDE'
      ? [
          {
            clave: 'CONSERVAR_RITMO',
            etiqueta: 'Disfrutar tu bloque actual con calma',
            descripcion: 'Tu agenda está bien calibrada; protege tus pausas y tu energía.',
          },
        ]
      : [
          {
            clave: 'RULETA_VICTORIA_SUAVE',
            etiqueta: 'Girar ruleta para elegir 1 paso ligero',
            descripcion: 'Evita la parálisis por análisis dejando que Velmar te proponga una sola actividad.',
          },
          {
            clave: 'VACIAR_MENTE_BUZON',
            etiqueta: 'Descargar pendientes por voz en el buzón',
            descripcion: 'Saca las preocupaciones de tu cabeza en segundos sin obligarte a agendarlas hoy.',
          },
        ];
  return overdue.length ? [reschedule, ...gentle] : gentle;
}

interface BalanceSource {
  tasks: readonly TaskRecord[];
  inbox: readonly InboxItem[];
  /** Newest first. */
  moods: readonly Partial<MoodEntry>[];
  /** Overdue tasks of which only the ids are known. */
  overdueElsewhere?: readonly number[];
}

/** Gives somebody's last mood of a day: that of another day says nothing about it. */
export function moodOn(date: string, moods: BalanceSource['moods']): MoodKey | null {
  const last = moods.find(({ fechaRegistro }) => toIsoDateText(fechaRegistro) === date);
  return (last?.claveAnimo?.toUpperCase() as MoodKey | undefined) || null;
}

function readingOf(metricas: BalanceMetrics, idsTareasVencidas: number[]): BalanceReading {
  const indiceCarga = loadIndexOf(metricas);
  const color = colorOf(metricas, indiceCarga);
  return {
    color,
    puntajeEquilibrio: Math.max(5, 100 - indiceCarga),
    indiceCarga,
    ...texts[color],
    filosofiaVelmar: 'Velmar es una extremidad de apoyo para tu claridad mental, jamás una carga.',
    factoresDetectados: signalsOf(metricas),
    metricas,
    idsTareasVencidas,
    accionesAlivio: reliefFor(color, idsTareasVencidas),
  };
}

/** Reads the same counts anew for another mood. */
export const withMood = (reading: BalanceReading, ultimoAnimo: MoodKey | null): BalanceReading =>
  reading.metricas.ultimoAnimo === ultimoAnimo
    ? reading
    : readingOf({ ...reading.metricas, ultimoAnimo }, reading.idsTareasVencidas);

export function readBalance(source: BalanceSource, date = todayIsoDate()): BalanceReading {
  const { tasks, inbox, moods, overdueElsewhere = [] } = source;
  const ofTheDay = tasks.filter(({ fechaProgramada }) => fechaProgramada === date);
  const openOfTheDay = ofTheDay.filter(isOpen);
  const overdue = tasks.filter((task) => isOverdue(task, date));
  const idsTareasVencidas = [...overdue.map(({ idTarea }) => idTarea), ...overdueElsewhere];
  const metricas: BalanceMetrics = {
    fechaReferencia: date,
    tareasVencidas: idsTareasVencidas.length,
    tareasPendientesHoy: openOfTheDay.length,
    tareasCompletadasHoy: ofTheDay.filter(isDone).length,
    minutosComprometidosHoy: sumOf(openOfTheDay, ({ minutosEstimados }) => Number(minutosEstimados) || 30),
    minutosEnfocadosHoy: sumOf(ofTheDay, ({ minutosRealesAcumulados }) => minutosRealesAcumulados),
    pendientesBuzonActivos: inbox.filter(isOpenInboxItem).length,
    ultimoAnimo: moodOn(date, moods),
  };
  return readingOf(metricas, idsTareasVencidas);
}
