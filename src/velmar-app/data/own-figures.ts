// Tells when the device works out figures by itself: the server isn't reached, or hasn't heard of all changes.
import type { OutboxEntry } from './outbox';
import type { VelmarRecords } from './records';

const NEVER_CAME = 'Sin conexión: estos datos aún no han llegado a este dispositivo.';

/** Tells whether this device has all that a month's figures follow from. */
const isKnown = ({ cachedMonths, wholeLists, cachedDashboard }: Readonly<VelmarRecords>, month: string) =>
  cachedMonths.includes(month) && wholeLists.includes('cachedInbox') && cachedDashboard !== null;

export const missingOf = (records: Readonly<VelmarRecords>, month: string) =>
  isKnown(records, month) ? undefined : NEVER_CAME;

export function whenKnown<Answer>(records: Readonly<VelmarRecords>, month: string, answer: () => Answer): Answer {
  if (!isKnown(records, month)) throw new Error(NEVER_CAME);
  return answer();
}

/** Tells whether the server's figures lack something: changes that they count still wait to be sent. */
export const isBehind = (queue: readonly OutboxEntry[]) =>
  queue.some(({ type }) => /_(TAREA|SESION|BUZON)$/.test(type));

/** Tells whether a month's figures are right on this device, and not yet on the server. */
export const knowsMore = (records: Readonly<VelmarRecords>, month: string) =>
  isBehind(records.outbox) && isKnown(records, month);
