// How every request to the server is made, and when the device answers in its place.
import { isNetworkFailure, isOfflineFailure, isRefusal, requestApi } from '../request-api';

type Method = 'GET' | 'POST' | 'PUT' | 'DELETE';

export const ask = async <Data>(method: Method, path: string, body?: object): Promise<Data> =>
  (await requestApi<Data>(path, { method, ...(body && { body: JSON.stringify(body) }) })).data;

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

/** For what somebody has worked: it is kept unless the server itself says no. */
export const unlessRefused = insteadOf((error) => !isRefusal(error));
