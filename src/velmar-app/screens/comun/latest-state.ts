import { useCallback, useReducer, useRef } from 'preact/hooks';

/** State that is also read by what goes on between two drawings: speech, answers under way. */
export function useLatestState<State>(initial: () => State) {
  const state = useRef<State | null>(null);
  state.current ??= initial();
  const [, redraw] = useReducer((drawings: number) => drawings + 1, 0);
  const latest = useCallback(() => state.current as State, []);
  const change = useCallback(
    (next: (state: State) => State) => {
      state.current = next(latest());
      redraw(undefined);
    },
    [latest],
  );
  return { latest, change };
}
