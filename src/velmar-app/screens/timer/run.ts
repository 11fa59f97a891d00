// Counts a clock's seconds by the time of day: nothing is lost while the page sleeps or is closed.
import { dosCifras } from '../../../runtime/formato/texto';

export interface Run {
  /** Seconds that were counted before the last start. */
  baseSeconds: number;
  /** Null while the clock stands. */
  startedAtEpochMs: number | null;
}

export const STOPPED: Run = { baseSeconds: 0, startedAtEpochMs: null };

export const isRunning = ({ run }: { run: Run }) => run.startedAtEpochMs !== null;

export function secondsOf({ baseSeconds, startedAtEpochMs }: Run, now: number): number {
  return baseSeconds + (startedAtEpochMs === null ? 0 : Math.max(0, Math.floor((now - startedAtEpochMs) / 1000)));
}

export const paused = (run: Run, now: number): Run => ({ baseSeconds: secondsOf(run, now), startedAtEpochMs: null });
export const started = (run: Run, now: number): Run => ({ ...run, startedAtEpochMs: run.startedAtEpochMs ?? now });

/** Notes how far a clock has come, as a pause does, while it goes on. */
export function marked(run: Run, now: number): Run {
  if (run.startedAtEpochMs === null) return run;
  const baseSeconds = secondsOf(run, now);
  return { baseSeconds, startedAtEpochMs: run.startedAtEpochMs + (baseSeconds - run.baseSeconds) * 1000 };
}

/** Writes "MM:SS", and from an hour on "HH:MM:SS". */
export function formatTimerClock(seconds: number): string {
  const parts = [Math.floor(seconds / 60) % 60, seconds % 60];
  if (seconds >= 3600) parts.unshift(Math.floor(seconds / 3600));
  return parts.map((part) => dosCifras(part)).join(':');
}
