// When figures follow from what this device knows: the server isn't reached, or still has to hear of changes made here.
import type { OutboxEntry } from './outbox';
import type { VelmarRecords } from './records';

const NEVER_CAME = 'Sin conexión: estos datos aún no han llegado a este dispositivo.';

/** Figures of what never reached this device would be wrong. */
const isKnown = ({ cachedMonths, wholeLists, cachedDashboard }: Readonly<VelmarRecords>, month: string) =>
  cachedMonths.includes(month) && wholeLists.includes('cachedInbox') && cachedDashboard !== null;

export const missingOf = (records: Readonly<VelmarRecords>, month: string) =>
  isKnown(records, month) ? undefined : NEVER_CAME;

export function whenKnown<Answer>(records: Readonly<VelmarRecords>, month: string, answer: () => Answer): Answer {
  if (!isKnown(records, month)) throw new Error(NEVER_CAME);
  return answer();
}

/** Whether the server counts too little: tasks, focus sessions or thoughts still wait to be sent. */
export const isBehind = (queue: readonly OutboxEntry[]) =>
  queue.some(({ type }) => /_(TAREA|SESION|BUZON)$/.test(type));

/** Whether figures of a month are right here and not on the server. */
export const knowsMore = (records: Readonly<VelmarRecords>, month: string) =>
  isBehind(records.outbox) && isKnown(records, month);
