/*
 * Draws two cards for the Pomodoro screen: one sets the lengths of the periods, the other shows
 * what was done today. Both take a `PomodoroRecord` and store nothing themselves: a choice goes up
 * through a callback, and the card shows it once a changed record comes back down. A preset hands
 * over its four lengths in one call, whereas each control below it reports the one field that it
 * changes.
 */
import { Icon } from '../comun/icon';
import { Segments } from '../comun/segments';
import { Length } from './length';
import type { PomodoroRecord, PomodoroSettings } from './pomodoro-record';

interface Preset {
  label: string;
  description: string;
  /**
   * Leaves out `autoTransicion`, so choosing a preset says nothing about whether the next period
   * starts by itself.
   */
  lengths: Omit<PomodoroSettings, 'autoTransicion'>;
}

/**
 * The tuple is read by position: work, short break, long break, then blocks in a cycle. `[50, 10,
 * 20, 3]` means three blocks of 50 minutes, with 10 after a block and 20 after the last.
 */
const preset = (
  label: string,
  description: string,
  [minutosTrabajo, minutosDescansoCorto, minutosDescansoLargo, bloquesPorCiclo]: [number, number, number, number],
): Preset => ({
  label,
  description,
  lengths: { minutosTrabajo, minutosDescansoCorto, minutosDescansoLargo, bloquesPorCiclo },
});

/**
 * Labels serve as list keys, so each has to be unique. The lengths stay within the limits of
 * `readPomodoroRecord`, which would otherwise clamp them at the next read.
 */
const PRESETS = [
  preset('25 / 5 min', 'Clásico Pomodoro', [25, 5, 15, 4]),
  preset('50 / 10 min', 'Estudio Profundo', [50, 10, 20, 3]),
  preset('45 / 15 min', 'Ritmo Académico', [45, 15, 25, 4]),
  preset('15 / 3 min', 'Sprint Ágil', [15, 3, 10, 4]),
  preset('60 / 15 min', 'Inmersión Total', [60, 15, 30, 2]),
];

/**
 * Each choice lies within the 2 to 8 blocks that `readPomodoroRecord` accepts, so it is read back
 * unchanged.
 */
const CYCLES = [2, 3, 4, 5, 6];

/**
 * Compares the three lengths and leaves the blocks aside: 25, 5 and 15 minutes with 6 blocks still
 * mark the first preset. No two presets share all three lengths, so at most one is marked; typing
 * 26 minutes of work leaves none marked.
 */
const isChosen = ({ lengths }: Preset, record: PomodoroRecord) =>
  (['minutosTrabajo', 'minutosDescansoCorto', 'minutosDescansoLargo'] as const).every(
    (name) => lengths[name] === record[name],
  );

interface LengthsProps {
  record: PomodoroRecord;
  onRecord(change: Partial<PomodoroRecord>): void;
  onPreset(lengths: Preset['lengths']): void;
}

/**
 * The typed fields reach further than the sliders. Work of 150 minutes is valid in its field,
 * while the slider stands at its end, 120. Moving that slider then sets a value of its own range,
 * 5 to 120.
 */
export const PomodoroLengths = ({ record, onRecord, onPreset }: LengthsProps) => (
  <section class="tesmor-card space-y-3 p-4">
    <h2 class="text-lg">Personaliza tus periodos Pomodoro</h2>
    <p class="text-sm text-ink-2">
      Elige un preset rápido o decide exactamente cuántos minutos quieres trabajar y descansar en cada bloque.
    </p>
    <div class="grid grid-cols-2 gap-2">
      {PRESETS.map((one) => (
        <button
          key={one.label}
          type="button"
          class="min-h-[var(--tap)] rounded-control border border-line px-3 py-1.5 text-start text-sm hover:bg-sunken aria-pressed:border-action aria-pressed:bg-action-soft aria-pressed:text-action-ink"
          aria-pressed={isChosen(one, record)}
          onClick={() => onPreset(one.lengths)}
        >
          <strong class="num block">{one.label}</strong>
          <span class="text-xs">{one.description}</span>
        </button>
      ))}
    </div>
    <Length
      label="Periodo de trabajo (min)"
      minutes={record.minutosTrabajo}
      field={{ name: 'Minutos de trabajo Pomodoro', min: 1, max: 180 }}
      slider={{ min: 5, max: 120, step: 1 }}
      onMinutes={(minutosTrabajo) => onRecord({ minutosTrabajo })}
    />
    <Length
      label="Descanso corto (min)"
      minutes={record.minutosDescansoCorto}
      field={{ name: 'Minutos de descanso corto Pomodoro', min: 1, max: 60 }}
      slider={{ min: 1, max: 30, step: 1 }}
      onMinutes={(minutosDescansoCorto) => onRecord({ minutosDescansoCorto })}
    />
    <Length
      label="Descanso largo (min)"
      minutes={record.minutosDescansoLargo}
      field={{ name: 'Minutos de descanso largo Pomodoro', min: 5, max: 90 }}
      slider={{ min: 5, max: 60, step: 5 }}
      onMinutes={(minutosDescansoLargo) => onRecord({ minutosDescansoLargo })}
    />
    <fieldset>
      <legend class="mb-1.5 text-sm">Bloques antes de descanso largo</legend>
      <Segments
        choices={CYCLES.map((blocks) => [blocks, blocks])}
        chosen={record.bloquesPorCiclo}
        onChoose={(bloquesPorCiclo) => onRecord({ bloquesPorCiclo })}
      />
    </fieldset>
    <label class="flex min-h-[var(--tap)] items-center gap-3 text-sm">
      <input
        type="checkbox"
        class="tesmor-check"
        checked={record.autoTransicion}
        onChange={({ currentTarget }) => onRecord({ autoTransicion: currentTarget.checked })}
      />
      Transición automática entre periodos
    </label>
  </section>
);

interface FiguresProps {
  record: PomodoroRecord;
  onRestartCycle(): void;
}

/**
 * The count and the list may differ: after 13 blocks the figure says 13, but `countBlock` keeps
 * the newest 12 entries. A block that was extended stays one entry with its longer time. The card
 * doesn't compare dates; `asOfDay` clears old figures when the record is read or a block is
 * counted.
 */
export const PomodoroFigures = ({ record, onRestartCycle }: FiguresProps) => (
  <section class="tesmor-card space-y-3 p-4">
    <h2 class="text-lg">Rendimiento Pomodoro hoy</h2>
    <dl class="tesmor-figures">
      <div>
        <dt class="caption">Pomodoros logrados</dt>
        <dd class="figure num">{record.pomodorosHoy}</dd>
      </div>
      <div>
        <dt class="caption">Minutos enfocados</dt>
        <dd class="figure num">{record.minutosEnfoqueHoy}m</dd>
      </div>
    </dl>
    {record.historialHoy.length > 0 && (
      <div>
        <h3 class="text-sm">Bloques completados hoy</h3>
        <ul class="divide-y divide-line text-sm">
          {record.historialHoy.map(({ id, objetivo, minutos, horaFin }) => (
            <li key={id} class="flex justify-between gap-3 py-2">
              <span class="min-w-0">{objetivo}</span>
              <span class="num flex-none text-ink-2">
                {minutos}m · {horaFin}
              </span>
            </li>
          ))}
        </ul>
      </div>
    )}
    <button type="button" class="tesmor-btn w-full" onClick={onRestartCycle}>
      <Icon name="refresh" />
      Reiniciar ciclo
    </button>
  </section>
);
