// Saves what the clocks of somebody who leaves have counted.
import { updateSessionLocal } from '../../data/local-tasks';
import { resolveSessionId } from '../../data/sync-state';
import { closing } from './flowtime-state';
import { storedPomodoroRecord } from './pomodoro-record';
import { restart } from './pomodoro-state';
import { readActiveTimers, restoreFlowtime, restorePomodoro, storedSessions } from './stored-clock';

/** Reports both clocks' time so far. Somebody who stays after all goes on, and reports the whole later. */
export async function reportClocks(now = Date.now()): Promise<void> {
  const stored = readActiveTimers();
  const sessions = storedSessions(stored);
  for (const [idSesion, report] of [
    [sessions.flowtime, closing(restoreFlowtime(stored), now)],
    [sessions.pomodoro, restart(restorePomodoro(stored), storedPomodoroRecord(), now).report],
  ] as const)
    if (idSesion && report)
      await updateSessionLocal(resolveSessionId(idSesion), { ...report, resultadoAlarma: 'PAUSADA_MANUAL' });
}
