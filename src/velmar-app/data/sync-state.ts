// Tells the whole page of network, session and waiting changes.
import { type OutboxEntry, waitingToBeSent } from './outbox';
import {
  type Entity,
  isMirrorKey,
  onRecordsChanged,
  readRecordNow,
  readRecords,
  type TempIdMap,
  type VelmarRecords,
} from './records';
import { type IdRemapEvent, newIdsSince } from './server-ids';
import { TOKEN_KEY } from './token';

export interface SyncState {
  isOnline: boolean;
  isSyncing: boolean;
  /** True while a clock's report is on its way. */
  isReporting: boolean;
  pendingCount: number;
  pendingItems: readonly OutboxEntry[];
  /** Changes that the server has refused for good, until the person has read why. */
  refusedItems: readonly OutboxEntry[];
  lastSyncedAt: string | null;
  syncFeedback: string | null;
  swRegistered: boolean;
  /** True while the server wants a new sign-in. */
  sessionExpired: boolean;
}

/** Tells whether the device has no network. Wi-Fi without internet counts as one: only requests show that. */
export const isDeviceOffline = () => navigator.onLine === false;

type Known = Pick<VelmarRecords, 'outbox' | 'lastSyncAt' | 'tempIdMapRecord'>;

const summaryOf = ({ outbox, lastSyncAt }: Known) => {
  const pendingItems = waitingToBeSent(outbox);
  return {
    pendingItems,
    pendingCount: pendingItems.length,
    refusedItems: outbox.filter(({ refusal }) => refusal !== undefined),
    lastSyncedAt: lastSyncAt,
  };
};

const mirrored: Known = {
  outbox: readRecordNow('outbox'),
  lastSyncAt: readRecordNow('lastSyncAt'),
  tempIdMapRecord: readRecordNow('tempIdMapRecord'),
};

let tempIdMap: TempIdMap = mirrored.tempIdMapRecord;

const syncState: SyncState = {
  isOnline: !isDeviceOffline(),
  isSyncing: false,
  isReporting: false,
  ...summaryOf(mirrored),
  syncFeedback: null,
  swRegistered: false,
  sessionExpired: false,
};

export const getSyncState = (): Readonly<SyncState> => ({ ...syncState });

function listenerSet<Args extends unknown[]>(name: string) {
  const listeners = new Set<(...args: Args) => void>();
  return {
    add: (listener: (...args: Args) => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
    call: (...args: Args) => {
      for (const listener of listeners) {
        try {
          listener(...args);
        } catch (error) {
          console.error(`[Velmar] ${name}:`, error);
        }
      }
    },
  };
}

const stateListeners = listenerSet<[Readonly<SyncState>]>('sync state');
const syncedListeners = listenerSet<[]>('data synced');
const remapListeners = listenerSet<[IdRemapEvent]>('id remapped');

const signatureOf = ({ pendingItems, refusedItems, ...rest }: SyncState) =>
  JSON.stringify([rest, ...[...pendingItems, ...refusedItems].map(({ id, retries }) => `${id}:${retries}`)]);

let lastSeen = signatureOf(syncState);

/** Changes the state; listeners hear only of what people can see. */
export function updateSyncState(changes: Partial<SyncState>): void {
  Object.assign(syncState, changes);
  const signature = signatureOf(syncState);
  if (signature === lastSeen) return;
  lastSeen = signature;
  stateListeners.call(getSyncState());
}

/** Calls a listener with the present state at once, and then with each new one. */
export function subscribeSyncState(listener: (state: Readonly<SyncState>) => void): () => void {
  const unsubscribe = stateListeners.add(listener);
  listener(getSyncState());
  return unsubscribe;
}

/** Calls a listener after changes of this tab, or of another, have reached the server. */
export const onDataSynced = syncedListeners.add;
export const notifyDataSynced = syncedListeners.call;

export const onIdRemapped = remapListeners.add;

/** Shows whether there is a network; while the browser has one, nobody can set the page offline. */
export function setOnlineStatus(online: boolean, feedback?: string | null): void {
  const isOnline = online || !isDeviceOffline();
  const { syncFeedback, isSyncing } = syncState;
  const isKept = syncFeedback?.includes('sincronizado') || (isSyncing && syncFeedback?.includes('Sincronizando'));
  const isCorrected = isOnline && !online;
  const said = isCorrected ? undefined : feedback;
  const unsaid = isOnline && !isKept ? null : syncFeedback;
  updateSyncState({ isOnline, syncFeedback: said === undefined ? unsaid : said });
}

export const setServiceWorkerRegistered = (swRegistered: boolean) => updateSyncState({ swRegistered });

const resolveIn = (entity: Entity) => (id: number) => (id < 0 && tempIdMap[entity][id]) || id;

/** Give the server's id of a record that began on this device, once there is one. */
export const resolveTaskId = resolveIn('tareas');
export const resolveSessionId = resolveIn('sesiones');
export const resolveProjectId = resolveIn('proyectos');
export const resolveInboxId = resolveIn('buzon');

/** Tells listeners of each new id and each sync once, whichever tab has written it. */
function take(records: Readonly<VelmarRecords>): void {
  const { lastSyncedAt } = syncState;
  const newIds = newIdsSince(tempIdMap, records);
  tempIdMap = records.tempIdMapRecord;
  updateSyncState(summaryOf(records));
  for (const event of newIds) remapListeners.call(event);
  if (records.lastSyncAt && records.lastSyncAt !== lastSyncedAt) notifyDataSynced();
}

const takeStored = () =>
  readRecords().then(take, (error) => console.warn('[Velmar] No se pudo leer lo guardado:', error));

onRecordsChanged(take);
window.addEventListener('storage', ({ key, newValue }) => {
  if (isMirrorKey(key)) void takeStored();
  if (key === TOKEN_KEY && newValue) updateSyncState({ sessionExpired: false });
});
// The database knows more where the browser had no room for the mirror.
void takeStored();
