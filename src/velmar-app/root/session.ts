// Whose app this is. All that belongs to one person hangs under them, and is gone from the page before their records are.
import { useCallback, useEffect, useState } from 'preact/hooks';
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { esperar } from '../../runtime/esperar';
import { guardReplacement, logout, obtenerPerfil, sincronizarAhora } from '../data/api/account';
import type { UserProfile } from '../data/planning-records';
import { readRecord } from '../data/records';
import { getSyncState, onDataSynced } from '../data/sync-state';
import { isOfAnotherStudent, readStoredToken, TOKEN_KEY } from '../data/token';
import { forgetClocks } from '../data/wipe';
import { useQuestion } from './question';

/** How long whoever leaves waits for their changes to be sent. */
const LAST_SYNC_MS = 8000;

async function countUnsent(): Promise<number> {
  if (getSyncState().pendingCount) await aLoSumo(LAST_SYNC_MS, sincronizarAhora()).catch(() => undefined);
  return (await readRecord('outbox')).filter(({ correction }) => !correction).length;
}

const unsentText = (count: number) => (count === 1 ? 'un cambio sin enviar' : `${count} cambios sin enviar`);

export function useSession() {
  const [user, setUser] = useState<UserProfile | null>(null);
  const [isLoading, setLoading] = useState(true);
  const { question, askPerson } = useQuestion();

  useEffect(() => {
    const restore = async () => {
      if (isOfAnotherStudent()) return;
      const known = await readRecord('cachedUser');
      if (!known && !readStoredToken()) return;
      setUser(known);
      setLoading(known === null);
      // What the device knows stays, also when the server refuses the session.
      await obtenerPerfil().then(setUser, () => undefined);
    };
    void restore().finally(() => setLoading(false));
  }, []);

  // What was made without a network has the server's own record now.
  useEffect(
    () =>
      onDataSynced(async () => {
        const fresh = await obtenerPerfil().catch(() => null);
        setUser((shown) => shown && (fresh ?? shown));
      }),
    [],
  );

  /** Screens and clocks write no more once this has ended. */
  const takeOffThePage = useCallback(async () => {
    setUser(null);
    await esperar(0);
  }, []);

  /** What the clocks may still have written of somebody whose records are gone already. */
  const endSession = useCallback(async () => {
    await takeOffThePage();
    forgetClocks();
  }, [takeOffThePage]);

  useEffect(
    () =>
      guardReplacement({
        async mayReplace({ nombre }) {
          const unsent = await countUnsent();
          return (
            !unsent ||
            askPerson({
              title: '¿Entrar con otra cuenta?',
              text: `${nombre} tiene aquí ${unsentText(unsent)}: se perderán.`,
              yes: 'Sí, entrar con otra cuenta',
            })
          );
        },
        takeOffThePage,
      }),
    [askPerson, takeOffThePage],
  );

  useEffect(() => {
    const follow = async ({ key, newValue }: StorageEvent) => {
      if (key !== TOKEN_KEY) return;
      if (newValue) setUser(await readRecord('cachedUser'));
      else await endSession();
    };
    addEventListener('storage', follow);
    return () => removeEventListener('storage', follow);
  }, [endSession]);

  const signOut = useCallback(async () => {
    const unsent = await countUnsent();
    const isAllowed =
      !unsent ||
      (await askPerson({
        title: '¿Cerrar sesión?',
        text: `Tienes ${unsentText(unsent)}. Solo están en este dispositivo: si cierras la sesión se perderán.`,
        yes: 'Sí, cerrar sesión',
      }));
    if (!isAllowed) return;
    setLoading(true);
    await takeOffThePage();
    await logout();
    setLoading(false);
  }, [askPerson, takeOffThePage]);

  return { user, setUser, isLoading, signOut, endSession, question };
}
