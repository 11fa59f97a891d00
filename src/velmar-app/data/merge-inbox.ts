import { porClave } from '../../runtime/orden';
import { type InboxQuery, matchesInboxState } from '../engine/inbox';
import type { InboxItem } from '../engine/planning-records';
import { mergeAnswer } from './merge-lists';
import { isWaiting } from './outbox';
import type { VelmarRecords } from './records';

type Known = Pick<VelmarRecords, 'cachedInbox' | 'outbox'>;

const merge = ({ outbox }: Known, kept: readonly InboxItem[], fromServer: readonly InboxItem[]) =>
  mergeAnswer(outbox, 'buzon', kept, fromServer).sort((one, other) =>
    porClave(other.fechaCreacion ?? '', one.fechaCreacion ?? ''),
  );

/** Gives the thoughts that this device knows after the server's answer to a query. */
export function mergeServerInbox(
  records: Known,
  fromServer: readonly InboxItem[],
  { estado }: InboxQuery = {},
): InboxItem[] {
  const staysHere = (item: InboxItem) =>
    isWaiting(records.outbox, { entity: 'buzon', id: item.idPendiente }) ||
    (item.idPendiente > 0 && !matchesInboxState(item, estado));
  return merge(records, records.cachedInbox.filter(staysHere), fromServer);
}

/** Gives the thoughts that this device knows after the server's answer about a single one. */
export const withServerItem = (records: Known, item: InboxItem) => merge(records, records.cachedInbox, [item]);
