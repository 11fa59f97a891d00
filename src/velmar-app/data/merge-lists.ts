// The server's lists don't know yet what waits on this device.
import { isCreationPending, isDeletionPending, pendingUpdatesOf } from './outbox';
import type { TempIdMap, VelmarRecords } from './records';

type Queue = VelmarRecords['outbox'];

/** The server has sent all of it: from now on what is missing isn't there. */
export function noteWhole(records: VelmarRecords, name: VelmarRecords['wholeLists'][number]): void {
  records.wholeLists = [...new Set([...records.wholeLists, name])];
}

interface Kind<Item> {
  entity: keyof TempIdMap;
  idOf: (item: Item) => number;
}

/** Whether something of a record waits to be sent: a newer change must not reach the server first. */
export const waitsToBeSent = (queue: Queue, entity: keyof TempIdMap, id: number): boolean =>
  isCreationPending(queue, entity, id) || Object.keys(pendingUpdatesOf(queue, entity, id)).length > 0;

/** What the server answers, with what waits laid over it, after what this device goes on knowing by itself. */
export function mergeAnswer<Item extends object>(
  queue: Queue,
  { entity, idOf }: Kind<Item>,
  kept: readonly Item[],
  fromServer: readonly Item[],
): Item[] {
  const answered = new Set(fromServer.map(idOf));
  return [
    ...kept.filter((item) => !answered.has(idOf(item))),
    ...fromServer.map((item) => ({ ...item, ...pendingUpdatesOf(queue, entity, idOf(item)) })),
  ].filter((item) => !isDeletionPending(queue, entity, idOf(item)));
}
