// An account that is deleted takes its session along: who asks whether it is gone is told that nobody is signed in.
import type { ApiError } from '../request-api';
import { storeToken } from '../token';
import { wipeLocalData } from '../wipe';
import { ask, askToDelete } from './ask';

/** Of this tab: the server was asked to delete the account, and nobody answered. */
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
    // then it is known as long as somebody waits for the answer
  }
}

/** Nothing where nobody says so. */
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
 * Fails without a network: the server would keep everything. Where the session held a moment ago and no longer does, the
 * account is gone: the answer was lost, or the browser has asked twice.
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

/** When the page begins anew after such an answer was lost. */
export async function finishDeletion(): Promise<void> {
  if (!isUnanswered()) return;
  const isThere = await isAccountThere();
  if (isThere) noteUnanswered(false);
  if (isThere === false) await forgetAccount();
}
