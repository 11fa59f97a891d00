// Stands in for the goals coach without a network: notes what people tell of their life, and answers by fixed rules.

import { todayIsoDate } from './clock';
import type { CoachChatMessage, LifeProfile, LifeProfileBundle } from './life-profile';
import { lifePillars } from './pillars';
import type { TaskRecord } from './planning-records';
import { bandOf } from './time-bands';
import { wordFinder } from './words';

export interface CoachChatRequest {
  mensaje?: string;
  generarRutina?: boolean;
  /** The day that the agenda shows. */
  fechaReferencia?: string;
  /** True where the device has made the routine already. */
  skipRutinaSync?: boolean;
}

export interface RoutineResult {
  /** YYYY-MM-DD */
  fechaProgramada: string;
  totalCreadas: number;
  tareasCreadas: TaskRecord[];
}

export interface CoachChatAnswer {
  respuesta: CoachChatMessage;
  perfil: LifeProfile;
  etiquetasDetectadas: string[];
  rutinaGenerada: RoutineResult | null;
  mensajesChat: CoachChatMessage[];
}

const findMethod = wordFinder(
  'club de las 5, 5am, 5 am, cuatro pilares, 4 pilares, imperios interiores, 20/20/20, mindset, heartset, healthset, soulset',
);
const findStructure = wordFinder('smart, okr, indicador, medible, estructurar mis objetivos');
const asksForRoutine =
  /\b(?:gen[eé]ra(?:r|me)?\s+(?:(?:mi|una)\s+)?rutina|cr[eé]a(?:r|me)?\s+mis\s+tareas|armar\s+mi\s+d[ií]a)\b/i;
const beginsLikeQuestion =
  /^(?:¿|c[oó]mo|qu[eé]\s|por\s+qu[eé]|gu[ií]ame|ay[uú]dame|expl[ií]came|dame\s+un\s+diagn[oó]stico)/i;

interface Sign {
  find: (text: string) => string[];
  tag: string;
  changes: Partial<LifeProfile>;
}

const habits: Sign[] = [
  { find: wordFinder('trabajo, trabajar, oficina, empleo, clientes'), tag: 'Trabaja', changes: { trabaja: true } },
  {
    find: wordFinder('estudio, estudiar, universidad, escuela, carrera, examen, clases'),
    tag: 'Estudia',
    changes: { estudia: true },
  },
  {
    find: wordFinder('ejercicio, gym, gimnasio, correr, entrenar, deporte, pesas'),
    tag: 'Hace ejercicio',
    changes: { haceEjercicio: true },
  },
];
/** Signs of the hours with most energy; only the first one found counts. */
const bestHours: Sign[] = [
  {
    find: wordFinder('mañana, temprano, madrugar'),
    tag: 'Pico de energía: Mañana',
    changes: { horarioPicoEnergia: 'MANANA' },
  },
  { find: wordFinder('tarde'), tag: 'Pico de energía: Tarde', changes: { horarioPicoEnergia: 'TARDE' } },
  { find: wordFinder('noche, nocturno'), tag: 'Pico de energía: Noche', changes: { horarioPicoEnergia: 'NOCHE' } },
];

/** Finds habits, best hours and a goal in what somebody says of their life. */
function learnFrom(message: string): { tags: string[]; changes: Partial<LifeProfile> } {
  const isTold = ({ find }: Sign) => find(message).length > 0;
  const signs = [...habits.filter(isTold), ...bestHours.filter(isTold).slice(0, 1)];
  const goal = message.length > 12 ? { objetivosCortoPlazo: message } : {};
  return { tags: signs.map(({ tag }) => tag), changes: Object.assign(goal, ...signs.map(({ changes }) => changes)) };
}

function understand({ mensaje = '', generarRutina }: CoachChatRequest) {
  const message = mensaje.trim();
  const isAboutMethod = findMethod(message).length > 0;
  const isAboutStructure = findStructure(message).length > 0;
  const wantsRoutine = generarRutina || asksForRoutine.test(message);
  const isQuestion =
    isAboutMethod || isAboutStructure || wantsRoutine || beginsLikeQuestion.test(message) || message.endsWith('?');
  const { tags, changes } = isQuestion ? { tags: [], changes: {} } : learnFrom(message);
  return { message, isAboutMethod, isAboutStructure, wantsRoutine, tags, changes };
}

/** Gives the changes in the profile of whoever says this. */
export const toldBy = (request: CoachChatRequest): Partial<LifeProfile> => understand(request).changes;

const explanation = [
  'Estoy en modo local, sin conexión, pero puedo guiarte con el método de las 5 AM.',
  '',
  '**Los 4 imperios interiores, cada uno con un objetivo SMART de ejemplo:**',
  ...lifePillars.map(
    ({ nombre, imperioInterior, ejemploSmart }) =>
      `• *${nombre} · ${imperioInterior.split(' ')[0]}*: ${ejemploSmart.tituloSmart}.`,
  ),
  '',
  '**La fórmula 20/20/20 de tu primera hora:** 20 minutos para moverte, 20 para reflexionar y 20 para aprender.',
  '',
  'Escribe y guarda cada objetivo en las tarjetas de los pilares, arriba de este chat.',
].join('\n');

function confirmation(profile: LifeProfile, routine: RoutineResult | null): string {
  const { trabaja, estudia, haceEjercicio, horarioPicoEnergia, objetivosCortoPlazo } = profile;
  const known = [
    trabaja && 'Trabajo, ',
    estudia && 'Estudio, ',
    haceEjercicio && 'Ejercicio, ',
    horarioPicoEnergia && `con pico de energía en ${bandOf(horarioPicoEnergia).inText}. `,
  ].filter(Boolean);
  return [
    'Registré tus preferencias en este dispositivo: el modo sin conexión está activo y se sincronizarán solas con TesmorLeads cuando vuelva la red. ',
    known.length && `Tu perfil considera: ${known.join('').replace(/, $/, '. ')}`,
    routine && `Además, creé ${routine.totalCreadas} misión(es) en tu calendario para hoy. `,
    `Cada tarea FIJA o FLEX que agregues será evaluada contra tu meta: "${objetivosCortoPlazo || 'Avanzar tus objetivos prioritarios'}".`,
  ]
    .filter(Boolean)
    .join('');
}

/** Takes one turn of the conversation. `makeRoutine` puts the tasks of a day into the agenda. */
export function coachTurn(
  { perfil, mensajesChat, ...rest }: LifeProfileBundle,
  request: CoachChatRequest,
  makeRoutine: (profile: LifeProfile, date: string) => RoutineResult,
  now = new Date(),
): { answer: CoachChatAnswer; bundle: LifeProfileBundle } {
  const { message, isAboutMethod, isAboutStructure, wantsRoutine, tags, changes } = understand(request);
  const profile = { ...perfil, ...changes, completadoOnboardingIA: true, fechaActualizacion: now.toISOString() };
  const today = todayIsoDate(now);
  const { fechaReferencia = today, skipRutinaSync } = request;
  const isOver = fechaReferencia < today;
  const routine = wantsRoutine && !skipRutinaSync ? makeRoutine(profile, isOver ? today : fechaReferencia) : null;

  const base = { idUsuario: profile.idUsuario, fechaCreacion: now.toISOString() };
  const said: CoachChatMessage = { ...base, idMensaje: -now.getTime(), rol: 'USER', mensaje: message };
  const answer: CoachChatMessage = {
    ...base,
    idMensaje: -now.getTime() - 1,
    rol: 'ASSISTANT',
    mensaje: isAboutMethod || isAboutStructure ? explanation : confirmation(profile, routine),
    metadatos: {
      etapa: isAboutMethod ? 'CLUB_5AM_SMART_OFFLINE' : 'PLANIFICACION_OFFLINE',
      etiquetasDetectadas: tags,
      rutinaGenerada: routine && { totalCreadas: routine.totalCreadas, fecha: routine.fechaProgramada },
    },
  };
  const conversation = [...mensajesChat, ...(message ? [said] : []), answer];
  return {
    bundle: { ...rest, perfil: profile, mensajesChat: conversation },
    answer: {
      respuesta: answer,
      perfil: profile,
      etiquetasDetectadas: tags,
      rutinaGenerada: routine,
      mensajesChat: conversation,
    },
  };
}
