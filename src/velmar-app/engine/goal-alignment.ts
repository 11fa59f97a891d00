// Tells how far a task serves what its person wants to achieve.

import type { LifeProfile } from './life-profile';
import type { TaskRecord } from './planning-records';
import { bandOf } from './time-bands';

/**
 * The result holds both figures and finished Spanish sentences to show.
 */
export interface GoalAlignment {
  /** 68 to 98 per cent */
  alineacionMetasScore: number;
  /**
   * High from a score of 82 on.
   */
  nivelImpacto: 'ALTO_IMPACTO' | 'IMPACTO_MEDIO';
  metaVinculada: string;
  feedbackIAMetas: string;
  recomendacionOptimizacion: string;
  contribuyeAMetas: true;
}

/**
 * All fields are optional, so a task that is still being drafted can be scored too.
 */
export type AlignableTask = Partial<
  Pick<TaskRecord, 'titulo' | 'descripcion' | 'categoria' | 'prioridad' | 'tipoTarea' | 'minutosEstimados'>
>;

/** Lists the words of a person's goals, each as often as they use it. Short ones say nothing. */
const goalWords = (profile: Partial<LifeProfile>) =>
  [profile.objetivosCortoPlazo, profile.objetivosMedianoPlazo, profile.objetivosLargoPlazo, profile.estiloVidaResumen]
    .join(' ')
    .toLowerCase()
    .split(/[^a-záéíóúñ\d]+/)
    .filter((word) => word.length >= 4);

/** Tells whether a task belongs to what the person does anyway. */
function suitsTheirLife(category: string, { estudia, trabaja, haceEjercicio }: Partial<LifeProfile>): boolean {
  // EMPRENDIMIENTO suits everyone. A category that isn't listed, or a flag the profile lacks,
  // comes out as false.
  const theirs = { ESTUDIO: estudia, TRABAJO: trabaja, BIENESTAR: haceEjercicio, EMPRENDIMIENTO: true };
  return theirs[category as keyof typeof theirs] ?? false;
}

export function evaluateGoalAlignment(task: AlignableTask, profile: Partial<LifeProfile>): GoalAlignment {
  const text = `${task.titulo ?? ''} ${task.descripcion ?? ''}`.toLowerCase();
  // A goal word also counts inside a longer word of the task, and once for each time the goals
  // repeat it.
  const shared = goalWords(profile).filter((word) => text.includes(word)).length;
  const suits = suitsTheirLife((task.categoria || 'ESTUDIO').toUpperCase(), profile);
  // Shared words give 8 points each, at most 24. Two of them with high priority and a suitable
  // category make 68 + 16 + 6 + 10 = 100, which is capped at 98. A suitable category alone gives
  // 78 and stays below the high level.
  const score = Math.min(98, 68 + Math.min(24, 8 * shared) + (task.prioridad === 'ALTA' ? 6 : 0) + (suits ? 10 : 0));

  const isFixed = task.tipoTarea === 'FIJA';
  // An empty title or goal falls through to the next source, so the sentence below always has
  // something to quote.
  const goal =
    profile.metasEstructuradas?.[0]?.titulo ||
    profile.objetivosCortoPlazo ||
    'Equilibrio de enfoque y metas personales Velmar';
  // A profile without a peak time is treated as a morning one.
  const bestTime = bandOf(profile.horarioPicoEnergia ?? 'MANANA').name.toLowerCase();
  return {
    alineacionMetasScore: score,
    nivelImpacto: score >= 82 ? 'ALTO_IMPACTO' : 'IMPACTO_MEDIO',
    metaVinculada: goal,
    feedbackIAMetas: `Este ${isFixed ? 'bloque fijo' : 'misión flexible'} impulsa directamente tu objetivo "${goal}" (${score}% de alineación).`,
    recomendacionOptimizacion: isFixed
      ? 'Prepara tus materiales 5 minutos antes de la hora de inicio para entrar en flujo sin fricción.'
      : `Ideal para ejecutar en bloques Flowtime de ${task.minutosEstimados || 30} min durante tu horario de energía ${bestTime}.`,
    contribuyeAMetas: true,
  };
}
