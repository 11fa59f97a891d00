// Gives a record that began on this device the server's id, wherever something names it.
import { type EventName, KINDS, type ListName, type Row, rowsOf } from './kinds';
import { withServerProject } from './merge-projects';
import { enqueue, type OutboxEntry, operationOf, remapChange, waitingFor } from './outbox';
import type { Entity, TempIdMap, VelmarRecords } from './records';

export interface IdRemapEvent {
  entity: EventName;
  tempId: number;
  realId: number;
  /** The record as this device has it now; empty where it is gone. */
  data: object;
}

/** Changes the rows of a list; one in which nothing changes isn't written. */
function changeRows(records: VelmarRecords, name: ListName, change: (row: Row) => Row): void {
  const rows = rowsOf(records, name);
  const changed = rows.map(change);
  if (changed.some((row, index) => row !== rows[index])) Object.assign(records, { [name]: changed });
}

const renameIn = (field: string, tempId: number, realId: number) => (row: Row) =>
  Number(row[field]) === tempId ? { ...row, [field]: realId } : row;

function renameEverywhere(records: VelmarRecords, key: Entity, tempId: number, realId: number): void {
  for (const [list, field] of KINDS[key].namedIn) changeRows(records, list, renameIn(field, tempId, realId));
  const reminders = records.cachedReminders;
  if (key === 'tareas' && reminders?.recordatorios?.some(({ idTarea }) => idTarea === tempId))
    records.cachedReminders = {
      ...reminders,
      recordatorios: reminders.recordatorios.map((reminder) =>
        reminder.idTarea === tempId ? { ...reminder, idTarea: realId } : reminder,
      ),
    };
  records.outbox = records.outbox.map((entry) => remapChange(entry, { entity: key, id: tempId }, realId));
}

/** Queues what the server doesn't know yet of a record that it has just created, unless a waiting change says it. */
function queueCorrection(records: VelmarRecords, key: Entity, realId: number, server: Row, known: Row): void {
  const { corrected } = KINDS[key];
  const waiting = waitingFor(records.outbox, { entity: key, id: realId });
  const fields = corrected?.fields.filter(
    (field) => known[field] && field in server && server[field] !== known[field] && !(field in waiting.fields),
  );
  if (!corrected || !fields?.length || waiting.isDeleted) return;
  enqueue(records, {
    type: corrected.type,
    targetId: realId,
    payload: Object.fromEntries(fields.map((field) => [field, known[field]])),
    description: `${corrected.description} #${realId}`,
    correction: true,
  });
}

function recordCreation(records: VelmarRecords, key: Entity, { tempId = 0, payload }: OutboxEntry, server: Row): void {
  const { list, id, known } = KINDS[key];
  const realId = Number(server[id]);
  if (!realId || !tempId) return;
  const map = records.tempIdMapRecord;
  records.tempIdMapRecord = { ...map, [key]: { ...map[key], [tempId]: realId } };
  renameEverywhere(records, key, tempId, realId);
  const local = rowsOf(records, list).find((row) => row[id] === tempId);
  const better = known({ ...payload, ...local }, server);
  const later = waitingFor(records.outbox, { entity: key, id: realId }).fields;
  const merged = { ...local, ...server, ...better, ...later, [id]: realId };
  if (local)
    Object.assign(records, {
      // The server may answer with a record that another device has made, and that this one has read already.
      [list]: rowsOf(records, list).flatMap((row) => (row === local ? merged : row[id] === realId ? [] : row)),
    });
  queueCorrection(records, key, realId, server, better);
}

function recordIn(change: Pick<OutboxEntry, 'type'>, data: unknown): Row | undefined {
  const { creates, target } = operationOf(change);
  const entity = creates ?? target;
  const answeredIn = entity && KINDS[entity].answeredIn;
  const answer = (data ?? {}) as Row;
  return answeredIn ? (answer[answeredIn] as Row | undefined) : answer;
}

/** Notes a record that the server has made at once, so that no other creation takes it for its own. */
export function recordOwn(records: VelmarRecords, change: Pick<OutboxEntry, 'type'>, data: unknown): void {
  const { creates } = operationOf(change);
  const id = creates && Number(recordIn(change, data)?.[KINDS[creates].id]);
  if (!id) return;
  const map = records.tempIdMapRecord;
  records.tempIdMapRecord = { ...map, [creates]: { ...map[creates], [id]: id } };
}

/** Keeps `data`, the server's answer to `entry`. */
export function recordAnswer(records: VelmarRecords, entry: OutboxEntry, data: unknown): void {
  const operation = operationOf(entry);
  const server = recordIn(entry, data);
  if (!server) return;
  if (operation.creates) recordCreation(records, operation.creates, entry, server);
  if (operation.target !== 'proyectos') return;
  const project = records.cachedProjects.find(({ idProyecto }) => idProyecto === entry.targetId);
  if (project)
    records.cachedProjects = withServerProject(records, { ...project, ...server, idProyecto: project.idProyecto });
}

/** Lists the records that have got their ids since `before`. */
export const newIdsSince = (before: TempIdMap, records: Readonly<VelmarRecords>): IdRemapEvent[] =>
  (Object.keys(KINDS) as Entity[]).flatMap((key) => {
    const { event, list, id } = KINDS[key];
    const rows = rowsOf(records, list);
    return Object.entries(records.tempIdMapRecord[key])
      .filter(([tempId, realId]) => Number(tempId) !== realId && !before[key][tempId])
      .map(([tempId, realId]) => ({
        entity: event,
        tempId: Number(tempId),
        realId,
        data: rows.find((row) => row[id] === realId) ?? {},
      }));
  });
