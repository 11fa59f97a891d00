import { olvidarSuscripcion } from '../../runtime/push/olvidar';
import { companionWorker, tellCompanionWorker } from './companion-worker';
import { changeRecords, emptyRecords } from './records';
import { updateSyncState } from './sync-state';

/** Keys of the clocks, and of the tasks that started one by themselves. */
const CLOCK_KEYS = ['tesmor_velmar_pomodoro_v1', 'tesmor_velmar_active_timers_v1', 'tesmor_velmar_auto_fijas_v1'];

export function forgetClocks(): void {
  for (const key of CLOCK_KEYS) localStorage.removeItem(key);
}

/** Deletes all that is here of the person who leaves. Never fails: nobody is kept from signing out. */
export async function wipeLocalData(): Promise<void> {
  const ignoring = (step: string) => (error: unknown) => console.warn(`[Velmar] No se pudo borrar ${step}:`, error);
  forgetClocks();
  await changeRecords((records) => void Object.assign(records, emptyRecords())).catch(ignoring('los datos locales'));
  updateSyncState({ syncFeedback: null, sessionExpired: false });
  await tellCompanionWorker('CLEAR_API_CACHE').catch(ignoring('las copias'));
  await olvidarSuscripcion(companionWorker());
}
