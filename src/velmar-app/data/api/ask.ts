// How every request to the server is made, and when the device answers in its place.
import { type Creation, findArrived } from '../arrived';
import { isWaiting, type LostTry, type OutboxOperationType, operationOf } from '../outbox';
import { keepCopy, readRecord, type TempIdMap, type VelmarRecords } from '../records';
import { ApiError, isNetworkFailure, isOfflineFailure, isRefusal, requestApi } from '../request-api';
import { recordOwn } from '../server-ids';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

export const ask = async <Data>(method: Method, path: string, body?: object): Promise<Data> =>
  (await requestApi<Data>(path, { method, ...(body && { body: JSON.stringify(body) }) })).data;

/** What the outbox keeps of a creation that has failed: the server may have made the record all the same. */
export function lostTry(error: unknown, createdAt = new Date().toISOString()): LostTry | undefined {
  const neverLeft = error instanceof ApiError && error.offline && !error.unreached;
  const isOver = isRefusal(error) || (error instanceof ApiError && error.askerLeft);
  return neverLeft || isOver ? undefined : { createdAt, sending: true };
}

interface Outcomes<Data, Made> {
  /** The server has made it: what the device knows from now on. */
  keep(records: VelmarRecords, data: Data): Made;
  /** There is no network: the device makes it. */
  here(lost?: LostTry): Promise<Made>;
}

let unanswered: { request: string; lost: LostTry } | undefined;

/** Who tries once more because no answer came gets what the first try has made, if it arrived. */
export async function create<Data, Made>(
  type: Creation['type'],
  payload: object,
  { keep, here }: Outcomes<Data, Made>,
): Promise<Made> {
  const askedAt = new Date().toISOString();
  const request = JSON.stringify([type, payload]);
  const earlier = unanswered?.request === request ? unanswered.lost : undefined;
  unanswered = undefined;
  let answer: Data;
  try {
    const arrived = earlier && (await findArrived({ type, payload, ...earlier }, requestApi));
    answer = arrived ? (arrived.data as Data) : await ask<Data>('POST', operationOf({ type }).path, payload);
  } catch (error) {
    const lost = earlier ?? lostTry(error, askedAt);
    if (isOfflineFailure(error)) return here(lost);
    unanswered = lost && { request, lost };
    throw error;
  }
  return keepCopy((records) => {
    recordOwn(records, { type }, answer);
    return keep(records, answer);
  });
}

/** What is gone already is deleted. */
export const askToDelete = (path: string): Promise<unknown> =>
  ask('DELETE', path).catch((error) => {
    if (!isRefusal(error) || error.status !== 404) throw error;
  });

/** Whether the device answers for a record although there is a network: the server must hear of earlier changes first. */
export const waitsHere = async (entity: keyof TempIdMap, id: number): Promise<boolean> =>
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
