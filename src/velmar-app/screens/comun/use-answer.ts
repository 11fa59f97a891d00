import { useCallback, useEffect, useRef, useState } from 'preact/hooks';
import { siguienteCuadro } from '../../../runtime/inicio/documento';
import { onDataSynced } from '../../data/sync-state';
import { reasonOf } from './reason';

interface Answer<Data> {
  data: Data | null;
  /** Why the newest request brought nothing; what was there before is still shown. */
  failure: string | null;
  isLoading: boolean;
}

/** Gives the reason why data didn't come, or may be missing where the device shows its own. */
export const problemOf = ({ data, failure, isLoading }: Answer<{ missing: string | null }>) =>
  failure ?? (isLoading ? null : (data?.missing ?? null));

interface Options<Data> {
  /** Asks anew when it changes, and not yet while it is null. */
  key?: string | null;
  /** Gives what the device knows, which is shown until the server has answered. */
  here?(): Promise<Data>;
}

/**
 * Asks the server for what a screen shows: once it is drawn, and again after changes of this device have reached the
 * server, or when somebody comes back to the page, perhaps from another device. Only the newest request's answer
 * counts.
 */
export function useAnswer<Data>(ask: () => Promise<Data>, otherwise: string, { key = '', here }: Options<Data> = {}) {
  const [answer, setAnswer] = useState<Answer<Data>>({ data: null, failure: null, isLoading: true });
  const newest = useRef(0);
  const question = useRef({ ask, otherwise, here });
  question.current = { ask, otherwise, here };

  const reload = useCallback(async () => {
    newest.current += 1;
    const number = newest.current;
    const settle = (change: Partial<Answer<Data>>) => {
      if (number === newest.current) setAnswer((shown) => ({ ...shown, ...change, isLoading: false }));
    };
    setAnswer((shown) => ({ ...shown, isLoading: true }));
    await question.current.ask().then(
      (data) => settle({ data, failure: null }),
      (error) => settle({ failure: reasonOf(error, question.current.otherwise) }),
    );
  }, []);

  /** Shows what has just changed on this device, without asking the server. */
  const redraw = useCallback(async () => {
    const data = await question.current.here?.();
    if (data) setAnswer((shown) => ({ ...shown, data }));
  }, []);
  useEffect(() => void redraw(), [redraw]);
  useEffect(() => {
    if (key === null) return;
    let isAsked = true;
    void siguienteCuadro().then(() => {
      if (isAsked) void reload();
    });
    const stop = onDataSynced(reload);
    const comeBack = () => void (document.hidden || reload());
    document.addEventListener('visibilitychange', comeBack);
    return () => {
      isAsked = false;
      stop();
      document.removeEventListener('visibilitychange', comeBack);
    };
  }, [reload, key]);

  return { ...answer, reload, redraw };
}
