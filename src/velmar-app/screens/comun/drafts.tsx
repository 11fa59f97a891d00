// What somebody has typed outlives a visit to another view, until it is saved or they sign out.
import { type ComponentChildren, createContext } from 'preact';
import { useCallback, useContext, useReducer, useState } from 'preact/hooks';

const Drafts = createContext<Map<string, unknown>>(new Map());

/** Stands around all that belongs to one person. */
export function KeepDrafts({ children }: { children: ComponentChildren }) {
  const [drafts] = useState(() => new Map<string, unknown>());
  return <Drafts.Provider value={drafts}>{children}</Drafts.Provider>;
}

/** `latest` is also read by what goes on between two drawings: speech, answers under way. */
export function useDraft<State>(name: string, initial: State) {
  const drafts = useContext(Drafts);
  const [, redraw] = useReducer((drawings: number) => drawings + 1, 0);
  const latest = useCallback(() => (drafts.get(name) ?? initial) as State, [drafts, name, initial]);
  const change = useCallback(
    (next: (state: State) => State) => {
      drafts.set(name, next(latest()));
      redraw(undefined);
    },
    [drafts, name, latest],
  );
  return { latest, change };
}
