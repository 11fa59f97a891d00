// Suggests what to do next in somebody's mood.
import { redondear } from '../../runtime/formato/redondear';
import { todayIsoDate } from './clock';
import { sumOf } from './figures';
import { type MoodPatterns, moodPatterns, type TimeBandInfo, timeBandOf } from './mood-patterns';
import {
  type Energy,
  type InboxItem,
  isDone,
  isFixed,
  isOpenInboxItem,
  type MoodEntry,
  type MoodKey,
  type RecommendedTask,
  type TaskCategory,
  type TaskRecord,
} from './planning-records';

interface MoodProfile {
  etiqueta: string;
  /** 1 to 5 */
  nivelEnergia: number;
  energiaIdeal: Energy[];
  categoriasAfines: TaskCategory[];
  minutosBase: number;
  descansoBase: number;
  tip: string;
  accionBienestar: string;
}

export interface MoodAnswers {
  claridadMental: 'DESPEJADA' | 'ESTABLE' | 'NUBLADA';
  energiaFisica: 'ALTA' | 'MEDIA' | 'BAJA';
  intencionAvance: 'RETO_PROFUNDO' | 'FLUJO_LIGERO' | 'DESAHOGO_MENTAL';
  notaBreve: string;
}

export interface MoodRequest {
  claveAnimo?: MoodKey;
  respuestasPreguntas?: Partial<MoodAnswers>;
  nivelEnergia?: number;
  /** HH:MM */
  horaSeleccion?: string;
  /** The day whose tasks are preferred. */
  fecha?: string;
  notaOpcional?: string | null;
}

interface Suggested {
  /** At most 99. */
  compatibilidadScore: number;
  razonRecomendacion: string;
}
export type SuggestedTask = RecommendedTask & Suggested;
type SuggestedInboxItem = InboxItem & Suggested;

export interface MoodRecommendation extends Pick<MoodEntry, 'idEstadoAnimo' | 'fechaRegistro'> {
  concienciaHoraria: TimeBandInfo;
  respuestasEvaluadas: MoodAnswers;
  estadoAnimo: Pick<MoodProfile, 'etiqueta' | 'nivelEnergia' | 'tip' | 'accionBienestar'> & {
    clave: MoodKey;
    minutosSugeridosBase: number;
    descansoSugeridoBase: number;
  };
  tareaRecomendada: SuggestedTask | null;
  alternativasFlex: SuggestedTask[];
  pendienteBuzonRecomendado: SuggestedInboxItem | null;
  alternativasBuzon: SuggestedInboxItem[];
  patronesAnimo24x7: MoodPatterns;
}

const moodProfiles: Record<MoodKey, MoodProfile> = {
  ALEGRE: {
    etiqueta: 'Alegre y con entusiasmo',
    nivelEnergia: 5,
    energiaIdeal: ['ALTA', 'MEDIA'],
    categoriasAfines: ['CREATIVO', 'EMPRENDIMIENTO', 'TRABAJO', 'ESTUDIO'],
    minutosBase: 40,
    descansoBase: 8,
    tip: 'Traes impulso del bueno: úsalo en algo que de verdad te importe. Elige una sola misión y dale 40 minutos seguidos.',
    accionBienestar: 'Al terminar, cuéntale tu avance a alguien que se alegre contigo.',
  },
  ENFOCADO: {
    etiqueta: 'Enfocado y con claridad mental',
    nivelEnergia: 5,
    energiaIdeal: ['ALTA', 'MEDIA'],
    categoriasAfines: ['ESTUDIO', 'TRABAJO', 'EMPRENDIMIENTO', 'CREATIVO'],
    minutosBase: 45,
    descansoBase: 10,
    tip: 'Tu mente está lista para lo difícil. Empieza por la misión que más has pospuesto y protege 45 minutos sin interrupciones.',
    accionBienestar: 'Silencia las notificaciones y deja el celular fuera de tu vista durante el bloque.',
  },
  CALMA: {
    etiqueta: 'En calma y armonía',
    nivelEnergia: 3,
    energiaIdeal: ['MEDIA', 'SUAVE'],
    categoriasAfines: ['ESTUDIO', 'PERSONAL', 'BIENESTAR', 'EMPRENDIMIENTO'],
    minutosBase: 35,
    descansoBase: 7,
    tip: 'La calma también avanza. Toma una misión a buen ritmo y deja que un paso lleve al siguiente.',
    accionBienestar: 'Pon música tranquila a volumen bajo mientras trabajas.',
  },
  CREATIVO: {
    etiqueta: 'Creativo e inspirado',
    nivelEnergia: 4,
    energiaIdeal: ['ALTA', 'MEDIA'],
    categoriasAfines: ['CREATIVO', 'EMPRENDIMIENTO', 'ESTUDIO', 'PERSONAL'],
    minutosBase: 40,
    descansoBase: 8,
    tip: 'Las ideas llegan solas: dales forma antes de juzgarlas. Primero produce; ya corregirás después.',
    accionBienestar: 'Anota en tu Buzón las ideas sueltas que aparezcan, para no perderlas ni perder el hilo.',
  },
  CANSADO: {
    etiqueta: 'Cansado o con batería baja',
    nivelEnergia: 2,
    energiaIdeal: ['SUAVE'],
    categoriasAfines: ['BIENESTAR', 'PERSONAL', 'HOGAR'],
    minutosBase: 20,
    descansoBase: 8,
    tip: 'Hoy no toca forzar la marcha. Un bloque de 20 minutos en algo sencillo ya cuenta como avance.',
    accionBienestar: 'Estira cuello y espalda, y toma un vaso de agua antes de empezar.',
  },
  TRISTE: {
    etiqueta: 'Sensible o con ánimo bajo',
    nivelEnergia: 2,
    energiaIdeal: ['SUAVE', 'MEDIA'],
    categoriasAfines: ['BIENESTAR', 'PERSONAL', 'CREATIVO'],
    minutosBase: 20,
    descansoBase: 8,
    tip: 'Está bien ir despacio. Elige algo amable contigo, de 15 o 20 minutos, y date permiso de parar ahí.',
    accionBienestar: 'Respira hondo tres veces y escríbele a alguien de tu confianza.',
  },
  ANSIOSO: {
    etiqueta: 'Ansioso o con mente acelerada',
    nivelEnergia: 3,
    energiaIdeal: ['SUAVE', 'MEDIA'],
    categoriasAfines: ['HOGAR', 'PERSONAL', 'BIENESTAR'],
    minutosBase: 25,
    descansoBase: 7,
    tip: 'Una cosa a la vez. Una tarea concreta que puedas terminar en 25 minutos le baja el ruido a la mente.',
    accionBienestar: 'Inhala en 4 tiempos, sostén 4 y exhala en 6; repítelo cinco veces.',
  },
  ABRUMADO: {
    etiqueta: 'Abrumado por varios pendientes',
    nivelEnergia: 2,
    energiaIdeal: ['SUAVE', 'MEDIA'],
    categoriasAfines: ['PERSONAL', 'ESTUDIO', 'TRABAJO'],
    minutosBase: 20,
    descansoBase: 6,
    tip: 'No tienes que resolverlo todo hoy. Escoge el pendiente más pequeño y ciérralo en 15 minutos: uno menos pesa menos.',
    accionBienestar: 'Despeja tu mesa y deja a la vista solo lo que necesitas para este paso.',
  },
};

function moodOfAnswers({ claridadMental, energiaFisica }: MoodAnswers): MoodKey {
  if (claridadMental === 'NUBLADA') return energiaFisica === 'BAJA' ? 'ABRUMADO' : 'ANSIOSO';
  if (energiaFisica === 'BAJA') return 'CANSADO';
  if (claridadMental === 'DESPEJADA') return energiaFisica === 'ALTA' ? 'ENFOCADO' : 'CREATIVO';
  return 'CALMA';
}

function energyLevelOf(usual: number, { energiaFisica, claridadMental }: MoodAnswers): number {
  const low = (level: number) => Math.max(1, Math.min(2, level));
  let level = usual;
  if (energiaFisica === 'ALTA') level = Math.min(5, Math.max(4, level));
  if (energiaFisica === 'BAJA') level = low(level);
  if (claridadMental === 'NUBLADA') level = low(level);
  if (claridadMental === 'DESPEJADA' && level < 4) level += 1;
  return level;
}

/** The person's state, which suggestions are weighed against. */
interface Situation {
  profile: MoodProfile;
  level: number;
  intention: MoodAnswers['intencionAvance'];
  /** HH:MM */
  time: string;
}

const totalOf = (points: readonly number[]) =>
  Math.min(
    99,
    sumOf([65, ...points], (value) => value),
  );
const bestFirst = (one: Suggested, other: Suggested) => other.compatibilidadScore - one.compatibilidadScore;

/** Gives points to a task for the kind of progress that the person wants. */
function pointsOfIntention({ intention }: Situation, { prioridad, energiaRequerida, minutosEstimados }: TaskRecord) {
  const isSoft = energiaRequerida === 'SUAVE';
  if (intention === 'RETO_PROFUNDO') return prioridad === 'ALTA' ? 10 : 0;
  if (intention === 'FLUJO_LIGERO') return isSoft || (minutosEstimados || 25) <= 25 ? 12 : 0;
  return intention === 'DESAHOGO_MENTAL' && isSoft ? 14 : 0;
}

function suggestTask(task: TaskRecord, situation: Situation): SuggestedTask {
  const { profile, level, time } = situation;
  const { energiaRequerida, categoria, prioridad, minutosEstimados } = task;
  const score = totalOf([
    profile.energiaIdeal.includes(energiaRequerida) ? 18 : 0,
    profile.categoriasAfines.includes(categoria) ? 10 : 0,
    prioridad === 'ALTA' && level >= 4 ? 8 : 0,
    energiaRequerida === 'SUAVE' && level <= 2 ? 12 : 0,
    pointsOfIntention(situation, task),
    task.alineacionMetasScore >= 75 ? 6 : 0,
  ]);
  const minutes =
    level <= 2 ? Math.min(minutosEstimados || 25, profile.minutosBase) : minutosEstimados || profile.minutosBase;
  return {
    ...task,
    compatibilidadScore: score,
    razonRecomendacion: `Ideal a las ${time}: sintonía ${score}% con tu estado "${profile.etiqueta}" (energía ${(energiaRequerida ?? '').toLowerCase()}, bloque sugerido de ${minutes} min).`,
    minutosRecomendadosAnimo: minutes,
    descansoRecomendadoAnimo: Math.max(5, redondear(minutes * 0.22, 0)),
  };
}

function pointsOfComplexity({ level, intention }: Situation, { complejidadNivel }: InboxItem): number {
  if (level <= 2 || intention === 'DESAHOGO_MENTAL') return { BAJA: 28, MEDIA: 14, ALTA: 0 }[complejidadNivel] ?? 0;
  if (level >= 4 || intention === 'RETO_PROFUNDO') return { BAJA: 0, MEDIA: 16, ALTA: 26 }[complejidadNivel] ?? 0;
  return 18;
}

const suggestInboxItem = (item: InboxItem, situation: Situation): SuggestedInboxItem => ({
  ...item,
  compatibilidadScore: totalOf([pointsOfComplexity(situation, item)]),
  razonRecomendacion: `Pendiente de tu Buzón (${(item.complejidadNivel ?? '').toLowerCase()}, ${item.minutosRecomendados} min): excelente opción a las ${situation.time}.`,
});

/** Picks flexible tasks of the day, else overdue ones. */
function candidatesOf(tasks: readonly TaskRecord[], day: string): TaskRecord[] {
  const due = tasks.filter((task) => !isDone(task) && !isFixed(task) && task.fechaProgramada <= day);
  const ofTheDay = due.filter(({ fechaProgramada }) => fechaProgramada === day);
  return ofTheDay.length ? ofTheDay : due;
}

const KEPT_CHECK_INS = 120;

export interface MoodSource {
  tasks: readonly TaskRecord[];
  inbox: readonly InboxItem[];
  /** Check-ins answered on this device, newest first. */
  history: readonly MoodEntry[];
  /** Check-ins that the server knows. */
  recent: readonly MoodEntry[];
}

/** Gives the suggestion, and the device's check-ins with this one. */
export function recommendByMood(
  { tasks, inbox, history, recent }: MoodSource,
  request: MoodRequest,
  now = new Date(),
): { recommendation: MoodRecommendation; history: MoodEntry[] } {
  const band = timeBandOf(request.horaSeleccion, now);
  const given = request.respuestasPreguntas ?? {};
  const answers: MoodAnswers = {
    claridadMental: given.claridadMental || 'ESTABLE',
    energiaFisica: given.energiaFisica || 'MEDIA',
    intencionAvance: given.intencionAvance || 'FLUJO_LIGERO',
    notaBreve: given.notaBreve || '',
  };
  const mood = request.claveAnimo || moodOfAnswers(answers);
  const profile = moodProfiles[mood] ?? moodProfiles.ENFOCADO;
  const level = energyLevelOf(request.nivelEnergia || profile.nivelEnergia, answers);
  const situation = { profile, level, intention: answers.intencionAvance, time: band.horaExacta };

  const suggestedTasks = candidatesOf(tasks, request.fecha || todayIsoDate(now))
    .map((task) => suggestTask(task, situation))
    .sort(bestFirst);
  const suggestedItems = inbox
    .filter(isOpenInboxItem)
    .map((item) => suggestInboxItem(item, situation))
    .sort(bestFirst);

  const entry: MoodEntry = {
    idEstadoAnimo: -now.getTime(),
    claveAnimo: mood,
    nivelEnergia: level,
    tipEntregado: profile.tip,
    accionBienestar: profile.accionBienestar,
    horaSeleccion: band.horaExacta,
    franjaHoraria: band.franjaHoraria,
    notaOpcional: request.notaOpcional ?? null,
    fechaRegistro: now.toISOString(),
  };
  const kept = [entry, ...history].slice(0, KEPT_CHECK_INS);
  return {
    history: kept,
    recommendation: {
      idEstadoAnimo: entry.idEstadoAnimo,
      fechaRegistro: entry.fechaRegistro,
      concienciaHoraria: band,
      respuestasEvaluadas: answers,
      estadoAnimo: {
        clave: mood,
        etiqueta: profile.etiqueta,
        nivelEnergia: level,
        tip: profile.tip,
        accionBienestar: profile.accionBienestar,
        minutosSugeridosBase: profile.minutosBase,
        descansoSugeridoBase: profile.descansoBase,
      },
      tareaRecomendada: suggestedTasks[0] ?? null,
      alternativasFlex: suggestedTasks.slice(1, 4),
      pendienteBuzonRecomendado: suggestedItems[0] ?? null,
      alternativasBuzon: suggestedItems.slice(1, 5),
      patronesAnimo24x7: moodPatterns([...kept, ...recent], band.horaExacta, now),
    },
  };
}
