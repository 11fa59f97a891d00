// Knows whose app this is. All that belongs to a person leaves the page with them, before their records are deleted.
import { useCallback, useEffect, useState } from 'preact/hooks';
import { aLoSumo } from '../../runtime/a-lo-sumo';
import { esperar } from '../../runtime/esperar';
import { CLAVE } from '../../runtime/sesion/claves';
import { finishDeletion, guardReplacement, logout, obtenerPerfil, sincronizarAhora } from '../data/api/account';
import { readRecord } from '../data/records';
import { getSyncState, onDataSynced } from '../data/sync-state';
import { isOfSomebodyElse, readStoredToken, TOKEN_KEY } from '../data/token';
import { forgetClocks } from '../data/wipe';
import type { UserProfile } from '../engine/planning-records';
import { reportClocks } from '../screens/timer/leaving';
import { useQuestion } from './question';

/** The longest that somebody who leaves waits for their changes to be sent. */
const LAST_SYNC_MS = 8000;

/** Counts unsent changes, with what the clocks have counted. A full device keeps nobody from leaving. */
async function countUnsent(): Promise<number> {
  await reportClocks().catch((error) => console.warn('[Velmar] No se guardó lo que contó el reloj:', error));
  if (getSyncState().pendingCount) await aLoSumo(LAST_SYNC_MS, sincronizarAhora()).catch(() => undefined);
  return (await readRecord('outbox')).filter(({ correction }) => !correction).length;
}

const unsentText = (count: number) => (count === 1 ? 'un cambio sin enviar' : `${count} cambios sin enviar`);
const lossText = (count: number) => (count === 1 ? 'se perderá' : 'se perderán');

export function useSession() {
  const [user, setUser] = useState<UserProfile | null>(null);
  const [isLoading, setLoading] = useState(true);
  /** True where the account that is here may be another person's than the portal's. */
  const [isForeign, setForeign] = useState(false);
  const { question, askPerson } = useQuestion();

  /** Shows a newer profile of the same person: an answer that comes after they have left brings nobody back. */
  const changeUser = useCallback((changed: UserProfile) => {
    setUser((shown) => (shown?.idUsuario === changed.idUsuario ? changed : shown));
  }, []);

  /** Opens the account that is here, but only to its owner. */
  const open = useCallback(async () => {
    const known = await readRecord('cachedUser');
    const isForeign = (known !== null || readStoredToken() !== null) && isOfSomebodyElse();
    setForeign(isForeign);
    setUser(isForeign ? null : known);
    return { known, isForeign };
  }, []);

  useEffect(() => {
    const restore = async () => {
      await finishDeletion();
      const { known, isForeign } = await open();
      if (isForeign || (!known && !readStoredToken())) return;
      setLoading(known === null);
      // The person stays whom the device knows, also when the server refuses the session.
      await obtenerPerfil().then(known ? changeUser : setUser, () => undefined);
    };
    void restore().finally(() => setLoading(false));
  }, [open, changeUser]);

  // Changes of the profile that have been sent come back as the server keeps them.
  useEffect(() => onDataSynced(() => void obtenerPerfil().then(changeUser, () => undefined)), [changeUser]);

  /** Takes the person's screens and clocks off the page: once this has ended they write no more. */
  const takeOffThePage = useCallback(async () => {
    setForeign(false);
    setUser(null);
    await esperar(0);
  }, []);

  /** Ends the session of somebody whose records are gone, with what the clocks may have written since. */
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
              text: `${nombre} tiene aquí ${unsentText(unsent)}: ${lossText(unsent)}.`,
              yes: 'Sí, entrar con otra cuenta',
            })
          );
        },
        takeOffThePage,
      }),
    [askPerson, takeOffThePage],
  );

  useEffect(() => {
    const follow = ({ key, newValue }: StorageEvent) => {
      if (key === TOKEN_KEY && !newValue) void endSession();
      else if (key === TOKEN_KEY || key === CLAVE.alumno || key === CLAVE.profesor) void open();
    };
    addEventListener('storage', follow);
    return () => removeEventListener('storage', follow);
  }, [open, endSession]);

  const signOut = useCallback(async () => {
    const unsent = await countUnsent();
    const isAllowed =
      !unsent ||
      (await askPerson({
        title: '¿Cerrar sesión?',
        text: `Tienes ${unsentText(unsent)}. Si cierras la sesión ${lossText(unsent)}.`,
        yes: 'Sí, cerrar sesión',
      }));
    if (!isAllowed) return;
    setLoading(true);
    await takeOffThePage();
    await logout();
    setLoading(false);
  }, [askPerson, takeOffThePage]);

  return { user, setUser, changeUser, isLoading, isForeign, signOut, endSession, question };
}
