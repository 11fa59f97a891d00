// Drives either clock: whatever happens to it changes it, and the server hears of the work that it counts.
import { useRef, useState } from 'preact/hooks';
import { actualizarSesion, iniciarSesion } from '../../data/api/tasks';
import type { SessionStartRequest, SessionUpdateRequest } from '../../engine/planning-records';
import { useLatestState } from '../comun/latest-state';

/** The effects of something that happens to a clock, in this order. */
export interface Step<Clock> {
  clock: Clock;
  /** The session's time, for the server. */
  report?: SessionUpdateRequest;
  /** Ends the session: later work belongs to another one. */
  ends?: boolean;
  /** Begins a session, unless one goes on already. */
  begins?: boolean;
}

/** Tells whether a session has come to a minute. The server rounds, but counts at least one: it hears of no less. */
const isWorthTelling = ({ segundosTotalesInvertidos }: SessionUpdateRequest) => segundosTotalesInvertidos >= 30;

function followSession(named: Promise<number | null>) {
  /** Reports the session; gives false where there is none. */
  const report = async (update: SessionUpdateRequest): Promise<boolean> => {
    const idSesion = await named;
    if (idSesion === null || !isWorthTelling(update)) return false;
    await actualizarSesion(idSesion, update);
    return true;
  };
  return { named, report };
}

interface FocusClockOptions<Clock> {
  initial: () => Clock;
  /** The session that went on when the page was closed. */
  idSesion: number | null;
  /** Gives the session to begin; null where the clock's work is for no task. */
  requestFor(clock: Clock): SessionStartRequest | null;
  /** Is called with each report. `isTold`: whether there was a session to tell of. */
  onReport(update: SessionUpdateRequest, isTold: Promise<boolean>): void;
}

export function useFocusClock<Clock>({ initial, idSesion: restored, requestFor, onReport }: FocusClockOptions<Clock>) {
  const { latest, change } = useLatestState(initial);
  const [idSesion, setIdSesion] = useState(restored);
  const session = useRef(restored === null ? null : followSession(Promise.resolve(restored)));

  const end = () => {
    session.current = null;
    setIdSesion(null);
  };

  const begin = async (request: SessionStartRequest) => {
    const begun = followSession(
      iniciarSesion(request).then(
        (answer) => answer.idSesion,
        () => null,
      ),
    );
    session.current = begun;
    const named = await begun.named;
    if (session.current !== begun) return;
    if (named === null) end();
    else setIdSesion(named);
  };

  const take = <Taken extends Step<Clock>>(step: Taken): Taken => {
    change(() => step.clock);
    if (step.report) onReport(step.report, session.current?.report(step.report) ?? Promise.resolve(false));
    if (step.ends) end();
    const request = step.begins && !session.current && requestFor(step.clock);
    if (request) void begin(request);
    return step;
  };

  /** Lets something happen to the clock as it stands now. */
  const act = <Taken extends Step<Clock>>(happen: (clock: Clock, now: number) => Taken): Taken =>
    take(happen(latest(), Date.now()));

  return { clock: latest(), latest, idSesion, act };
}
