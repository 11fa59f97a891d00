/*
 * Draws the Flowtime screen: the ring with the time, the main buttons, the choice that appears at
 * the target, the lengths to set and the list of other tasks. It keeps no state of its own. The
 * clock and the moment come in as props, and almost every press hands a step from the clock's
 * state module to act, whose result returns as new props. The main button and the choice of
 * another task go through callbacks of their own instead.
 */
import type { ComponentChildren } from 'preact';
import { resolveTaskId } from '../../data/sync-state';
import { taskTimeRange } from '../../engine/agenda-time';
import { isDone, type TaskRecord } from '../../engine/planning-records';
import type { TimerStudioProps } from '../../root/contract';
import { Icon } from '../comun/icon';
import { MissingTasks } from '../comun/missing-tasks';
import { whilePressed } from '../comun/pressed';
import {
  complete,
  extend,
  type Flowtime,
  isTargetReached,
  periodSecondsOf,
  restart,
  withBreak,
  withTarget,
} from './flowtime-state';
import type { Step } from './focus-clock';
import { Length } from './length';
import { Ring } from './ring';
import { isRunning, secondsOf } from './run';

const TARGETS = [15, 25, 45, 60, 90, 120];
/**
 * Added to the minutes already worked, not to the old target.
 */
const EXTENSIONS = [10, 15, 25];

type Tasks = Pick<TimerStudioProps, 'tareaActiva' | 'tareasDisponibles' | 'tareasFaltantes' | 'onSeleccionarTarea'>;

interface FlowtimeProps extends Tasks {
  clock: Flowtime;
  now: number;
  /**
   * The step receives the clock and the moment from act, so handlers should use these arguments
   * and not the clock and now they were drawn with, which may be older by the time of the press.
   */
  act(happen: (clock: Flowtime, now: number) => Step<Flowtime>): void;
  /** Starts the clock, pauses it or lets it go on. */
  onMain(): Promise<void>;
  soundButton: ComponentChildren;
}

/**
 * An extension takes precedence over the counted minutes. Those show only at zero, after a
 * restart: a clock that stopped by itself at 85 minutes and counted 25 reads "Se contaron 25 min"
 * once restarted, and nothing while it still stands at 85.
 */
function noteOf({ extensionesContadas: count, minutosAtendidos }: Flowtime, seconds: number) {
  if (count) return `+${count} ${count === 1 ? 'extensión' : 'extensiones'} de flujo`;
  return minutosAtendidos && !seconds ? `Se contaron ${minutosAtendidos} min` : undefined;
}

/**
 * The ring fills against the target, or against the break's length during a break. With a target
 * of 25 minutes, ten minutes are 600 / 1500 = 40 %; thirty would be 120 % and are held at 100.
 * Without a limit it still measures against the last target, but keeps the working colour, since
 * the target then never counts as reached.
 */
function FlowtimeRing({ clock, now }: Pick<FlowtimeProps, 'clock' | 'now'>) {
  const { modoDescanso, flujoLibreSinAlarma, minutosMetaActual, minutosDescansoActual } = clock;
  const seconds = secondsOf(clock.run, now);
  const working = isTargetReached(clock, now) ? 'text-chart-2' : 'text-brand';
  const target = flujoLibreSinAlarma ? 'Flujo continuo sin límite' : `Estimado: ${minutosMetaActual} min`;
  return (
    <Ring
      percent={Math.min(100, Math.round((seconds / periodSecondsOf(clock)) * 100))}
      tone={modoDescanso ? 'text-ok' : working}
      seconds={seconds}
      above={modoDescanso ? 'Descanso recomendado' : target}
      below={modoDescanso ? 'Respira, estírate e hidrátate' : `Descanso sugerido: ${minutosDescansoActual} min`}
      note={noteOf(clock, seconds)}
    />
  );
}

/**
 * Any time on a stopped clock makes the press a resumption, whether a person paused it or it
 * stopped by itself.
 */
function mainLabel(clock: Flowtime, now: number): string {
  if (isRunning(clock)) return 'Pausar contador';
  return secondsOf(clock.run, now) ? 'Reanudar flujo' : 'Iniciar contador ahora';
}

/**
 * The button that finishes the task must stay hidden during a break: complete does not look at
 * modoDescanso, so it would report the break's seconds as work on the task. Restarting is possible
 * in both phases, and sends no report during a break.
 */
const Controls = ({ clock, now, act, onMain }: Pick<FlowtimeProps, 'clock' | 'now' | 'act' | 'onMain'>) => (
  <div class="mx-auto grid max-w-md grid-cols-2 gap-2">
    <button type="button" class="tesmor-btn is-primary is-big col-span-2" onClick={whilePressed(onMain)}>
      <Icon name={isRunning(clock) ? 'pause' : 'play_arrow'} />
      {mainLabel(clock, now)}
    </button>
    {!clock.modoDescanso && (
      <button type="button" class="tesmor-btn px-1" onClick={() => act((one, at) => complete(one, at, true))}>
        Ya terminé la tarea
      </button>
    )}
    <button type="button" class={`tesmor-btn ${clock.modoDescanso ? 'col-span-2' : ''}`} onClick={() => act(restart)}>
      Reiniciar
    </button>
  </div>
);

/**
 * Offers the two ways on from the target, also when the clock is paused there. Either removes this
 * panel: added minutes lift the target above the time worked, such as from 25 to 37 when 10 are
 * added at 26.5; "Sin límite" switches the target off; finishing sets the clock to zero or starts
 * the break. Extending also sets a paused clock going again.
 */
const TargetReached = ({ clock, act }: Pick<FlowtimeProps, 'clock' | 'act'>) => (
  <section class="space-y-3 rounded-control bg-warn-soft p-3 sm:p-4 text-sm text-warn-ink" aria-live="polite">
    <h3 class="text-base">¡Tiempo estimado alcanzado ({clock.minutosMetaActual} min)!</h3>
    <p>Tú tienes el mando de tu tiempo: ¿necesitas más tiempo o ya terminaste la tarea?</p>
    {isRunning(clock) && (
      <p class="narrow:hidden">
        El contador sigue corriendo sin interrumpir tu concentración. Elige cómo quieres continuar:
      </p>
    )}
    <div class="grid grid-cols-1 gap-3 sm:grid-cols-2">
      <fieldset>
        <legend class="mb-1.5 font-semibold">Necesito más tiempo (seguir en flujo)</legend>
        <div class="flex flex-wrap gap-1.5">
          {EXTENSIONS.map((minutes) => (
            <button
              key={minutes}
              type="button"
              class="tesmor-btn grow px-1"
              onClick={() => act((one, at) => extend(one, at, minutes))}
            >
              +{minutes} min
            </button>
          ))}
          <button type="button" class="tesmor-btn grow px-1" onClick={() => act((one, at) => extend(one, at))}>
            Sin límite
          </button>
        </div>
      </fieldset>
      <fieldset>
        <legend class="mb-1.5 font-semibold">¡Ya terminé la tarea! No necesito más</legend>
        <div class="grid grid-cols-1 gap-2">
          <button type="button" class="tesmor-btn px-2" onClick={() => act((one, at) => complete(one, at, true))}>
            Concluir y tomar descanso ({clock.minutosDescansoActual}m)
          </button>
          <button type="button" class="tesmor-btn px-2" onClick={() => act((one, at) => complete(one, at, false))}>
            Solo concluir
          </button>
        </div>
      </fieldset>
    </div>
  </section>
);

/**
 * Both sliders stretch their upper end to the current value, because extensions and suggested
 * lengths can exceed the usual 240 or 60 minutes. A target of 260 gives a slider that ends at 260
 * and not one that cannot show it.
 */
const Formula = ({ clock, act }: Pick<FlowtimeProps, 'clock' | 'act'>) => {
  const { minutosMetaActual: target, minutosDescansoActual: rest } = clock;
  // Setting the target also replaces the break with the one suggested for it, so a break chosen by
  // hand lasts only until the next change of target. Changing the break leaves the target alone.
  // An extended target such as 37 matches no chip, and none is then marked.
  const aimAt = (minutes: number) => act((one, at) => withTarget(one, at, minutes));
  return (
    <section class="tesmor-card space-y-3 p-4">
      <h2 class="text-lg">Fórmula de rendimiento recomendada</h2>
      <p class="text-sm text-ink-2">
        Ajusta el tiempo estimado para la alarma o deja que Velmar te sugiera la proporción óptima foco/descanso.
      </p>
      <Length
        label="Tiempo estimado de tarea"
        minutes={target}
        slider={{ min: 5, max: Math.max(240, target), step: 5 }}
        onMinutes={aimAt}
      />
      <div class="grid grid-cols-[repeat(auto-fit,minmax(2.6rem,1fr))] gap-1.5">
        {TARGETS.map((minutes) => (
          <button
            key={minutes}
            type="button"
            class="tesmor-chip num justify-center px-0"
            aria-pressed={minutes === target}
            onClick={() => aimAt(minutes)}
          >
            {minutes}m
          </button>
        ))}
      </div>
      <Length
        label="Descanso regenerativo sugerido"
        minutes={rest}
        slider={{ min: 3, max: Math.max(60, rest), step: 1 }}
        onMinutes={(minutes) => act((one, at) => withBreak(one, at, minutes))}
      />
    </section>
  );
};

function OtherTasks({ tareaActiva, tareasDisponibles, tareasFaltantes, onSeleccionarTarea }: Tasks) {
  const open = tareasDisponibles.filter((task) => !isDone(task));
  // The active task's id is resolved before the comparison, as it may be one that has since been
  // replaced; the ids in the list are compared as they are.
  const isActive = ({ idTarea }: TaskRecord) => idTarea === resolveTaskId(tareaActiva?.idTarea ?? 0);
  return (
    <section class="tesmor-card p-4">
      <h2 class="text-lg">Cambiar de tarea activa</h2>
      {open.length > 0 && (
        <ul class="mt-2 max-h-72 space-y-1 overflow-y-auto">
          {open.map((task) => {
            // The same length is shown in the row and handed over as minutosEstimados, in a copy,
            // so the chosen task carries the minutes the person saw and the listed one stays
            // unchanged.
            const minutes = taskTimeRange(task).duracionMinutos;
            return (
              <li key={task.idTarea}>
                <button
                  type="button"
                  class="flex min-h-[var(--tap)] w-full items-center gap-3 rounded-control px-3 py-1 text-start text-sm hover:bg-sunken aria-[current]:bg-action-soft aria-[current]:font-semibold aria-[current]:text-action-ink"
                  aria-current={isActive(task) || undefined}
                  onClick={() => onSeleccionarTarea({ ...task, minutosEstimados: minutes }, true)}
                >
                  <span class="w-9 flex-none text-xs text-ink-2">{task.tipoTarea}</span>
                  <span class="min-w-0 flex-1">{task.titulo}</span>
                  <span class="num text-ink-2">{minutes}m</span>
                </button>
              </li>
            );
          })}
        </ul>
      )}
      {tareasFaltantes && (
        <div class="-mx-4 -mb-4">
          <MissingTasks missing={tareasFaltantes} />
        </div>
      )}
      {!open.length && !tareasFaltantes && (
        <p class="mt-2 text-sm text-ink-2">
          No tienes tareas pendientes en este día. Crea una en el calendario o usa el Reloj Pomodoro Individual.
        </p>
      )}
    </section>
  );
}

export function FlowtimeClock({ clock, now, act, onMain, soundButton, ...tasks }: FlowtimeProps) {
  const { tareaActiva, tareasFaltantes } = tasks;
  // Waits for the tasks only while none is active. A clock already in use for a task stays on
  // screen when the list loads again.
  if (!tareaActiva && tareasFaltantes === 'loading')
    return (
      <section class="tesmor-card">
        <MissingTasks missing="loading" />
      </section>
    );
  // The break hides the task's title, even though the task may still be the active one. An empty
  // title falls back to the invitation, just as a missing task does.
  const title = clock.modoDescanso
    ? 'Tiempo de descanso regenerativo'
    : tareaActiva?.titulo || 'Selecciona una tarea para comenzar a fluir';
  // Without an active task the ring and the lengths still show, but neither the buttons nor the
  // choice at the target do, so no session can be started or finished from here for no task.
  return (
    <div class="grid grid-cols-1 items-start gap-4 lg:grid-cols-[minmax(0,1fr)_22rem]">
      <section class="tesmor-card space-y-4 p-4">
        <header class="flex items-start gap-3">
          <div class="min-w-0 flex-1">
            <p class="text-xs text-ink-2 narrow:hidden">Reloj de enfoque Velmar sin límite punitivo</p>
            <h2 class="text-lg">{title}</h2>
          </div>
          {soundButton}
        </header>
        {clock.message && (
          <p class="text-sm text-ink-2" role="status">
            {clock.message}
          </p>
        )}
        {tareaActiva && isTargetReached(clock, now) && <TargetReached clock={clock} act={act} />}
        <FlowtimeRing clock={clock} now={now} />
        {tareaActiva && <Controls clock={clock} now={now} act={act} onMain={onMain} />}
      </section>
      <div class="space-y-4">
        <Formula clock={clock} act={act} />
        <OtherTasks {...tasks} />
      </div>
    </div>
  );
}
