// Keeps a goal for each of the four pillars of life, and checks how well it is worded.
import { sumOf } from './figures';
import type {
  LifeProfile,
  PillarGoal,
  PillarKey,
  SmartCheck,
  SmartGoalTexts,
  SmartPillarSummary,
} from './life-profile';

type PillarInfo = Pick<
  PillarGoal,
  | 'clave'
  | 'nombre'
  | 'imperioInterior'
  | 'categoriaVelmar'
  | 'bloque202020'
  | 'descripcion'
  | 'invitacionSmart'
  | 'ejemploSmart'
>;

export const lifePillars: readonly PillarInfo[] = [
  {
    clave: 'MENTALIDAD',
    nombre: 'Mentalidad',
    imperioInterior: 'Mindset (imperio mental)',
    categoriaVelmar: 'ESTUDIO',
    bloque202020: 'Últimos 20 min (05:40 a 06:00): Crecer y estudiar',
    descripcion: 'Lo que aprendes, lo que lees y la forma en que piensas.',
    invitacionSmart: 'Define qué quieres aprender y cuánto avanzarás cada día.',
    ejemploSmart: {
      tituloSmart: 'Leer 20 páginas diarias de un libro de mi área durante 30 días',
      especifico: 'Leer un libro de mi área y anotar una idea por capítulo',
      medible: '20 páginas al día, 600 al mes',
      alcanzable: 'De 05:40 a 06:00, con el libro listo desde la noche anterior',
      relevante: 'Entender mejor mis clases y llegar preparado a mi carrera',
      tiempoLimite: 'Próximos 30 días',
    },
  },
  {
    clave: 'CORAZON',
    nombre: 'Corazón',
    imperioInterior: 'Heartset (imperio emocional)',
    categoriaVelmar: 'PERSONAL',
    bloque202020: 'Segundos 20 min (05:20 a 05:40): Reflexionar y agradecer',
    descripcion: 'Tus emociones y el tiempo que das a las personas que quieres.',
    invitacionSmart: 'Elige un gesto pequeño que cuide tus relaciones y tu ánimo, y cada cuándo lo harás.',
    ejemploSmart: {
      tituloSmart: 'Escribir 3 agradecimientos cada mañana, 5 días a la semana',
      especifico: 'Anotar en mi libreta tres cosas que agradezco y decirle una a alguien',
      medible: '3 agradecimientos por día, 15 por semana',
      alcanzable: 'Cinco minutos al despertar, antes de ver el celular',
      relevante: 'Empezar el día con calma y estar más presente con mi familia',
      tiempoLimite: 'Próximas 4 semanas',
    },
  },
  {
    clave: 'SALUD',
    nombre: 'Salud',
    imperioInterior: 'Healthset (imperio físico)',
    categoriaVelmar: 'BIENESTAR',
    bloque202020: 'Primeros 20 min (05:00 a 05:20): Moverse y activar energía',
    descripcion: 'Tu energía: cómo te mueves, duermes y comes.',
    invitacionSmart: 'Decide qué movimiento harás, cuántos minutos y cuántos días.',
    ejemploSmart: {
      tituloSmart: 'Hacer 20 minutos de ejercicio, 5 días a la semana, durante 2 meses',
      especifico: 'Caminar rápido o seguir una rutina de fuerza en casa',
      medible: '20 minutos por sesión, 100 por semana',
      alcanzable: 'De 05:00 a 05:20, con la ropa lista junto a la cama',
      relevante: 'Tener más energía en el día y dormir mejor',
      tiempoLimite: 'Próximos 2 meses',
    },
  },
  {
    clave: 'ALMA',
    nombre: 'Alma',
    imperioInterior: 'Soulset (imperio espiritual)',
    categoriaVelmar: 'CREATIVO',
    bloque202020: 'Segundos 20 min (05:20 a 05:40): Silencio, propósito y contemplación',
    descripcion: 'Tu propósito, tus valores y los momentos de silencio.',
    invitacionSmart: 'Reserva un momento de silencio o de creación, con su duración y sus días.',
    ejemploSmart: {
      tituloSmart: 'Guardar 12 minutos de silencio diario durante 30 días',
      especifico: 'Sentarme sin pantallas a respirar y escribir qué le da sentido a mi día',
      medible: '12 minutos al día, 6 horas al mes',
      alcanzable: 'A las 05:25, en el mismo rincón de la casa',
      relevante: 'Decidir con claridad y recordar para qué hago lo que hago',
      tiempoLimite: 'Próximos 30 días',
    },
  },
];

const DEADLINE = /\b(?:semanas?|mes(?:es)?|dias?|días|202\d|trimestre)\b/i;

export function smartGoalCompleteness(goal: Partial<SmartGoalTexts>): SmartCheck {
  const length = (text = '') => text.trim().length;
  const { tituloSmart = '', medible = '', tiempoLimite = '' } = goal;
  const title = tituloSmart.trim();
  const criteriosCumplidos = {
    especifico: length(goal.especifico) >= 6 || title.split(/\s+/).length >= 5,
    medible: length(medible) >= 4 || /\d/.test(title + medible),
    alcanzable: length(goal.alcanzable) >= 4,
    relevante: length(goal.relevante) >= 4,
    tiempoLimite: length(tiempoLimite) >= 3 || DEADLINE.test(`${title} ${tiempoLimite}`),
  };
  const met = Object.values(criteriosCumplidos).filter(Boolean).length;
  return {
    criteriosCumplidos,
    puntajeSmart: title ? met * 20 : 0,
    esCompletoSmart: met >= 4 && title.length >= 6,
  };
}

const textsOf = (goal: Partial<SmartGoalTexts> = {}): SmartGoalTexts => ({
  tituloSmart: goal.tituloSmart ?? '',
  especifico: goal.especifico ?? '',
  medible: goal.medible ?? '',
  alcanzable: goal.alcanzable ?? '',
  relevante: goal.relevante ?? '',
  tiempoLimite: goal.tiempoLimite ?? '',
});

type SavedGoal = Partial<PillarGoal> & { clave?: PillarKey };

/** Gives one goal for each pillar, whichever were saved. */
export const mergePillarGoals = (saved: readonly SavedGoal[] = []): PillarGoal[] =>
  lifePillars.map((pillar) => {
    const own = saved.filter(({ clave }) => clave === pillar.clave).at(-1);
    const texts = textsOf(own);
    return {
      ...pillar,
      ...texts,
      ...smartGoalCompleteness(texts),
      activo: own?.activo ?? texts.tituloSmart.trim() !== '',
    };
  });

const summaryOf = (goals: readonly PillarGoal[]): SmartPillarSummary => ({
  pilaresConfigurados: goals.filter(({ tituloSmart = '' }) => tituloSmart.trim()).length,
  pilaresCompletosSmart: goals.filter(({ esCompletoSmart }) => esCompletoSmart).length,
  totalPilares: lifePillars.length,
  puntajePromedioSmart: goals.length ? Math.round(sumOf(goals, ({ puntajeSmart }) => puntajeSmart) / goals.length) : 0,
});

/** Changes a profile: pillars that the change doesn't name stay as they were. */
export function changedLifeProfile(profile: LifeProfile, changes: Partial<LifeProfile>, now = new Date()): LifeProfile {
  const changed = { ...profile, ...changes, fechaActualizacion: now.toISOString() };
  if (!changed.pilares5am) return changed;
  const given = changes.pilares5am ?? [];
  const others = (profile.pilares5am ?? []).filter(({ clave }) => !given.some((goal) => goal.clave === clave));
  const goals = [...others, ...given].map((goal) => ({ ...goal, ...smartGoalCompleteness(textsOf(goal)) }));
  return { ...changed, pilares5am: goals, resumenSmart5AM: summaryOf(goals) };
}
