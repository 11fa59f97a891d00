// The server's lists don't know yet what waits on this device.
import { idIn } from './kinds';
import { waitingFor } from './outbox';
import type { Entity, VelmarRecords } from './records';

type Queue = VelmarRecords['outbox'];

/** The server has sent all of it: from now on what is missing isn't there. */
export function noteWhole(records: VelmarRecords, name: VelmarRecords['wholeLists'][number]): void {
  records.wholeLists = [...new Set([...records.wholeLists, name])];
}

/** What the server answers, with what waits laid over it, after what this device goes on knowing by itself. */
export function mergeAnswer<Item extends object>(
  queue: Queue,
  entity: Entity,
  kept: readonly Item[],
  fromServer: readonly Item[],
): Item[] {
  const idOf = (item: Item) => idIn(entity, item);
  const answered = new Set(fromServer.map(idOf));
  const show = (item: Item, isAnswer: boolean): Item[] => {
    const { isDeleted, fields } = waitingFor(queue, { entity, id: idOf(item) });
    if (isDeleted) return [];
    return [isAnswer ? { ...item, ...fields } : item];
  };
  return [
    ...kept.filter((item) => !answered.has(idOf(item))).flatMap((item) => show(item, false)),
    ...fromServer.flatMap((item) => show(item, true)),
  ];
}
