// How every request to the server is made, and when the device answers in its place.
import { type Creation, findArrived } from '../arrived';
import { waitsToBeSent } from '../merge-lists';
import { operationOf } from '../outbox';
import { readRecord, type TempIdMap } from '../records';
import { isNetworkFailure, isOfflineFailure, isRefusal, requestApi } from '../request-api';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

export const ask = async <Data>(method: Method, path: string, body?: object): Promise<Data> =>
  (await requestApi<Data>(path, { method, ...(body && { body: JSON.stringify(body) }) })).data;

let unanswered: Creation | undefined;

/** Who tries once more because no answer came gets what the first try has made, if it arrived. */
export async function askToCreate<Data>(type: Creation['type'], payload: object): Promise<Data> {
  const isRetry = unanswered?.type === type && JSON.stringify(unanswered.payload) === JSON.stringify(payload);
  const creation = isRetry && unanswered ? unanswered : { type, payload, createdAt: new Date().toISOString() };
  const arrived = isRetry ? await findArrived(creation, requestApi) : undefined;
  unanswered = creation;
  const data = arrived ? (arrived.data as Data) : await ask<Data>('POST', operationOf(creation).path, payload);
  unanswered = undefined;
  return data;
}

/** What is gone already is deleted. */
export const askToDelete = (path: string): Promise<unknown> =>
  ask('DELETE', path).catch((error) => {
    if (!isRefusal(error) || error.status !== 404) throw error;
  });

/** Whether the device answers for a record although there is a network: the server must hear of earlier changes first. */
export const waitsHere = async (entity: keyof TempIdMap, id: number): Promise<boolean> =>
  id < 0 || waitsToBeSent(await readRecord('outbox'), entity, id);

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
