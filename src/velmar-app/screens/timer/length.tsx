import { usePassing } from '../comun/use-passing';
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
  const { shown, pass, settle } = usePassing(minutes);
  const settleAt = (settled: number) => {
    settle();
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
            onInput={pass}
            onChange={({ currentTarget: { value, validity } }) =>
              settleAt(value || validity.badInput ? within(value, field.min, field.max) : minutes)
            }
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
        onInput={pass}
        onPointerCancel={settle}
        onChange={({ currentTarget }) => settleAt(Number(currentTarget.value))}
      />
    </div>
  );
}
