import { useState } from 'preact/hooks';
import { within } from './pomodoro-record';

interface LengthProps {
  label: string;
  minutes: number;
  slider: { min: number; max: number; step: number };
  /** Adds a field where any number of minutes may be typed. */
  field?: { name: string; min: number; max: number };
  onMinutes(minutes: number): void;
}

/** Sets a length. A clock may run by it, so only the value that the person stops at counts, none in passing. */
export function Length({ label, minutes, slider, field, onMinutes }: LengthProps) {
  const [passing, setPassing] = useState<string | null>(null);
  const shown = passing ?? minutes;
  const follow = ({ currentTarget }: { currentTarget: HTMLInputElement }) => setPassing(currentTarget.value);
  const settle = (settled: number) => {
    setPassing(null);
    onMinutes(settled);
  };
  return (
    <div>
      <div class="flex items-center justify-between gap-3 text-sm">
        <span>{label}</span>
        {field ? (
          <input
            type="number"
            class="tesmor-input num w-20 flex-none text-center font-bold"
            aria-label={field.name}
            inputMode="numeric"
            min={field.min}
            max={field.max}
            value={shown}
            onInput={follow}
            onChange={({ currentTarget }) => settle(within(currentTarget.value, field.min, field.max))}
          />
        ) : (
          <strong class="num">{shown} minutos</strong>
        )}
      </div>
      <input
        type="range"
        class="h-[var(--tap)] w-full accent-action"
        aria-label={label}
        aria-valuetext={`${shown} minutos`}
        {...slider}
        value={Math.min(slider.max, Number(shown))}
        onInput={follow}
        onChange={({ currentTarget }) => settle(Number(currentTarget.value))}
      />
    </div>
  );
}
