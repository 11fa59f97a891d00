// Makes every request to the server, and says when the device answers in its place.
import { cabeAlSalir } from '../../../runtime/peticiones/al-salir';
import { type Creation, findArrived } from '../arrived';
import { isWaiting, type LostTry, newEntryId, type OutboxOperationType, pathOf } from '../outbox';
import { type Entity, keepCopy, readRecord, type VelmarRecords } from '../records';
import { ApiError, type ApiRequest, isNetworkFailure, isOfflineFailure, isRefusal, requestApi } from '../request-api';
import { recordOwn } from '../server-ids';
import { readStoredToken } from '../token';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

/**
 * Asks the server. Who leaves the page at once has still changed what was there; of something new the next page has the
 * draft, and would make it twice.
 */
export async function ask<Data>(
  method: Method,
  path: string,
  content?: object,
  { key, keepalive = /PUT|DELETE/.test(method) }: Pick<ApiRequest, 'key' | 'keepalive'> = {},
): Promise<Data> {
  const body = content && JSON.stringify(content);
  const options = { method, key, keepalive: keepalive && cabeAlSalir(body), ...(body && { body }) };
  return (await requestApi<Data>(path, options)).data;
}

/** Describes the first request for a creation, in case its answer gets lost. */
export const newTry = () => ({ id: newEntryId(), askedAt: new Date().toISOString(), sending: true }) as const;

/** Tells whether the server may have made the record although no answer came. */
export const mayHaveArrived = (error: unknown): boolean => {
  if (!(error instanceof ApiError)) return true;
  const neverLeft = error.offline && !error.unreached;
  return !neverLeft && !error.refused && !error.askerLeft;
};

interface Outcomes<Data, Made> {
  /** Keeps the record that the server has made. */
  keep(records: VelmarRecords, data: Data): Made;
  /** Makes the record on the device, without a network. */
  here(lost?: LostTry): Promise<Made>;
}

let unanswered: { request: string; lost: ReturnType<typeof newTry> } | undefined;

async function tryToCreate<Data, Made>(
  request: string,
  creation: Creation,
  { keep, here }: Outcomes<Data, Made>,
): Promise<Made> {
  const earlier = unanswered?.request === request ? unanswered.lost : undefined;
  const attempt = earlier ?? newTry();
  unanswered = undefined;
  let answer: Data;
  try {
    const arrived = earlier && (await findArrived({ ...creation, ...earlier }, requestApi));
    answer = arrived
      ? (arrived.data as Data)
      : await ask<Data>('POST', pathOf(creation), creation.payload, { key: attempt.id });
  } catch (error) {
    const lost = earlier || mayHaveArrived(error) ? attempt : undefined;
    if (isOfflineFailure(error)) return here(lost);
    unanswered = lost && { request, lost };
    throw error;
  }
  return keepCopy((records) => {
    recordOwn(records, creation, answer);
    return keep(records, answer);
  });
}

const onTheirWay = new Map<string, Promise<unknown>>();

/** An idempotent create: who asks again before an answer came gets the record of the first request. */
export function create<Data, Made>(
  creation: Creation & { payload: object },
  outcomes: Outcomes<Data, Made>,
): Promise<Made> {
  const request = JSON.stringify([readStoredToken(), creation]);
  const creating =
    onTheirWay.get(request) ?? tryToCreate(request, creation, outcomes).finally(() => onTheirWay.delete(request));
  onTheirWay.set(request, creating);
  return creating as Promise<Made>;
}

/** Has the server delete a record; one that is gone already counts as deleted. */
export const askToDelete = (path: string): Promise<unknown> =>
  ask('DELETE', path).catch((error) => {
    if (!isRefusal(error) || error.status !== 404) throw error;
  });

/** Tells whether a change must wait on the device in any case: the server has to hear of earlier ones first. */
export const waitsHere = async (entity: Entity, id: number): Promise<boolean> =>
  id < 0 || isWaiting(await readRecord('outbox'), { entity, id });

/** Tells whether changes wait that are about the person, and name no record. */
export const anyWaitsHere = async (...types: OutboxOperationType[]): Promise<boolean> =>
  (await readRecord('outbox')).some(({ type, refusal }) => types.includes(type) && refusal === undefined);

const insteadOf =
  (isExpected: (error: unknown) => boolean) =>
  <Result>(here: (error: unknown) => Result | Promise<Result>) =>
  (error: unknown): Result | Promise<Result> => {
    if (!isExpected(error)) throw error;
    return here(error);
  };

/** Answers a read from the device wherever the server isn't reached. */
export const unlessReached = insteadOf(isNetworkFailure);

/** Keeps a write on the device, but only without a network: any other failure is told to the person. */
export const unlessOnline = insteadOf(isOfflineFailure);
