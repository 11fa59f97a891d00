// Signs people out, also without a network: the server hears of it once it can.
import { deUnoEnUno } from '../../runtime/de-uno-en-uno';
import { isRefusal, requestApi } from './request-api';
import { readStoredToken, storeToken } from './token';

/** The key that tells that a sign-out hasn't reached the server: the person's cookie is still here. */
const OWED_KEY = 'tesmor_velmar_salida';

/** The token of whoever left. Only this page knows it. */
let lastToken: string | null = null;

/** Ends the session here: answers that are still on their way to this person change nothing any more. */
export function leave(): void {
  lastToken = readStoredToken();
  try {
    localStorage.setItem(OWED_KEY, '1');
  } catch {
    // this page tries it once
  }
  storeToken(null);
}

/** Forgets an owed sign-out, for example as a new session's cookie has replaced the old one. */
export function forgetOwedSignOut(): void {
  lastToken = null;
  try {
    localStorage.removeItem(OWED_KEY);
  } catch {
    // then it wasn't there either
  }
}

function isOwed(): boolean {
  try {
    return localStorage.getItem(OWED_KEY) !== null;
  } catch {
    return lastToken !== null;
  }
}

/** Tells whether the server has answered: a session that it doesn't know has ended too. */
const isHeard = (error: unknown) => isRefusal(error) || (error as { status?: number }).status === 401;

/** Tells the server of a sign-out that it hasn't heard of. Never fails: it is tried again. */
export const sendOwedSignOut = (): Promise<void> =>
  deUnoEnUno('tesmor-velmar-salida', async () => {
    if (!isOwed()) return;
    if (readStoredToken()) return forgetOwedSignOut();
    const headers = lastToken ? { Authorization: `Bearer ${lastToken}` } : undefined;
    const error = await requestApi('/auth/logout', { method: 'POST', headers }).then(
      () => null,
      (failure) => failure,
    );
    if (!error || isHeard(error)) forgetOwedSignOut();
  });
