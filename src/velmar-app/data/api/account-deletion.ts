// Deletes an account, and finds out whether it is gone where no answer came: its session ends with it.
import type { ApiError } from '../request-api';
import { storeToken } from '../token';
import { wipeLocalData } from '../wipe';
import { ask, askToDelete } from './ask';

/** This tab's key for a deletion that the server was asked for and hasn't answered. */
const KEY = 'tesmor_velmar_baja';

function isUnanswered(): boolean {
  try {
    return sessionStorage.getItem(KEY) !== null;
  } catch {
    return false;
  }
}

function noteUnanswered(is: boolean): void {
  try {
    if (is) sessionStorage.setItem(KEY, '1');
    else sessionStorage.removeItem(KEY);
  } catch {
    // only this call knows of it
  }
}

/** Asks whether the account still exists; undefined where no answer says so. */
const isAccountThere = (): Promise<boolean | undefined> =>
  ask('GET', '/perfil').then(
    () => true,
    ({ status }: ApiError) => (status === 401 || status === 404 ? false : undefined),
  );

async function forgetAccount(): Promise<void> {
  noteUnanswered(false);
  storeToken(null);
  await wipeLocalData();
}

/**
 * Deletes the account; fails without a network, as the server would keep everything. A session that held a moment ago
 * and no longer does means that the account is gone: the answer was lost, or the browser has asked twice.
 */
export async function eliminarCuenta(): Promise<void> {
  const wasThere = isUnanswered() || (await isAccountThere()) === true;
  try {
    await askToDelete('/perfil');
  } catch (error) {
    const { status, unreached } = error as ApiError;
    const isGone = wasThere && (status === 401 || (unreached && (await isAccountThere()) === false));
    if (!isGone) {
      noteUnanswered(wasThere && unreached);
      throw error;
    }
  }
  await forgetAccount();
}

/** Finishes a deletion whose answer was lost, when the page begins anew. */
export async function finishDeletion(): Promise<void> {
  if (!isUnanswered()) return;
  const isThere = await isAccountThere();
  if (isThere) noteUnanswered(false);
  if (isThere === false) await forgetAccount();
}
