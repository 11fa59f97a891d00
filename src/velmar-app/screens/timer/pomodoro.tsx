import type { ComponentChildren } from 'preact';
import { alPrimerClic } from '../../../runtime/segundo-clic';
import { taskTimeRange } from '../../engine/agenda-time';
import type { TimerStudioProps } from '../../root/contract';
import { Icon } from '../comun/icon';
import { Segments } from '../comun/segments';
import { PomodoroFigures, PomodoroLengths } from './pomodoro-cards';
import type { PomodoroRecord } from './pomodoro-record';
import {
  addFiveMinutes,
  breakAfterBlock,
  goOn,
  isWork,
  link,
  minutesOf,
  type Pomodoro,
  type PomodoroPhase,
  type PomodoroStep,
  progressOf,
  restart,
  restartCycle,
  startOrPause,
} from './pomodoro-state';
import { Ring } from './ring';
import { formatTimerClock, isRunning } from './run';

type Tasks = Pick<TimerStudioProps, 'tareaActiva' | 'tareasDisponibles' | 'onSeleccionarTarea'>;

interface PomodoroProps extends Tasks {
  clock: Pomodoro;
  record: PomodoroRecord;
  now: number;
  act(happen: (clock: Pomodoro, settings: PomodoroRecord, now: number) => PomodoroStep): void;
  onRecord(change: Partial<PomodoroRecord>): void;
  soundButton: ComponentChildren;
}

const PHASES: Record<PomodoroPhase, { button: string; within: string; tone: string }> = {
  TRABAJO: { button: 'Enfoque', within: '', tone: 'text-chart-2' },
  DESCANSO_CORTO: { button: 'Descanso corto', within: 'Descanso corto', tone: 'text-ok' },
  DESCANSO_LARGO: { button: 'Descanso largo', within: 'Descanso largo', tone: 'text-brand' },
};

function titleOf({ clock, record, tareaActiva }: PomodoroProps): string {
  if (clock.pomoFase === 'DESCANSO_CORTO') return 'Pausa regenerativa corta';
  if (clock.pomoFase === 'DESCANSO_LARGO') return 'Descanso largo de recuperación';
  const linked = clock.pomoVinculado ? tareaActiva?.titulo : '';
  return linked || record.objetivoLibre.trim() || `Bloque de enfoque Pomodoro #${clock.pomoBloqueActual}`;
}

type Shown = Pick<PomodoroProps, 'clock' | 'record' | 'now' | 'act'>;

const Periods = ({ clock, record, act }: Shown) => (
  <Segments
    label="Periodo"
    choices={(Object.keys(PHASES) as PomodoroPhase[]).map((phase) => [
      phase,
      <span key={phase}>
        {PHASES[phase].button} <span class="whitespace-nowrap">({minutesOf(clock, record, phase)} min)</span>
      </span>,
    ])}
    chosen={clock.pomoFase}
    class="grid auto-cols-fr grid-flow-col"
    onChoose={(pomoFase) => act((one, settings, at) => restart(one, settings, at, { pomoFase }))}
  />
);

const BlockDots = ({ clock, record }: Pick<PomodoroProps, 'clock' | 'record'>) => (
  <ol class="mt-1 flex gap-2" aria-label="Bloques del ciclo">
    {Array.from({ length: record.bloquesPorCiclo }, (_, index) => {
      const block = index + 1;
      const isDone = block < clock.pomoBloqueActual;
      const isCurrent = block === clock.pomoBloqueActual;
      const look = isDone ? 'border-chart-2 bg-chart-2' : isCurrent ? 'border-chart-2' : 'border-line';
      return (
        <li
          key={block}
          class={`size-3 rounded-full border-2 ${look}`}
          title={`Bloque Pomodoro #${block}`}
          aria-current={isCurrent ? 'step' : undefined}
        >
          <span class="sr-only">Bloque Pomodoro #{block}</span>
        </li>
      );
    })}
  </ol>
);

function PomodoroRing({ clock, record, now }: Pick<PomodoroProps, 'clock' | 'record' | 'now'>) {
  const { elapsed, left, percent } = progressOf(clock, record, now);
  const { within, tone } = PHASES[clock.pomoFase];
  return (
    <Ring
      percent={percent}
      tone={tone}
      seconds={left}
      above={within || `Bloque ${clock.pomoBloqueActual} de ${record.bloquesPorCiclo}`}
      below={`Transcurrido: ${formatTimerClock(elapsed)} (${percent}%)`}
    />
  );
}

function mainLabel({ clock, record, now }: Shown): string {
  const { elapsed, left } = progressOf(clock, record, now);
  if (isRunning(clock)) return 'Pausar periodo';
  if (elapsed && left) return 'Reanudar Pomodoro';
  return isWork(clock) ? 'Iniciar Pomodoro' : 'Iniciar descanso';
}

const Controls = (shown: Shown) => {
  const { clock, act } = shown;
  return (
    <div class="mx-auto flex max-w-xl flex-wrap gap-2">
      <button
        type="button"
        class="tesmor-btn is-primary is-big basis-full"
        onClick={alPrimerClic(() => act(startOrPause))}
      >
        <Icon name={isRunning(clock) ? 'pause' : 'play_arrow'} />
        {mainLabel(shown)}
      </button>
      {isWork(clock) && (
        <button
          type="button"
          class="tesmor-btn grow px-2 max-sm:basis-full"
          onClick={() => act((one, _, at) => addFiveMinutes(one, at))}
        >
          +5 min a este bloque
        </button>
      )}
      <button
        type="button"
        class="tesmor-btn grow px-2"
        onClick={() => act((one, settings, at) => goOn(one, settings, at, false))}
      >
        {isWork(clock) ? 'Saltar a descanso' : 'Saltar a enfoque'}
      </button>
      <button type="button" class="tesmor-btn grow px-2" onClick={() => act((...now) => restart(...now))}>
        Reiniciar
      </button>
    </div>
  );
};

function PeriodOver({ clock, record, act }: Shown) {
  const isLong = breakAfterBlock(clock, record) === 'DESCANSO_LARGO';
  const rest = isLong ? `${record.minutosDescansoLargo}m largo` : `${record.minutosDescansoCorto}m corto`;
  return (
    <section class="space-y-3 rounded-control bg-ok-soft p-4 text-sm text-ok-ink" aria-live="polite">
      <h3 class="text-base">¡Periodo completado!</h3>
      <p>
        {isWork(clock)
          ? '¿Listo para tomar tu descanso o prefieres agregar unos minutos extra?'
          : 'Tu descanso terminó. ¿Comenzamos el siguiente bloque de enfoque?'}
      </p>
      <div class="flex flex-wrap gap-2">
        <button
          type="button"
          class="tesmor-btn"
          onClick={() => act((one, settings, at) => goOn(one, settings, at, true))}
        >
          {isWork(clock) ? `Tomar descanso (${rest})` : `Ir al bloque de trabajo (${record.minutosTrabajo}m)`}
        </button>
        {isWork(clock) && (
          <button type="button" class="tesmor-btn" onClick={() => act((one, _, at) => addFiveMinutes(one, at))}>
            Seguir +5 min más
          </button>
        )}
      </div>
    </section>
  );
}

function Purpose({ clock, record, act, onRecord, ...tasks }: Omit<PomodoroProps, 'now' | 'soundButton'>) {
  const { tareaActiva, tareasDisponibles, onSeleccionarTarea } = tasks;
  const others = tareasDisponibles.filter(({ idTarea }) => idTarea !== tareaActiva?.idTarea);
  const offered = tareaActiva ? [tareaActiva, ...others] : others;
  return (
    <div class="grid grid-cols-1 gap-4 border-t border-line pt-4 sm:grid-cols-2">
      <label class="tesmor-field">
        <span class="label">Objetivo individual para este Pomodoro (libre)</span>
        <input
          class="tesmor-input"
          placeholder="Ej. Resolver ejercicios, redactar informe, estudiar..."
          value={record.objetivoLibre}
          onInput={({ currentTarget }) => onRecord({ objetivoLibre: currentTarget.value })}
        />
      </label>
      <div class="space-y-1.5">
        <label class="flex items-center gap-2 text-sm font-semibold">
          <input
            type="checkbox"
            class="tesmor-check"
            checked={clock.pomoVinculado === true}
            onChange={({ currentTarget }) => {
              const pomoVinculado = currentTarget.checked;
              act((one, _, at) => link(one, at, pomoVinculado));
            }}
          />
          Vincular a tarea de mi agenda (opcional)
        </label>
        <select
          class="tesmor-input"
          aria-label="Tarea vinculada"
          disabled={!clock.pomoVinculado}
          value={tareaActiva?.idTarea}
          onChange={({ currentTarget }) => {
            const task = offered.find(({ idTarea }) => idTarea === Number(currentTarget.value));
            if (task) onSeleccionarTarea(task, false);
          }}
        >
          {offered.length ? (
            offered.map((task) => (
              <option key={task.idTarea} value={task.idTarea}>
                [{task.tipoTarea}] {task.titulo} ({task.minutosEstimados || taskTimeRange(task).duracionMinutos}m)
              </option>
            ))
          ) : (
            <option>Sin tareas en este día (modo autónomo)</option>
          )}
        </select>
      </div>
    </div>
  );
}

export function PomodoroClock(props: PomodoroProps) {
  const { now, soundButton, ...purpose } = props;
  const { clock, record, act, onRecord } = purpose;
  const shown = { clock, record, now, act };
  return (
    <div class="grid grid-cols-1 items-start gap-4 lg:grid-cols-[minmax(0,1fr)_22rem]">
      <section class="tesmor-card space-y-4 p-4">
        <header class="flex items-start gap-3">
          <div class="min-w-0 flex-1">
            <p class="text-xs text-ink-2 narrow:hidden">Reloj individual Pomodoro · Tú decides tus periodos</p>
            <h2 class="text-lg">{titleOf(props)}</h2>
            <BlockDots {...shown} />
          </div>
          {soundButton}
        </header>
        <Periods {...shown} />
        {clock.pomoEsperando && <PeriodOver {...shown} />}
        <PomodoroRing {...shown} />
        <p
          class="-mt-3 mb-1 grid min-h-10 place-content-center text-center text-sm text-ink-2 sm:min-h-7"
          role="status"
        >
          {clock.message}
        </p>
        <Controls {...shown} />
        <Purpose {...purpose} />
      </section>
      <div class="space-y-4">
        <PomodoroLengths
          record={record}
          onRecord={onRecord}
          onPreset={(preset) => {
            onRecord(preset);
            if (!isRunning(clock) && !clock.pomoEsperando) act((...at) => restart(...at));
          }}
        />
        <PomodoroFigures record={record} onRestartCycle={() => act(restartCycle)} />
      </div>
    </div>
  );
}
