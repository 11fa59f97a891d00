// How every request to the server is made, and when the device answers in its place.
import { type Creation, findArrived } from '../arrived';
import { isWaiting, type LostTry, newEntryId, type OutboxOperationType, operationOf } from '../outbox';
import { type Entity, keepCopy, readRecord, type VelmarRecords } from '../records';
import { ApiError, isNetworkFailure, isOfflineFailure, isRefusal, requestApi } from '../request-api';
import { recordOwn } from '../server-ids';
import { readStoredToken } from '../token';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

export const ask = async <Data>(
  method: Method,
  path: string,
  body?: object,
  key = method === 'POST' ? newEntryId() : undefined,
): Promise<Data> => (await requestApi<Data>(path, { method, key, ...(body && { body: JSON.stringify(body) }) })).data;

/** Of a creation, before the server is asked for it. */
export const newTry = () => ({ id: newEntryId(), askedAt: new Date().toISOString(), sending: true }) as const;

/** Whether the server may have made the record although no answer came. */
export const mayHaveArrived = (error: unknown): boolean => {
  if (!(error instanceof ApiError)) return true;
  const neverLeft = error.offline && !error.unreached;
  return !neverLeft && !error.refused && !error.askerLeft;
};

interface Outcomes<Data, Made> {
  /** The server has made it: what the device knows from now on. */
  keep(records: VelmarRecords, data: Data): Made;
  /** There is no network: the device makes it. */
  here(lost?: LostTry): Promise<Made>;
}

let unanswered: { request: string; lost: ReturnType<typeof newTry> } | undefined;

async function tryToCreate<Data, Made>(
  request: string,
  { type, payload = {} }: Creation,
  { keep, here }: Outcomes<Data, Made>,
): Promise<Made> {
  const earlier = unanswered?.request === request ? unanswered.lost : undefined;
  const attempt = earlier ?? newTry();
  unanswered = undefined;
  let answer: Data;
  try {
    const arrived = earlier && (await findArrived({ type, payload, ...earlier }, requestApi));
    answer = arrived
      ? (arrived.data as Data)
      : await ask<Data>('POST', operationOf({ type }).path, payload, attempt.id);
  } catch (error) {
    const lost = earlier || mayHaveArrived(error) ? attempt : undefined;
    if (isOfflineFailure(error)) return here(lost);
    unanswered = lost && { request, lost };
    throw error;
  }
  return keepCopy((records) => {
    recordOwn(records, { type }, answer);
    return keep(records, answer);
  });
}

const onTheirWay = new Map<string, Promise<unknown>>();

/** Who asks once more, because no answer has come or is still to come, gets what the first try makes. */
export function create<Data, Made>(
  type: Creation['type'],
  payload: object,
  outcomes: Outcomes<Data, Made>,
): Promise<Made> {
  const request = JSON.stringify([readStoredToken(), type, payload]);
  const creating =
    onTheirWay.get(request) ??
    tryToCreate(request, { type, payload }, outcomes).finally(() => onTheirWay.delete(request));
  onTheirWay.set(request, creating);
  return creating as Promise<Made>;
}

/** What is gone already is deleted. */
export const askToDelete = (path: string): Promise<unknown> =>
  ask('DELETE', path).catch((error) => {
    if (!isRefusal(error) || error.status !== 404) throw error;
  });

/** Whether the device answers for a record although there is a network: the server must hear of earlier changes first. */
export const waitsHere = async (entity: Entity, id: number): Promise<boolean> =>
  id < 0 || isWaiting(await readRecord('outbox'), { entity, id });

/** The same for what is about the person, and names no record. */
export const anyWaitsHere = async (...types: OutboxOperationType[]): Promise<boolean> =>
  (await readRecord('outbox')).some(({ type, refusal }) => types.includes(type) && refusal === undefined);

const insteadOf =
  (isExpected: (error: unknown) => boolean) =>
  <Result>(here: (error: unknown) => Result | Promise<Result>) =>
  (error: unknown): Result | Promise<Result> => {
    if (!isExpected(error)) throw error;
    return here(error);
  };

/** For what is read: the device answers wherever the server isn't reached. */
export const unlessReached = insteadOf(isNetworkFailure);

/** For what is written: it is kept on the device only without a network. Any other failure is the person's to know. */
export const unlessOnline = insteadOf(isOfflineFailure);
