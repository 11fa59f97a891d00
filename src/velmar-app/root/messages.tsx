import { useCallback, useState } from 'preact/hooks';
import { Icon } from '../screens/comun/icon';
import { reasonOf } from '../screens/comun/reason';
import { useSyncState } from '../screens/comun/sync-state';
import type { Root } from './contract';

interface MessageProps {
  text: string;
  onClose(): void;
  /** Opens the sign-in over whatever is open. */
  onSignIn(): void;
}

/** Stands above everything, also above an open form, which keeps what was typed. */
export function Message({ text, onClose, onSignIn }: MessageProps) {
  const { sessionExpired } = useSyncState();
  const signIn = () => {
    onClose();
    onSignIn();
  };
  return (
    <div class="fixed inset-x-4 bottom-[calc(var(--tabbar-h)+16px)] z-[80] mx-auto w-fit" role="alert">
      <div class="tesmor-toast is-error flex-wrap justify-end">
        <Icon name="error" />
        <span class="min-w-0 flex-1 basis-48">{text}</span>
        {sessionExpired && (
          <button type="button" class="tesmor-btn is-primary" onClick={signIn}>
            Iniciar sesión
          </button>
        )}
        <button type="button" class="tesmor-btn is-quiet" onClick={onClose}>
          Cerrar
        </button>
      </div>
    </div>
  );
}

/** Keeps the last message until it is closed or the next one comes, which is read aloud even if it says the same. */
export function useMessage(onSignIn: () => void) {
  const [{ text, number }, setMessage] = useState({ text: '', subject: '', number: 0 });
  const tell = useCallback(
    (said: string, subject = '') => setMessage((last) => ({ text: said, subject, number: last.number + 1 })),
    [],
  );
  const attempt = useCallback<Root['attempt']>(
    async (subject, act, otherwise = 'No se pudo guardar el cambio. Inténtalo de nuevo.') => {
      try {
        const result = await act();
        setMessage((last) => (last.subject === subject ? { ...last, text: '' } : last));
        return result;
      } catch (error) {
        tell(reasonOf(error, otherwise), subject);
        return null;
      }
    },
    [tell],
  );
  const message = text && <Message key={number} text={text} onClose={() => tell('')} onSignIn={onSignIn} />;
  return { tell, attempt, message };
}
