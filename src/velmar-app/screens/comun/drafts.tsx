// What somebody has typed outlives a visit to another view, until it is saved or they sign out.
import { type ComponentChildren, createContext } from 'preact';
import { useContext, useState } from 'preact/hooks';
import { type Place, useStateIn } from './latest-state';

type DraftMap = Map<string, Place<unknown>>;

const Drafts = createContext<DraftMap>(new Map());

/** Stands around all that belongs to one person. */
export function KeepDrafts({ children }: { children: ComponentChildren }) {
  const [drafts] = useState<DraftMap>(() => new Map());
  return <Drafts.Provider value={drafts}>{children}</Drafts.Provider>;
}

export function useDraft<State>(name: string, initial: State) {
  const drafts = useContext(Drafts);
  const draft = drafts.get(name) ?? { current: initial };
  drafts.set(name, draft);
  return useStateIn(draft as Place<State>);
}
