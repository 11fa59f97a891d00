import { formatTimerClock } from './run';

interface RingProps {
  /** How much of the period has passed. */
  percent: number;
  /** The colour of the filled part. */
  tone: string;
  seconds: number;
  above: string;
  below: string;
  /** A line under the time, where there is something to say. */
  note?: string;
}

export const Ring = ({ percent, tone, seconds, above, below, note }: RingProps) => (
  <div class="relative mx-auto grid aspect-square w-full max-w-60 place-content-center gap-1 text-center sm:max-w-72">
    <svg
      viewBox="0 0 100 100"
      class={`absolute inset-0 -rotate-90 ${tone}`}
      fill="none"
      stroke-width="3"
      aria-hidden="true"
    >
      <circle cx="50" cy="50" r="48" stroke="var(--color-sunken)" />
      <circle
        cx="50"
        cy="50"
        r="48"
        stroke="currentColor"
        stroke-linecap="round"
        pathLength={100}
        stroke-dasharray={`${percent} 100`}
      />
    </svg>
    <p class="px-10 text-xs text-ink-2">{above}</p>
    <p
      class={`num font-bold ${seconds < 3600 ? 'text-[min(3.75rem,18vw)] leading-none' : 'text-[min(2.6rem,13vw)] leading-[1.2] sm:text-5xl'}`}
      role="timer"
    >
      {formatTimerClock(seconds)}
    </p>
    <p class="px-10 text-xs text-ink-2">{below}</p>
    {note && <p class="text-xs font-semibold text-action-ink">{note}</p>}
  </div>
);
