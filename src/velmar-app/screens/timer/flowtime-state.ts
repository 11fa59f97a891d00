// Runs the clock that counts up: how long somebody has been at a task, and then their break.

import { taskEnd, taskTimeRange } from '../../engine/agenda-time';
import type { RecommendedTask, SessionUpdateRequest } from '../../engine/planning-records';
import { suggestedBreak } from '../../engine/tasks';
import type { Step } from './focus-clock';
import { isRunning, marked, paused, type Run, STOPPED, secondsOf, started } from './run';

export interface Flowtime {
  run: Run;
  /** The task that the time counts for. */
  idTarea: number | null;
  modoDescanso: boolean;
  minutosMetaActual: number;
  minutosDescansoActual: number;
  extensionesContadas: number;
  /** True where the person wants to hear nothing of the target. */
  flujoLibreSinAlarma: boolean;
  /** True where the clock has started by itself, at the hour of a fixed task. */
  autoActivadaFija: boolean;
  /** When the clock ends by itself, with its task's block; null once a person has decided how long it runs. */
  finBloqueEpochMs: number | null;
  /** Where the clock has stopped by itself: what counts if the person begins at zero, or has counted once they have. */
  minutosAtendidos: number | null;
  message: string;
}

const AT_ZERO = {
  run: STOPPED,
  modoDescanso: false,
  extensionesContadas: 0,
  flujoLibreSinAlarma: false,
  autoActivadaFija: false,
  finBloqueEpochMs: null,
  minutosAtendidos: null,
  message: '',
};

export const newFlowtime: Flowtime = { ...AT_ZERO, idTarea: null, minutosMetaActual: 25, minutosDescansoActual: 5 };

export const periodSecondsOf = ({ modoDescanso, minutosDescansoActual, minutosMetaActual }: Flowtime) =>
  60 * (modoDescanso ? minutosDescansoActual : minutosMetaActual);

const isPeriodOver = (clock: Flowtime, now: number) => secondsOf(clock.run, now) >= periodSecondsOf(clock);

/** Tells whether the target is reached; the clock goes on all the same. */
export const isTargetReached = (clock: Flowtime, now: number) =>
  !clock.modoDescanso && !clock.flujoLibreSinAlarma && isPeriodOver(clock, now);

export const isBreakOver = (clock: Flowtime, now: number) => clock.modoDescanso && isPeriodOver(clock, now);

/** Ends a break. One that nobody ends would run all night, and keep tomorrow's fixed tasks from starting. */
export const endBreak = (clock: Flowtime): Step<Flowtime> => ({
  clock: { ...clock, ...AT_ZERO, message: 'Tu descanso terminó.' },
});

const HOUR_SECONDS = 3600;

/** Gives the seconds in which somebody was surely there: until the alarm, or until the last press on the clock. */
const attendedSeconds = (clock: Flowtime) =>
  Math.max(clock.flujoLibreSinAlarma ? 0 : periodSecondsOf(clock), clock.run.baseSeconds);

/**
 * Gives the seconds at which a clock stops by itself: an hour after its alarm, or after the last press on it. Somebody
 * may be at work for that long without hearing the alarm; who wanted none, for eight.
 */
function longestOf(clock: Flowtime): number {
  if (clock.modoDescanso) return Number.POSITIVE_INFINITY;
  return Math.max(clock.flujoLibreSinAlarma ? 7 * HOUR_SECONDS : 0, attendedSeconds(clock)) + HOUR_SECONDS;
}

const isPast = ({ finBloqueEpochMs }: Flowtime, now: number) => finBloqueEpochMs !== null && finBloqueEpochMs <= now;

/** Gives the clock as it stands at that moment: its block may have ended, or somebody forgotten it hours ago. */
export function asOf(clock: Flowtime, now: number): Flowtime {
  const seconds = secondsOf(clock.run, Math.min(now, clock.finBloqueEpochMs ?? now));
  const longest = longestOf(clock);
  if (!isRunning(clock) || (seconds < longest && !isPast(clock, now))) return clock;
  const minutosAtendidos = Math.round(Math.min(seconds, attendedSeconds(clock)) / 60);
  return {
    ...clock,
    run: { baseSeconds: Math.min(seconds, longest), startedAtEpochMs: null },
    minutosAtendidos,
    message: `Nadie tocó el reloj en mucho tiempo y se detuvo aquí. Lo que marca es lo que cuenta; si lo reinicias, solo ${minutosAtendidos} min.`,
  };
}

/** Notes a press on the clock: from here on it may run for another hour. */
function pressed(before: Flowtime, now: number): Flowtime {
  const clock = asOf(before, now);
  return { ...clock, run: marked(clock.run, now) };
}

export const withTarget = (clock: Flowtime, now: number, minutes: number): Step<Flowtime> => ({
  clock: { ...pressed(clock, now), minutosMetaActual: minutes, minutosDescansoActual: suggestedBreak(minutes) },
});

export const withBreak = (clock: Flowtime, now: number, minutes: number): Step<Flowtime> => ({
  clock: { ...pressed(clock, now), minutosDescansoActual: minutes },
});

export function startOrPause(before: Flowtime, now: number): Step<Flowtime> {
  const clock = asOf(before, now);
  if (isRunning(clock)) return { clock: { ...clock, run: paused(clock.run, now) } };
  const finBloqueEpochMs = isPast(clock, now) ? null : clock.finBloqueEpochMs;
  return {
    clock: { ...clock, finBloqueEpochMs, minutosAtendidos: null, run: started(clock.run, now), message: '' },
    begins: !clock.modoDescanso,
  };
}

const workedSeconds = (clock: Flowtime, now: number) => secondsOf(asOf(clock, now).run, now);

/** Gives the last report of a session that ends here before its task is finished. */
export function closing(
  clock: Flowtime,
  now: number,
  resultadoAlarma: SessionUpdateRequest['resultadoAlarma'] = 'FLUJO_CONTINUO',
): SessionUpdateRequest | undefined {
  const segundosTotalesInvertidos = workedSeconds(clock, now);
  if (clock.modoDescanso || !segundosTotalesInvertidos) return undefined;
  return {
    segundosTotalesInvertidos,
    numeroExtensiones: clock.extensionesContadas,
    resultadoAlarma,
    completarTarea: false,
  };
}

export const isBlockOver = (clock: Flowtime, now: number) => isRunning(clock) && isPast(clock, now);

export const endBlock = (clock: Flowtime, now: number): Step<Flowtime> => ({
  clock: { ...clock, ...AT_ZERO, message: 'El horario de esta tarea terminó y su contador se detuvo.' },
  report: closing(clock, now, 'PAUSADA'),
  ends: true,
});

export function restart(clock: Flowtime, now: number): Step<Flowtime> {
  const idle = { ...clock, ...AT_ZERO };
  const report = closing(clock, now);
  const { minutosAtendidos } = asOf(clock, now);
  if (!report || minutosAtendidos === null) return { clock: idle, report, ends: true };
  const segundosTotalesInvertidos = minutosAtendidos * 60;
  return { clock: { ...idle, minutosAtendidos }, report: { ...report, segundosTotalesInvertidos }, ends: true };
}

/** Goes on after the target, for some minutes or, without any, as long as the person likes. */
export function extend(clock: Flowtime, now: number, minutes?: number): Step<Flowtime> {
  const segundosTotalesInvertidos = workedSeconds(clock, now);
  const extensionesContadas = clock.extensionesContadas + 1;
  const report: SessionUpdateRequest = {
    segundosTotalesInvertidos,
    numeroExtensiones: extensionesContadas,
    resultadoAlarma: minutes ? 'EXTENDIO_TIEMPO' : 'FLUJO_CONTINUO',
    minutosExtraEstimados: minutes ?? 15,
  };
  const change: Partial<Flowtime> = minutes
    ? {
        minutosMetaActual: Math.ceil(segundosTotalesInvertidos / 60) + minutes,
        message: `¡Genial! Agregamos +${minutes} minutos a tu tiempo estimado para que sigas en flujo.`,
      }
    : {
        flujoLibreSinAlarma: true,
        message:
          'Modo flujo continuo sin límite activado: disfruta tu concentración y detén el reloj cuando tú decidas.',
      };
  const { run, ...going } = pressed(clock, now);
  return {
    clock: {
      ...going,
      ...change,
      run: started(run, now),
      extensionesContadas,
      finBloqueEpochMs: null,
      minutosAtendidos: null,
    },
    report,
    begins: true,
  };
}

const DONE = '¡Excelente trabajo! Tarea marcada como completada en tu calendario Velmar.';

export function complete(clock: Flowtime, now: number, takesBreak: boolean): Step<Flowtime> {
  const ended = { ...clock, ...AT_ZERO };
  return {
    clock: takesBreak
      ? {
          ...ended,
          modoDescanso: true,
          run: started(STOPPED, now),
          message: `¡Tarea completada! Disfruta tus ${clock.minutosDescansoActual} minutos de descanso regenerativo.`,
        }
      : { ...ended, message: DONE },
    report: {
      segundosTotalesInvertidos: workedSeconds(clock, now),
      numeroExtensiones: clock.extensionesContadas,
      resultadoAlarma: 'COMPLETADA_A_TIEMPO',
      completarTarea: true,
      calificacionDisfrute: 5,
    },
    ends: true,
  };
}

/** Makes room for another clock, which counts for the same task from `now` on. */
export const giveWay = (clock: Flowtime, now: number): Step<Flowtime> => ({
  clock: { ...clock, run: paused(asOf(clock, now).run, now), message: 'En pausa desde que iniciaste tu Pomodoro.' },
  report: closing(clock, now),
});

/** Ends the clock of a task that was ticked off elsewhere, at `now`: the server is told only the time. */
export function endWithTask(clock: Flowtime, now: number): Step<Flowtime> {
  const isInUse = isRunning(clock) || secondsOf(clock.run, now) > 0;
  if (clock.modoDescanso || !isInUse) return { clock };
  const report = closing(clock, now, 'COMPLETADA_A_TIEMPO');
  return { clock: { ...clock, ...AT_ZERO, message: DONE }, report, ends: true };
}

/** A task that a screen hands to the clock. */
export interface HandedTask {
  task: RecommendedTask | null;
  /** Whether the clock has that task already. */
  isSame: boolean;
  starts: boolean;
  minutes: number | null;
  breakMinutes: number | null;
  isFixedAutoStart: boolean;
}

function lengthsFor(task: RecommendedTask, { minutes, breakMinutes }: HandedTask) {
  const minutosMetaActual = minutes || task.minutosRecomendadosAnimo || taskTimeRange(task).duracionMinutos;
  const minutosDescansoActual =
    breakMinutes || task.descansoRecomendadoAnimo || task.minutosDescansoSugerido || suggestedBreak(minutosMetaActual);
  return { minutosMetaActual, minutosDescansoActual };
}

function greeting({ titulo, horaInicio, alineacionMetasScore, feedbackIAMetas }: RecommendedTask, isFixed: boolean) {
  if (isFixed)
    return `Tarea fija "${titulo}" activada automáticamente en segundo plano por su horario programado (${horaInicio || 'hoy'}).`;
  if (!alineacionMetasScore) return 'Reloj iniciado automáticamente. Fluye con concentración.';
  const feedback = feedbackIAMetas || 'Fluye a tu ritmo.';
  return `Reloj en marcha (${alineacionMetasScore}% alineada a tus metas): ${feedback}`;
}

export function takeTask(clock: Flowtime, now: number, handed: HandedTask): Step<Flowtime> {
  const { task, isSame, starts, isFixedAutoStart } = handed;
  if (!task) return { clock: { ...clock, ...AT_ZERO, idTarea: null }, ends: true };
  const idle = { ...clock, ...lengthsFor(task, handed) };
  if (isSame && !starts) {
    const isUntouched = !isRunning(clock) && !secondsOf(clock.run, now);
    return { clock: isUntouched ? idle : clock };
  }
  const taken = {
    ...idle,
    ...AT_ZERO,
    idTarea: task.idTarea,
    autoActivadaFija: isFixedAutoStart,
    finBloqueEpochMs: isFixedAutoStart ? taskEnd(task) : null,
  };
  return {
    clock: starts ? { ...taken, run: started(STOPPED, now), message: greeting(task, isFixedAutoStart) } : taken,
    report: closing(clock, now),
    ends: true,
    begins: starts,
  };
}
