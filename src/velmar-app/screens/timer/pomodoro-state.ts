// Runs the clock that counts down: blocks of work, each with its break, and a long one at the end of the cycle.
import { isFixed, type SessionUpdateRequest, type TaskRecord } from '../../engine/planning-records';
import type { Step } from './focus-clock';
import type { FinishedBlock, PomodoroSettings } from './pomodoro-record';
import { isRunning, marked, paused, type Run, STOPPED, secondsOf, started } from './run';

export type PomodoroPhase = 'TRABAJO' | 'DESCANSO_CORTO' | 'DESCANSO_LARGO';

export interface Pomodoro {
  run: Run;
  pomoFase: PomodoroPhase;
  /** The block's number within the cycle, from 1. */
  pomoBloqueActual: number;
  pomoMinutosExtraBloque: number;
  /** True once a period is over, until the person says how it goes on. */
  pomoEsperando: boolean;
  /** Minutes of this block that are among today's figures; 0 until it has ended. */
  pomoMinutosContados: number;
  /** Seconds of this block that aren't for its open session: another task has had them, or none. */
  pomoSegundosAparte: number;
  /** Whether its work counts for the active task; null until the clock is first used. */
  pomoVinculado: boolean | null;
  /** The task that a paused period keeps while a class that began by itself has the clock. */
  pomoTarea: number | null;
  /** When a person last started it; the periods that follow may have started by themselves. */
  pomoIniciadoMs: number;
  message: string;
}

export interface PomodoroStep extends Step<Pomodoro> {
  finished?: FinishedBlock;
}

const AT_ZERO = {
  run: STOPPED,
  pomoMinutosExtraBloque: 0,
  pomoEsperando: false,
  pomoMinutosContados: 0,
  pomoSegundosAparte: 0,
  message: '',
};

export const newPomodoro: Pomodoro = {
  ...AT_ZERO,
  pomoFase: 'TRABAJO',
  pomoBloqueActual: 1,
  pomoVinculado: null,
  pomoTarea: null,
  pomoIniciadoMs: 0,
};

/** Settles what the work counts for: for the active task, where there is one and the person hasn't said otherwise. */
export const withLink = (clock: Pomodoro, hasTask: boolean): Pomodoro => ({
  ...clock,
  pomoVinculado: clock.pomoVinculado ?? hasTask,
});

/** Links the clock to the active task, or unlinks it. It counts from here on, as one that is started. */
export const link = (clock: Pomodoro, now: number, pomoVinculado: boolean): PomodoroStep => ({
  clock: { ...clock, run: marked(clock.run, now), pomoVinculado },
});

/** Keeps the task of a paused period, where a class that begins by itself takes the clock; but no class that is over. */
export function keepTask(clock: Pomodoro, task: TaskRecord | null): Pomodoro {
  const isKept = task && !isFixed(task) && clock.pomoVinculado && clock.run.baseSeconds > 0;
  return { ...clock, pomoTarea: isKept ? task.idTarea : null };
}

export const isWork = ({ pomoFase }: Pick<Pomodoro, 'pomoFase'>) => pomoFase === 'TRABAJO';

export function minutesOf(clock: Pomodoro, settings: PomodoroSettings, phase = clock.pomoFase): number {
  if (phase === 'TRABAJO') return settings.minutosTrabajo + clock.pomoMinutosExtraBloque;
  return phase === 'DESCANSO_CORTO' ? settings.minutosDescansoCorto : settings.minutosDescansoLargo;
}

/** Measures a period: never more than its length, also when the device has slept for hours. */
export function progressOf(clock: Pomodoro, settings: PomodoroSettings, now: number) {
  const length = minutesOf(clock, settings) * 60;
  const elapsed = Math.min(length, secondsOf(clock.run, now));
  return { elapsed, left: length - elapsed, percent: Math.round((elapsed / length) * 100) };
}

export const isPeriodOver = (clock: Pomodoro, settings: PomodoroSettings, now: number) =>
  isRunning(clock) && progressOf(clock, settings, now).left === 0;

export const breakAfterBlock = ({ pomoBloqueActual }: Pomodoro, { bloquesPorCiclo }: PomodoroSettings) =>
  pomoBloqueActual >= bloquesPorCiclo ? 'DESCANSO_LARGO' : 'DESCANSO_CORTO';

/** Gives the next period, standing at its beginning. */
function nextPeriod(clock: Pomodoro, settings: PomodoroSettings): Pomodoro {
  const idle = { ...clock, ...AT_ZERO };
  if (isWork(clock)) return { ...idle, pomoFase: breakAfterBlock(clock, settings) };
  const isCycleOver = clock.pomoFase === 'DESCANSO_LARGO';
  const next = isCycleOver ? 1 : Math.min(settings.bloquesPorCiclo, clock.pomoBloqueActual + 1);
  return { ...idle, pomoFase: 'TRABAJO', pomoBloqueActual: next };
}

const nameOf = ({ pomoFase }: Pomodoro) => (pomoFase === 'DESCANSO_LARGO' ? 'descanso largo' : 'descanso corto');

function reportOf(
  { pomoMinutosExtraBloque, pomoSegundosAparte }: Pomodoro,
  seconds: number,
  isFinished: boolean,
): SessionUpdateRequest {
  const numeroExtensiones = Math.round(pomoMinutosExtraBloque / 5);
  const finished = numeroExtensiones ? 'EXTENDIO_TIEMPO' : 'COMPLETADA_A_TIEMPO';
  return {
    segundosTotalesInvertidos: seconds - pomoSegundosAparte,
    numeroExtensiones,
    resultadoAlarma: isFinished ? finished : 'FLUJO_CONTINUO',
    completarTarea: false,
  };
}

/** Reports a block that is left before its end. The server knows a finished one already. */
function closing(clock: Pomodoro, settings: PomodoroSettings, now: number): Pick<PomodoroStep, 'report' | 'ends'> {
  const { elapsed } = progressOf(clock, settings, now);
  const isLost = isWork(clock) && elapsed > clock.pomoMinutosContados * 60;
  return { report: isLost ? reportOf(clock, elapsed, false) : undefined, ends: true };
}

function finishBlock(clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep {
  const minutes = minutesOf(clock, settings);
  const next = nextPeriod(clock, settings);
  const rest = minutesOf(next, settings);
  const told = {
    report: reportOf(clock, minutes * 60, true),
    finished: { minutes, counted: clock.pomoMinutosContados },
  };
  const block = clock.pomoBloqueActual;
  if (settings.autoTransicion) {
    const message = `¡Pomodoro #${block} completado (${minutes} min)! Iniciando ${nameOf(next)} de ${rest} min.`;
    return { ...told, clock: { ...next, run: started(STOPPED, now), message }, ends: true };
  }
  const message = `¡Excelente enfoque! Completaste el bloque #${block} (${minutes} min). Toca un ${nameOf(next)} de ${rest} min.`;
  return { ...told, clock: { ...waiting(clock, minutes), pomoMinutosContados: minutes, message } };
}

const waiting = (clock: Pomodoro, minutes: number): Pomodoro => ({
  ...clock,
  run: { baseSeconds: minutes * 60, startedAtEpochMs: null },
  pomoEsperando: true,
});

/** The longest that periods follow each other by themselves. Somebody may have forgotten the clock in the evening. */
const LONGEST_ALONE_MS = 8 * 3600 * 1000;

function finishBreak(clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep {
  const next = nextPeriod(clock, settings);
  const block = next.pomoBloqueActual;
  const minutes = settings.minutosTrabajo;
  if (settings.autoTransicion && now - clock.pomoIniciadoMs < LONGEST_ALONE_MS) {
    const message = `Descanso finalizado. ¡Comenzando bloque Pomodoro #${block} (${minutes} min)!`;
    return { clock: { ...next, run: started(STOPPED, now), message }, begins: true };
  }
  const message = `Descanso completado. Listo para iniciar tu bloque de trabajo #${block} (${minutes} min).`;
  return { clock: { ...waiting(clock, minutesOf(clock, settings)), message } };
}

export const finishPeriod = (clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep =>
  isWork(clock) ? finishBlock(clock, settings, now) : finishBreak(clock, settings, now);

const startedByHand = ({ run }: Pomodoro, now: number) => ({ run: started(run, now), pomoIniciadoMs: now });

export function goOn(clock: Pomodoro, settings: PomodoroSettings, now: number, starts: boolean): PomodoroStep {
  const next = nextPeriod(clock, settings);
  const minutes = minutesOf(next, settings);
  const message = isWork(next)
    ? `Listo para el bloque de enfoque #${next.pomoBloqueActual} (${minutes} min).`
    : `Pasaste al ${nameOf(next)} (${minutes} min).`;
  const begun = { ...next, ...(starts && startedByHand(next, now)), message };
  return { ...closing(clock, settings, now), clock: begun, begins: starts && isWork(next) };
}

/** Tells whether the block's next seconds need a session: those after its end go to the one that has the block. */
const beginsWork = (clock: Pomodoro) => isWork(clock) && clock.pomoMinutosContados * 60 <= clock.pomoSegundosAparte;

/** Tells whether a clock counts that has no session, if it has none. */
export const needsSession = (clock: Pomodoro) => isRunning(clock) && beginsWork(clock);

export function startOrPause(clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep {
  if (isRunning(clock)) return { clock: { ...clock, run: paused(clock.run, now) } };
  if (clock.pomoEsperando && !progressOf(clock, settings, now).left) return goOn(clock, settings, now, true);
  return {
    clock: { ...clock, ...startedByHand(clock, now), pomoEsperando: false, message: '' },
    begins: beginsWork(clock),
  };
}

export const addFiveMinutes = (clock: Pomodoro, now: number): PomodoroStep => ({
  clock: {
    ...clock,
    ...startedByHand(clock, now),
    pomoMinutosExtraBloque: clock.pomoMinutosExtraBloque + 5,
    pomoEsperando: false,
    message: '¡Se agregaron +5 minutos a tu periodo actual de enfoque Pomodoro!',
  },
  begins: beginsWork(clock),
});

/** Makes room for another clock, which counts for the same task from `now` on. */
export const giveWay = (clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep => ({
  clock: { ...clock, run: paused(clock.run, now), message: 'En pausa desde que iniciaste tu reloj Flowtime.' },
  report: closing(clock, settings, now).report,
});

/** Ends the count for a task, and begins the next one's: the clock goes on with another task, or with none. */
export const countAnew = (clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep => {
  const pomoSegundosAparte = isWork(clock) ? progressOf(clock, settings, now).elapsed : 0;
  const counted = { ...clock, run: marked(clock.run, now), pomoSegundosAparte };
  return { ...closing(clock, settings, now), clock: counted, begins: needsSession(counted) };
};

/** Begins the same period anew, or another one. */
export const restart = (
  clock: Pomodoro,
  settings: PomodoroSettings,
  now: number,
  change: Partial<Pomodoro> = {},
): PomodoroStep => ({ ...closing(clock, settings, now), clock: { ...clock, ...AT_ZERO, ...change } });

export const restartCycle = (clock: Pomodoro, settings: PomodoroSettings, now: number): PomodoroStep =>
  restart(clock, settings, now, {
    pomoFase: 'TRABAJO',
    pomoBloqueActual: 1,
    message: 'Ciclo Pomodoro reiniciado al bloque #1.',
  });
