// What reminds somebody of today's plan.
import { todayIsoDate } from '../../engine/clock';
import type { RemindersEvaluation } from '../../engine/planning-records';
import { evaluateReminders, withAllRead } from '../../engine/reminders';
import { enqueue } from '../outbox';
import { changeRecords, keepCopy, type VelmarRecords } from '../records';
import { ask, unlessOnline, unlessReached } from './ask';
import { whenKnown } from './wellbeing';

function evaluateHere(records: VelmarRecords): RemindersEvaluation {
  const { cachedTasks: tasks, cachedInbox: inbox, cachedReminders: stored } = records;
  const result = evaluateReminders({ tasks, inbox, stored });
  records.cachedReminders = result.stored;
  return result.evaluation;
}

export const evaluarRecordatorios = (): Promise<RemindersEvaluation> =>
  ask<RemindersEvaluation>('GET', '/recordatorios').then(
    (evaluation) =>
      keepCopy((records) => {
        records.cachedReminders = evaluation;
        return evaluation;
      }),
    unlessReached(() =>
      changeRecords((records) => whenKnown(records, todayIsoDate().slice(0, 7), () => evaluateHere(records))),
    ),
  );

export async function marcarRecordatoriosLeidos(): Promise<void> {
  await changeRecords((records) => {
    records.cachedReminders = withAllRead(records.cachedReminders);
  });
  await ask('POST', '/recordatorios/leer').catch(
    unlessOnline(() =>
      changeRecords((records) =>
        enqueue(records, { type: 'LEER_RECORDATORIOS', description: 'Marcar recordatorios como leídos' }),
      ),
    ),
  );
}
