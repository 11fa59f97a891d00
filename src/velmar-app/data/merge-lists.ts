// Joins the server's lists with what waits on this device.
import { idIn } from './kinds';
import { waitingFor } from './outbox';
import type { Entity, VelmarRecords } from './records';

type Queue = VelmarRecords['outbox'];

/** Notes that the server has sent a list whole: from now on a record that is missing there doesn't exist. */
export function noteWhole(records: VelmarRecords, name: VelmarRecords['wholeLists'][number]): void {
  records.wholeLists = [...new Set([...records.wholeLists, name])];
}

/** Gives the records that this device keeps by itself, and then the server's, with what waits laid over them. */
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
