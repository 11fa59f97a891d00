// Shows the clocks to the rest of the app, and in the page's title.
import type { RecommendedTask } from '../../engine/planning-records';
import type { LiveTimerSnapshot } from '../../root/contract';
import type { Flowtime } from './flowtime-state';
import type { PomodoroRecord } from './pomodoro-record';
import { isWork, type Pomodoro, progressOf } from './pomodoro-state';
import { formatTimerClock, isRunning, secondsOf } from './run';
import type { ClockMode } from './stored-clock';

/**
 * `task` names a Flowtime, the idle snapshot and the snapshot's `idTarea`; `taskOfPomodoro` goes
 * into the Pomodoro label alone. `now` comes in with the clocks, so that every time worked out
 * from one such object belongs to the same moment.
 */
interface ShownClocks {
  mode: ClockMode;
  task: RecommendedTask | null;
  taskOfPomodoro: RecommendedTask | null;
  flowtime: Flowtime;
  pomodoro: Pomodoro;
  record: PomodoroRecord;
  now: number;
}

/**
 * Keyed by the phases that aren't TRABAJO, so a caller has to rule out TRABAJO before it looks a
 * phase up.
 */
const BREAKS = {
  DESCANSO_CORTO: { snapshot: 'Descanso Corto Pomodoro', title: 'Descanso Corto' },
  DESCANSO_LARGO: { snapshot: 'Descanso Largo Pomodoro', title: 'Descanso Largo' },
};

/**
 * Falls back with `||`, so an empty title counts as none, and a goal of mere spaces is trimmed
 * away: both lead on to the block's number, as in "Pomodoro #3".
 */
function pomodoroLabel({ taskOfPomodoro, pomodoro, record }: ShownClocks): string {
  const { pomoFase, pomoBloqueActual } = pomodoro;
  if (pomoFase !== 'TRABAJO') return BREAKS[pomoFase].snapshot;
  return taskOfPomodoro?.titulo || record.objetivoLibre.trim() || `Pomodoro #${pomoBloqueActual}`;
}

/** Picks the clock to show: a running one goes before one that stands, then the one that the person has chosen. */
function shownClock({ mode, flowtime, pomodoro, now }: ShownClocks): ClockMode | undefined {
  const clocks = { flowtime, pomodoro };
  const order: ClockMode[] = mode === 'pomodoro' ? ['pomodoro', 'flowtime'] : ['flowtime', 'pomodoro'];
  // Two passes, since a clock that has just started runs at 0 seconds and the second test alone
  // would miss it. With both paused above zero, `mode` decides; with neither begun, the result is
  // undefined.
  return order.find((one) => isRunning(clocks[one])) ?? order.find((one) => secondsOf(clocks[one].run, now) > 0);
}

/**
 * The Pomodoro shows the time that is left and Flowtime the time that has passed, so
 * `segundosMostrar` falls in one mode and rises in the other.
 */
function shownPart(clocks: ShownClocks) {
  const { mode, task, flowtime, pomodoro, record, now } = clocks;
  const shown = shownClock(clocks);
  if (shown === 'pomodoro')
    return {
      activo: isRunning(pomodoro),
      modo: shown,
      etiquetaTarea: pomodoroLabel(clocks),
      segundosMostrar: progressOf(pomodoro, record, now).left,
      esDescanso: !isWork(pomodoro),
      autoActivadaFija: false,
    };
  if (shown === 'flowtime')
    return {
      activo: isRunning(flowtime),
      modo: shown,
      etiquetaTarea: flowtime.modoDescanso ? 'Descanso regenerativo' : (task?.titulo ?? 'Enfoque Flowtime'),
      segundosMostrar: secondsOf(flowtime.run, now),
      esDescanso: flowtime.modoDescanso,
      autoActivadaFija: flowtime.autoActivadaFija,
    };
  return {
    activo: false,
    modo: mode,
    etiquetaTarea: task?.titulo ?? 'Sin sesión en curso',
    segundosMostrar: 0,
    esDescanso: false,
    autoActivadaFija: false,
  };
}

/**
 * The text of the clock is made from the part's own seconds, which keeps the two from disagreeing.
 */
export function liveSnapshot(clocks: ShownClocks): LiveTimerSnapshot {
  const part = shownPart(clocks);
  const { task } = clocks;
  return {
    ...part,
    idTarea: task?.idTarea ?? null,
    tipoTarea: task?.tipoTarea ?? null,
    textoReloj: formatTimerClock(part.segundosMostrar),
  };
}

export const IDLE_TITLE = 'Tesmor Velmar | Juega con tu tiempo';

export function pageTitle(clocks: ShownClocks): string {
  const { task, flowtime, pomodoro, record, now } = clocks;
  if (shownClock(clocks) === 'pomodoro' && isRunning(pomodoro)) {
    const { pomoFase, pomoBloqueActual } = pomodoro;
    const label = pomoFase === 'TRABAJO' ? `Pomodoro #${pomoBloqueActual}` : BREAKS[pomoFase].title;
    return `🍅 ${formatTimerClock(progressOf(pomodoro, record, now).left)} · ${label} | Tesmor Velmar`;
  }
  // A Pomodoro that is shown but paused also comes through here. It would have given way to a
  // running Flowtime, so neither clock runs then and the title is the idle one.
  if (!isRunning(flowtime)) return IDLE_TITLE;
  const clock = formatTimerClock(secondsOf(flowtime.run, now));
  if (flowtime.modoDescanso) return `☕ ${clock} · Descanso | Tesmor Velmar`;
  return `⏱ ${clock} · ${task?.titulo.slice(0, 28) || 'Enfoque'} | Tesmor Velmar`;
}
