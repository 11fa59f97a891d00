/** A phone needs this many times the processor's time of this machine. */
export const SLOWER = 4;

/** Kinds of events that the browser has to record. */
export const TRACED = { categories: ['toplevel', 'loading', 'blink.user_timing'] };

interface TraceEvent {
  name: string;
  /** Numbers of the process, and of the thread in it. */
  pid: number;
  tid: number;
  /** Microseconds. */
  ts: number;
  dur?: number;
  /** Microseconds of the processor's time: other work of this machine doesn't count. */
  tdur?: number;
}

const latest = (events: TraceEvent[]) => events.reduce((last, event) => (event.ts > last.ts ? event : last));

/** Reads when the page was asked for and first seen, and its tasks since. Other pages that the browser holds ready don't count. */
function readPage(trace: Buffer) {
  const { traceEvents: events }: { traceEvents: TraceEvent[] } = JSON.parse(trace.toString());
  const seen = latest(events.filter(({ name }) => name === 'firstContentfulPaint'));
  const own = events.filter(({ pid, tid }) => pid === seen.pid && tid === seen.tid);
  const asked = latest(own.filter(({ name, ts }) => name === 'navigationStart' && ts < seen.ts));
  const tasks = own.filter(({ name, ts }) => name === 'ThreadControllerImpl::RunTask' && ts > asked.ts);
  return { asked: asked.ts, seen: seen.ts, tasks };
}

/**
 * Gives the longest task since the page was first seen, in milliseconds, or since so many after it was asked for. Before
 * that, the browser's own work takes longer than all that we judge, even for an empty page.
 */
export function longestTask(trace: Buffer, since = 0): number {
  const { asked, seen, tasks } = readPage(trace);
  const start = Math.max(seen, asked + since * 1000);
  return Math.max(0, ...tasks.map(({ ts, tdur = 0 }) => (ts > start ? tdur / 1000 : 0)));
}

/**
 * Gives when a slow phone gets to what this machine had done so many milliseconds after the page was asked for. The
 * browser's own brake would brake one visit twice as hard as the next.
 */
export function onSlowPhone(trace: Buffer): (ms: number) => number {
  const { asked, tasks } = readPage(trace);
  const worked = (until: number) =>
    tasks.reduce((sum, { ts, dur = 0, tdur = 0 }) => {
      const share = Math.min(1, Math.max(0, (until - ts) / dur));
      return sum + (dur && share * tdur);
    }, 0);
  return (ms) => ms + ((SLOWER - 1) * worked(asked + ms * 1000)) / 1000;
}
