// Whoever leaves has left, also without a network: the server hears of it once it can.
import { porTurno } from '../../runtime/turno';
import { isRefusal, requestApi } from './request-api';
import { readStoredToken, storeToken } from './token';

/** The cookie of whoever left is still here. */
const OWED_KEY = 'tesmor_velmar_salida';

/** Of whoever left, as long as this page is open: it is kept nowhere. */
let lastToken: string | null = null;

/** From now on nothing that was asked for this person changes anything any more. */
export function leave(): void {
  lastToken = readStoredToken();
  try {
    localStorage.setItem(OWED_KEY, '1');
  } catch {
    // this page tries it once
  }
  storeToken(null);
}

/** A new session has its own cookie in the place of the old one. */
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

/** A session that the server doesn't know has ended. */
const isHeard = (error: unknown) => isRefusal(error) || (error as { status?: number }).status === 401;

/** Never fails: what isn't heard now is said again. */
export const sendOwedSignOut = (): Promise<void> =>
  porTurno('tesmor-velmar-salida', async () => {
    if (!isOwed()) return;
    if (readStoredToken()) return forgetOwedSignOut();
    const headers = lastToken ? { Authorization: `Bearer ${lastToken}` } : undefined;
    const error = await requestApi('/auth/logout', { method: 'POST', headers }).then(
      () => null,
      (failure) => failure,
    );
    if (!error || isHeard(error)) forgetOwedSignOut();
  });
