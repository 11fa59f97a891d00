import { useCallback, useReducer, useState } from 'preact/hooks';

/** A place for a state, which may outlive the component that shows it. */
export interface Place<State> {
  current: State;
}

/** Draws a state. `latest` gives it as it is now, also between two drawings: to speech, or to a late answer. */
export function useStateIn<State>(place: Place<State>) {
  const [, redraw] = useReducer((drawings: number) => drawings + 1, 0);
  const latest = useCallback(() => place.current, [place]);
  const change = useCallback(
    (next: (state: State) => State) => {
      place.current = next(place.current);
      redraw(undefined);
    },
    [place],
  );
  return { latest, change };
}

export function useLatestState<State>(initial: () => State) {
  const [place] = useState(() => ({ current: initial() }));
  return useStateIn(place);
}
