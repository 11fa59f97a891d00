// Flushes the outbox without anybody asking for it: regularly, and once the network is back.
import { companionWorker } from './companion-worker';
import { flushIfWaiting, flushInBackground } from './flush';
import { isTidying } from './outbox';
import { onRecordsChanged } from './records';
import { sendOwedSignOut } from './sign-out';
import { getSyncState, isDeviceOffline, setOnlineStatus } from './sync-state';

const EVERY_MS = 25_000;

function catchUp(): void {
  flushIfWaiting();
  void sendOwedSignOut();
}

function comeBack(): void {
  void sendOwedSignOut();
  const isWaiting = getSyncState().pendingCount > 0;
  setOnlineStatus(true, isWaiting ? 'Conexión restablecida. Sincronizando datos...' : null);
  if (isWaiting) flushInBackground();
}

interface SyncManager {
  register(tag: string): Promise<void>;
}

/** Has the browser wake the app's worker once there is a network, even if the page is closed by then. */
async function askForBackgroundSync(): Promise<void> {
  const registration = await companionWorker();
  await (registration as { sync?: SyncManager } | undefined)?.sync?.register('velmar-offline-sync');
}

export function startSyncing(): void {
  addEventListener('online', comeBack);
  addEventListener('offline', () =>
    setOnlineStatus(false, 'Modo Offline activo. Tus cambios se guardan en este dispositivo.'),
  );
  document.addEventListener('visibilitychange', () => document.hidden || flushIfWaiting());
  navigator.serviceWorker?.addEventListener('message', ({ data }) => {
    if (data?.type === 'VELMAR_FLUSH_OUTBOX') flushIfWaiting();
  });
  void sendOwedSignOut();
  setInterval(catchUp, EVERY_MS);
  onRecordsChanged(({ outbox }) => {
    if (outbox.length && isDeviceOffline()) askForBackgroundSync().catch(() => undefined);
    else if (outbox.some(isTidying)) flushIfWaiting();
  });
}
