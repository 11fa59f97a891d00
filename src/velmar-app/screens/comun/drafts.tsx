// Keeps what somebody has typed through other views and reloads, until it is saved or they sign out.
import { type ComponentChildren, createContext } from 'preact';
import { useContext, useEffect, useState } from 'preact/hooks';
import { type Place, useStateIn } from './latest-state';

type DraftMap = Map<string, Place<unknown>>;

interface LeftDrafts {
  idUsuario: number;
  drafts: [name: string, state: unknown][];
}

const KEY = 'tesmor_velmar_borradores_v1';
const Drafts = createContext<DraftMap>(new Map());

function forget(): void {
  try {
    sessionStorage.removeItem(KEY);
  } catch {
    // nothing is stored either
  }
}

function leave(left: LeftDrafts): void {
  try {
    sessionStorage.setItem(KEY, JSON.stringify(left));
  } catch (error) {
    console.warn('[Velmar] Lo escrito no sobrevivirá a la página:', error);
  }
}

/** Takes what this tab's last page has left, once. */
function takeLeft(): LeftDrafts | null {
  try {
    return JSON.parse(sessionStorage.getItem(KEY) ?? 'null');
  } catch {
    return null;
  } finally {
    forget();
  }
}

function draftsOf(idUsuario: number): DraftMap {
  const left = takeLeft();
  return new Map(left?.idUsuario === idUsuario ? left.drafts.map(([name, current]) => [name, { current }]) : []);
}

/** Keeps the drafts of one person for all that stands inside. */
export function KeepDrafts({ idUsuario, children }: { idUsuario: number; children: ComponentChildren }) {
  const [drafts] = useState(() => draftsOf(idUsuario));
  useEffect(() => {
    const keep = () => leave({ idUsuario, drafts: [...drafts].map(([name, { current }]) => [name, current]) });
    // Drafts are stored when the page is hidden: a phone ends it in the background without a word.
    const follow = () => (document.hidden ? keep() : forget());
    document.addEventListener('visibilitychange', follow);
    addEventListener('pagehide', keep);
    return () => {
      document.removeEventListener('visibilitychange', follow);
      removeEventListener('pagehide', keep);
      forget();
    };
  }, [idUsuario, drafts]);
  return <Drafts.Provider value={drafts}>{children}</Drafts.Provider>;
}

/** Fills up a stored draft: an earlier version may have left less than this one asks for. */
function inShapeOf<State>(initial: State, known: unknown): State {
  if (typeof known !== typeof initial) return initial;
  if (typeof initial !== 'object') return known as State;
  const isWhole = Object.keys(initial as object).every((field) => field in (known as object));
  return isWhole ? (known as State) : { ...initial, ...(known as object) };
}

/** Empties a form once `saved` has been kept; what somebody has written meanwhile stays. */
export const emptied = <Form extends object>(now: Form, saved: Form, blank: Partial<Form>): Form => ({
  ...now,
  ...Object.fromEntries(
    Object.entries(blank).filter(([name]) => now[name as keyof Form] === saved[name as keyof Form]),
  ),
});

export function useDraft<State>(name: string, initial: State) {
  const drafts = useContext(Drafts);
  const [draft] = useState(() => {
    const place = drafts.get(name) ?? { current: initial };
    place.current = inShapeOf(initial, place.current);
    drafts.set(name, place);
    return place;
  });
  return useStateIn(draft as Place<State>);
}
