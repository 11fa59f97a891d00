// What the whole page knows of network, session and waiting changes.
import { type OutboxEntry, waitingToBeSent } from './outbox';
import {
  isMirrorKey,
  onRecordsChanged,
  readRecordNow,
  readRecords,
  type TempIdMap,
  type VelmarRecords,
} from './records';
import { TOKEN_KEY } from './token';

export interface SyncState {
  isOnline: boolean;
  isSyncing: boolean;
  /** A clock's report is on its way. */
  isReporting: boolean;
  pendingCount: number;
  pendingItems: readonly OutboxEntry[];
  /** What the server has refused for good: it is kept until the person has read why. */
  refusedItems: readonly OutboxEntry[];
  lastSyncedAt: string | null;
  syncFeedback: string | null;
  swRegistered: boolean;
  /** The server wants a new sign-in. */
  sessionExpired: boolean;
}

export interface IdRemapEvent {
  entity: 'TAREA' | 'SESION' | 'BUZON' | 'PROYECTO';
  tempId: number;
  realId: number;
  /** The server's record; empty when another tab has sent it. */
  data: object;
}

/** Wi-Fi without internet counts as online: only requests show that. */
export const isDeviceOffline = () => navigator.onLine === false;

type Known = Pick<VelmarRecords, 'outbox' | 'lastSyncAt' | 'tempIdMapRecord'>;

/** What those who listen for new ids call each kind. */
export const ENTITIES = { tareas: 'TAREA', sesiones: 'SESION', buzon: 'BUZON', proyectos: 'PROYECTO' } as const;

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

/** Saves that change nothing visible cost no drawing. */
export function updateSyncState(changes: Partial<SyncState>): void {
  Object.assign(syncState, changes);
  const signature = signatureOf(syncState);
  if (signature === lastSeen) return;
  lastSeen = signature;
  stateListeners.call(getSyncState());
}

/** The listener is told the present state at once. */
export function subscribeSyncState(listener: (state: Readonly<SyncState>) => void): () => void {
  const unsubscribe = stateListeners.add(listener);
  listener(getSyncState());
  return unsubscribe;
}

/** After changes have reached the server, of this tab or of another. */
export const onDataSynced = syncedListeners.add;
export const notifyDataSynced = syncedListeners.call;

export const onIdRemapped = remapListeners.add;
export const emitIdRemapped = remapListeners.call;

/** A page that says it is offline while the browser has a network stays online. */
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

const resolveIn = (entity: keyof TempIdMap) => (id: number) => (id < 0 && tempIdMap[entity][id]) || id;

/** The server's id of a record that began on this device, once there is one. */
export const resolveTaskId = resolveIn('tareas');
export const resolveSessionId = resolveIn('sesiones');
export const resolveProjectId = resolveIn('proyectos');
export const resolveInboxId = resolveIn('buzon');

function take(known: Known): void {
  tempIdMap = known.tempIdMapRecord;
  updateSyncState(summaryOf(known));
}

function emitNewIds(before: TempIdMap): void {
  for (const [key, entity] of Object.entries(ENTITIES) as [keyof TempIdMap, IdRemapEvent['entity']][])
    for (const [tempId, realId] of Object.entries(tempIdMap[key]))
      if (!before[key][tempId]) emitIdRemapped({ entity, tempId: Number(tempId), realId, data: {} });
}

/** Another tab has written. */
async function takeFromOtherTab(): Promise<void> {
  const { lastSyncedAt } = syncState;
  const before = tempIdMap;
  take(await readRecords());
  emitNewIds(before);
  if (syncState.lastSyncedAt !== lastSyncedAt) notifyDataSynced();
}

onRecordsChanged(take);
window.addEventListener('storage', ({ key, newValue }) => {
  if (isMirrorKey(key)) void takeFromOtherTab();
  if (key === TOKEN_KEY && newValue) updateSyncState({ sessionExpired: false });
});
// Where the browser had no room for the mirror, the database knows more.
void readRecords().then(take);
