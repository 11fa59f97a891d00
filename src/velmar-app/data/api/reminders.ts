// Gets what somebody is reminded of today.
import { todayIsoDate } from '../../engine/clock';
import type { RemindersEvaluation } from '../../engine/planning-records';
import { evaluateReminders, withAllRead } from '../../engine/reminders';
import { enqueue } from '../outbox';
import { knowsMore, whenKnown } from '../own-figures';
import { changeRecords, keepCopy, type VelmarRecords } from '../records';
import { ask, unlessOnline, unlessReached } from './ask';

const evaluateHere = ({ cachedTasks: tasks, cachedInbox: inbox, cachedReminders: stored }: VelmarRecords) =>
  evaluateReminders({ tasks, inbox, stored });

function raiseHere(records: VelmarRecords): RemindersEvaluation {
  const { evaluation, stored } = evaluateHere(records);
  records.cachedReminders = stored;
  return evaluation;
}

const thisMonth = () => todayIsoDate().slice(0, 7);

export const evaluarRecordatorios = (): Promise<RemindersEvaluation> =>
  ask<RemindersEvaluation>('GET', '/recordatorios').then(
    (evaluation) =>
      keepCopy((records) => {
        records.cachedReminders = evaluation;
        if (!knowsMore(records, thisMonth())) return evaluation;
        return { ...evaluation, resumenHoy: evaluateHere(records).evaluation.resumenHoy };
      }),
    unlessReached(() => changeRecords((records) => whenKnown(records, thisMonth(), () => raiseHere(records)))),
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
