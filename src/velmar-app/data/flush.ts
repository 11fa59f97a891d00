// Flushes the outbox: brings what waits on the device to the server, in its order, and in one tab at a time.
import { deUnoEnUno } from '../../runtime/de-uno-en-uno';
import { findArrived, isCreation } from './arrived';
import {
  canBeSent,
  isSessionReport,
  isTidying,
  type OutboxEntry,
  operationOf,
  pathOf,
  tidy,
  waitingToBeSent,
} from './outbox';
import { changeRecords, readRecord, type VelmarRecords, writeRecord } from './records';
import { type ApiError, type ApiRequest, isOfflineFailure, isRefusal, requestApi } from './request-api';
import { recordAnswer } from './server-ids';
import { getSyncState, isDeviceOffline, setOnlineStatus, updateSyncState } from './sync-state';
import { readStoredToken } from './token';
import { withNewestItems } from './whole-lists';

interface FlushResult {
  synced: number;
  remaining: number;
}

type Send = typeof requestApi;

const TURN = 'tesmor-velmar-envio';
const TRIES = 3;
const THANKS_MS = 4500;
const BUSY = 'El servidor está ocupado temporalmente. Tus cambios siguen seguros y se sincronizarán enseguida.';
const OFFLINE = 'Modo Offline activo. Tus cambios siguen seguros localmente.';

const countWaiting = async () => waitingToBeSent(await readRecord('outbox')).length;

const unmarked = ({ sending, ...entry }: OutboxEntry): OutboxEntry => entry;

/**
 * Takes old marks away, as nobody is sending now. Creations keep theirs: the server may have made what they ask for.
 */
const unmarkedButCreations = (queue: readonly OutboxEntry[]) =>
  queue.map((entry) => (isCreation(entry) ? entry : unmarked(entry)));

function takeNext(records: VelmarRecords, isWanted: (entry: OutboxEntry) => boolean): OutboxEntry | undefined {
  const queue = unmarkedButCreations(tidy(records.outbox));
  const next = queue.find((entry) => isWanted(entry) && canBeSent(queue, entry));
  const askedAt = next?.askedAt ?? new Date().toISOString();
  records.outbox = queue.map((entry) => (entry === next ? { ...entry, sending: true, askedAt } : entry));
  return next;
}

function requestOf(entry: OutboxEntry): [path: string, options: ApiRequest] {
  const { id, type, targetId, payload } = entry;
  const { method } = operationOf(entry);
  const body = type === 'START_SESION' ? { ...payload, idTarea: targetId } : payload;
  return [
    pathOf(entry),
    { method, ...(method === 'POST' && { key: id }), ...(body && { body: JSON.stringify(body) }) },
  ];
}

/** Keeps the answer to a sent change, unless its person has signed out meanwhile and taken the queue along. */
const settle = (sent: OutboxEntry, data: unknown): Promise<void> =>
  changeRecords((records) => {
    if (!records.outbox.some(({ id }) => id === sent.id)) return;
    records.outbox = records.outbox.filter(({ id }) => id !== sent.id);
    recordAnswer(records, sent, data);
  });

/** Counts a refusal. After the third the change waits until the person has read why; a clock's report just goes. */
const countRefusal = (refused: OutboxEntry, { message }: ApiError): Promise<void> =>
  changeRecords((records) => {
    const retries = refused.retries + 1;
    const isOver = retries >= TRIES;
    records.outbox = records.outbox.flatMap((entry) => {
      if (entry.id !== refused.id) return entry;
      if (isOver && (isSessionReport(entry) || isTidying(entry))) return [];
      return { ...unmarked(entry), retries, ...(isOver && { refusal: message }) };
    });
  });

/** Tells whether a deletion failed only because the record was gone already. */
const isDone = (entry: OutboxEntry, error: unknown) =>
  isRefusal(error) && error.status === 404 && operationOf(entry).method === 'DELETE';

interface Run {
  synced: number;
  /** Why it ended early, as the person reads it. */
  ending: string | null;
}

/** Says why sending has stopped; not for an expired session, which has a notice of its own. */
function endingOf(error: unknown): string | null {
  if (isOfflineFailure(error)) return OFFLINE;
  return (error as { status?: number }).status === 401 ? null : BUSY;
}

async function sendAll(request: Send, isWanted = (_: OutboxEntry) => true): Promise<Run> {
  const asker = readStoredToken();
  const send: Send = (path, options) => request(path, { ...options, asker });
  const refusedNow = new Set<string>();
  let synced = 0;
  /** Ends the run; what was sent for somebody who has left meanwhile is no news for whoever is here now. */
  const endWith = (ending: string | null): Run =>
    readStoredToken() === asker ? { synced, ending } : { synced: 0, ending: null };
  while (true) {
    const next = await changeRecords((records) =>
      takeNext(records, (entry) => isWanted(entry) && !refusedNow.has(entry.id)),
    );
    if (!next) return endWith(null);
    try {
      const bring = async () =>
        send(...requestOf(await withNewestItems(next, send))).catch((error) => {
          if (isDone(next, error)) return { data: null };
          throw error;
        });
      const answer = (next.sending && (await findArrived(next, send))) || (await bring());
      await settle(next, answer.data);
      if (!next.correction) synced++;
    } catch (error) {
      if (!isRefusal(error)) return endWith(endingOf(error));
      refusedNow.add(next.id);
      await countRefusal(next, error);
    }
  }
}

function tellOutcome({ synced, ending }: Run, remaining: number): void {
  const isComplete = synced > 0 && remaining === 0;
  const thanks = `¡${synced} cambio(s) sincronizado(s) con TesmorLeads!`;
  updateSyncState({ isSyncing: false, syncFeedback: isComplete ? thanks : ending, isOnline: !isDeviceOffline() });
  if (isComplete)
    setTimeout(() => {
      if (getSyncState().syncFeedback === thanks) updateSyncState({ syncFeedback: null });
    }, THANKS_MS);
}

async function flush(send: Send): Promise<FlushResult> {
  const waiting = await countWaiting();
  if (!waiting) {
    setOnlineStatus(true);
    return { synced: 0, remaining: 0 };
  }
  updateSyncState({ isSyncing: true, syncFeedback: `Sincronizando ${waiting} cambio(s) pendiente(s)...` });
  let run: Run = { synced: 0, ending: null };
  try {
    run = await sendAll(send);
    if (run.synced) await writeRecord('lastSyncAt', new Date().toISOString());
  } catch (error) {
    console.error('[Velmar] La sincronización se interrumpió:', error);
  }
  const remaining = getSyncState().pendingCount;
  tellOutcome(run, remaining);
  return { synced: run.synced, remaining };
}

let flushInFlight: Promise<FlushResult> | undefined;

export async function flushOutbox(send: Send): Promise<FlushResult> {
  if (isDeviceOffline()) {
    setOnlineStatus(false);
    return { synced: 0, remaining: await countWaiting() };
  }
  flushInFlight ??= deUnoEnUno(TURN, () => flush(send)).finally(() => {
    flushInFlight = undefined;
  });
  return flushInFlight;
}

let reportsOnTheirWay = 0;
const countReports = (more: number) => {
  reportsOnTheirWay += more;
  updateSyncState({ isReporting: reportsOnTheirWay > 0 });
};

/**
 * Queues a clock's report, so that it outlives the page, and sends it at once. No notice tells of that: it would move
 * the clock's buttons. `sent` never fails; what didn't get through waits like everything else.
 */
export async function keepThenReport<Kept>(keep: () => Promise<Kept>): Promise<{ kept: Kept; sent: Promise<void> }> {
  countReports(1);
  const keeping = keep();
  const sent = keeping
    .then(async () => {
      if (!isDeviceOffline()) await deUnoEnUno(TURN, () => sendAll(requestApi, isSessionReport));
    })
    .catch((error) => console.warn('[Velmar] No se pudo enviar lo que contó el reloj:', error))
    .finally(() => countReports(-1));
  return { kept: await keeping, sent };
}

export const flushOutboxNow = () => flushOutbox(requestApi);

/** Flushes the outbox in the background: a failure is nobody's to read. */
export const flushInBackground = () =>
  void flushOutboxNow().catch((error) => console.warn('[Velmar] No se pudo sincronizar:', error));

export function flushIfWaiting(): void {
  const { pendingCount, isSyncing } = getSyncState();
  if (pendingCount && !isSyncing && !isDeviceOffline()) flushInBackground();
}
