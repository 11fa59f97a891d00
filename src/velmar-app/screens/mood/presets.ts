/*
 * Keeps the moods and questions of the check-in as constant tables, with lookups between them.
 * Each mood suggests one answer to each question, using the same codes as the options, which is
 * how a view can mark the suggested row. `presetOf` leads from a mood's key to its preset, and
 * `answerLabels` from given codes back to the words that were on the buttons. Views walk both
 * tables as written, so their order sets the layout of the emotions and the sequence of the steps.
 */
import type { Icono } from '../../../estilos/iconos';
import type { MoodAnswers } from '../../engine/mood';
import type { MoodKey } from '../../engine/planning-records';

/**
 * Drops `notaBreve`, for which no question is asked; the remaining fields are those that a
 * `MoodQuestion` can name.
 */
export type Answers = Omit<MoodAnswers, 'notaBreve'>;

export interface MoodPreset {
  /**
   * Has to be unique: `presetOf` takes the first match, and the emotion buttons use it as their
   * key.
   */
  clave: MoodKey;
  titulo: string;
  subtitulo: string;
  icon: Icono;
  /**
   * Stays in view above each question, not only the first, so it has to fit all of them.
   */
  mensajeEmpatico: string;
  /**
   * What the mood suggests, not what the person said; the given answers are kept in the check-in.
   */
  answers: Answers;
}

/**
 * Takes the codes in the order in which the questions are asked: clarity, energy, intention.
 */
const answers = (
  claridadMental: Answers['claridadMental'],
  energiaFisica: Answers['energiaFisica'],
  intencionAvance: Answers['intencionAvance'],
): Answers => ({ claridadMental, energiaFisica, intencionAvance });

/**
 * Different moods may suggest the same answers, as `ALEGRE` and `ENFOCADO` do, so a mood cannot be
 * told from its answers. Each code must also occur among the options of its question, or no row
 * would be marked as suggested.
 */
export const moodPresets: readonly MoodPreset[] = [
  {
    clave: 'ALEGRE',
    titulo: 'Alegre',
    subtitulo: 'Con buena vibra',
    icon: 'sentiment_very_satisfied',
    mensajeEmpatico: '¡Excelente ánimo! Calibremos en 3 toques rápidos cómo aprovechar tu entusiasmo:',
    answers: answers('DESPEJADA', 'ALTA', 'RETO_PROFUNDO'),
  },
  {
    clave: 'ENFOCADO',
    titulo: 'Enfocado',
    subtitulo: 'Listo para avanzar',
    icon: 'target',
    mensajeEmpatico: 'Estás en sintonía de enfoque. Afinemos tu energía en 3 pasos rápidos:',
    answers: answers('DESPEJADA', 'ALTA', 'RETO_PROFUNDO'),
  },
  {
    clave: 'CALMA',
    titulo: 'En calma',
    subtitulo: 'Sereno y sin prisas',
    icon: 'spa',
    mensajeEmpatico: 'Un estado sereno es ideal para fluir. Ajustemos tu ritmo paso a paso:',
    answers: answers('ESTABLE', 'MEDIA', 'FLUJO_LIGERO'),
  },
  {
    clave: 'CREATIVO',
    titulo: 'Creativo',
    subtitulo: 'Con ganas de idear',
    icon: 'lightbulb',
    mensajeEmpatico: 'Tu mente está chispeante. Veamos cómo canalizar tus ideas hoy:',
    answers: answers('DESPEJADA', 'MEDIA', 'RETO_PROFUNDO'),
  },
  {
    clave: 'TRISTE',
    titulo: 'Triste',
    subtitulo: 'Necesito ir suave',
    icon: 'sentiment_dissatisfied',
    mensajeEmpatico: 'Está bien ir con calma hoy. Cuidemos tu bienestar con 3 preguntas breves:',
    answers: answers('NUBLADA', 'BAJA', 'DESAHOGO_MENTAL'),
  },
  {
    clave: 'CANSADO',
    titulo: 'Cansado',
    subtitulo: 'Poca batería hoy',
    icon: 'battery_low',
    mensajeEmpatico: 'Sin forzar la marcha. Midamos tu energía actual en 3 toques simples:',
    answers: answers('ESTABLE', 'BAJA', 'FLUJO_LIGERO'),
  },
  {
    clave: 'ANSIOSO',
    titulo: 'Ansioso',
    subtitulo: 'Mente inquieta',
    icon: 'bolt',
    mensajeEmpatico: 'Respira profundo. Vamos una pregunta a la vez para darte claridad:',
    answers: answers('NUBLADA', 'MEDIA', 'FLUJO_LIGERO'),
  },
  {
    clave: 'ABRUMADO',
    titulo: 'Abrumado',
    subtitulo: 'Muchos pendientes',
    icon: 'stacks',
    mensajeEmpatico: 'Quitemos peso de encima. Responde 1 por 1 sin presión:',
    answers: answers('NUBLADA', 'BAJA', 'DESAHOGO_MENTAL'),
  },
];

/**
 * A key without a preset falls back to `ENFOCADO`, so callers need not handle a missing one. The
 * cast holds only while the table has that entry; without it, `undefined` would slip through and
 * reading `preset.answers` would throw.
 */
export const presetOf = (mood: MoodKey): MoodPreset =>
  (moodPresets.find(({ clave }) => clave === mood) ??
    moodPresets.find(({ clave }) => clave === 'ENFOCADO')) as MoodPreset;

interface Option {
  /**
   * A plain string, so the compiler does not check it against the answer types: a misspelt code
   * would compile, match no suggestion and find no label.
   */
  code: string;
  label: string;
  detail: string;
}

export interface MoodQuestion {
  /**
   * Ties the question to its answer: the same name reads the given value, the suggested value and
   * the label, and tells `checkIn.answer` what to set.
   */
  field: keyof Answers;
  /** The dialog's title, and below it that of the question itself. */
  title: string;
  /**
   * Labels the step in the progress bar and is its key there, so it must differ from the other
   * steps and from `Emoción`.
   */
  short: string;
  caption: string;
  text: string;
  options: readonly Option[];
}

/**
 * Index 0 is step 1 of the dialog. The numbers in titles, captions and texts are written out, so a
 * change in order or count has to be made in them too. `answerLabels` also follows this order:
 * `ESTABLE`, `MEDIA`, `FLUJO_LIGERO` give `Estable para ritmo normal`, `Energía moderada /
 * serena`, `Un pendiente corto (15-25m)`. A code that matches no option yields an empty list,
 * which `flatMap` drops, so the result can be shorter than the questions.
 */
export const moodQuestions: readonly MoodQuestion[] = [
  {
    field: 'claridadMental',
    title: 'Paso 1 de 3 • Claridad mental',
    short: '1. Claridad',
    caption: 'Pregunta 1 de 3',
    text: '1. ¿Cómo sientes tu claridad mental ahora?',
    options: [
      {
        code: 'DESPEJADA',
        label: 'Despejada y lista para retos',
        detail: 'Puedo concentrarme y resolver temas complejos',
      },
      { code: 'ESTABLE', label: 'Estable para ritmo normal', detail: 'Buen enfoque para avanzar paso a paso' },
      {
        code: 'NUBLADA',
        label: 'Saturada o con ruido mental',
        detail: 'Prefiero algo sencillo que no me exija de más',
      },
    ],
  },
  {
    field: 'energiaFisica',
    title: 'Paso 2 de 3 • Batería física',
    short: '2. Batería',
    caption: 'Pregunta 2 de 3',
    text: '2. ¿Cuál es tu nivel de batería física?',
    options: [
      {
        code: 'ALTA',
        label: 'Con buena energía física',
        detail: 'Me siento activo y con pila para un buen bloque',
      },
      { code: 'MEDIA', label: 'Energía moderada / serena', detail: 'Ritmo equilibrado, sin desgastarme' },
      { code: 'BAJA', label: 'Cansancio o poca batería', detail: 'Necesito bloques cortos y descansos suaves' },
    ],
  },
  {
    field: 'intencionAvance',
    title: 'Paso 3 de 3 • Tu mejor avance',
    short: '3. Avance',
    caption: 'Pregunta 3 de 3 • Último paso',
    text: '3. ¿Qué tipo de avance te haría sentir mejor?',
    options: [
      {
        code: 'RETO_PROFUNDO',
        label: 'Resolver algo importante',
        detail: 'Atacar una prioridad clave y sentir gran avance',
      },
      {
        code: 'FLUJO_LIGERO',
        label: 'Un pendiente corto (15-25m)',
        detail: 'Lograr una victoria rápida para tomar impulso',
      },
      {
        code: 'DESAHOGO_MENTAL',
        label: 'Desahogar mi mente sin presión',
        detail: 'Despejar algo suelto de mi buzón con calma',
      },
    ],
  },
];

/** Gives the answers in the words in which they were chosen. */
export const answerLabels = (given: Answers): string[] =>
  moodQuestions.flatMap(({ field, options }) => options.find(({ code }) => code === given[field])?.label ?? []);
