import { dismissRefusal, namedDescription } from '../../data/outbox';
import { changeRecords } from '../../data/records';
import { Icon } from '../comun/icon';
import { useSyncState } from '../comun/sync-state';

interface SyncNoticesProps {
  onSignIn(): void;
  /** Loads the lists anew, where the refused change is still to be seen. */
  onDismissed(): void;
}

/** Tells the person what they must know of their changes, on every view. */
export function SyncNotices({ onSignIn, onDismissed }: SyncNoticesProps) {
  const { sessionExpired, refusedItems } = useSyncState();
  const dismiss = async (id: string) => {
    await changeRecords((records) => dismissRefusal(records, id));
    onDismissed();
  };
  return (
    <>
      {sessionExpired && (
        <div class="tesmor-notice is-warn flex-wrap" role="alert">
          <Icon name="lock_clock" />
          <span class="grow">Tu sesión expiró. Inicia sesión de nuevo para sincronizar tus cambios pendientes.</span>
          <button type="button" class="tesmor-btn is-primary" onClick={onSignIn}>
            Iniciar sesión
          </button>
        </div>
      )}
      {refusedItems.map((item) => (
        <div key={item.id} class="tesmor-notice is-bad flex-wrap" role="alert">
          <Icon name="error" />
          <span class="grow">
            <strong>No se pudo sincronizar: {namedDescription(item)}.</strong> {item.refusal}
          </span>
          <button type="button" class="tesmor-btn" onClick={() => dismiss(item.id)}>
            Entendido
          </button>
        </div>
      ))}
    </>
  );
}
