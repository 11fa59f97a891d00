// Finds records that the server has made although its answer was lost. There may be two of one: browsers repeat by
// themselves a request whose connection broke.
import { KINDS, type Row } from './kinds';
import { enqueue, type OutboxEntry, operationOf } from './outbox';
import { type Entity, readRecord, type VelmarRecords } from './records';
import { isRefusal, type requestApi, type VelmarApiEnvelope } from './request-api';
import { byServerClock } from './server-clock';

/** Tolerance for a record that seems older than the request for it: clocks are inexact. */
const TOLERANCE_MS = 60_000;

const wordsOf = (value: unknown) => String(value ?? '').trim();

export type Creation = Pick<OutboxEntry, 'type'> & Partial<OutboxEntry>;

/** Gives the answer that got lost, if the creation has reached the server. */
export async function findArrived(
  { type, targetId, payload, createdAt = '', askedAt = createdAt }: Creation,
  send: typeof requestApi,
): Promise<VelmarApiEnvelope | undefined> {
  const { creates } = operationOf({ type });
  if (!creates) return undefined;
  const { id, answeredIn, listing } = KINDS[creates];
  const { path, fields, rowsIn, made = 'fechaCreacion' } = listing;
  const known = Object.values((await readRecord('tempIdMapRecord'))[creates]);
  const wanted: Row = { ...payload, ...(targetId && { idTarea: targetId }) };
  const isWanted = (row: Row) =>
    !known.includes(Number(row[id])) &&
    Date.parse(String(row[made])) > byServerClock(askedAt) - TOLERANCE_MS &&
    fields.every((field) => !(field in wanted) || wordsOf(wanted[field]) === wordsOf(row[field]));
  try {
    const rows = rowsIn((await send<Row>(path(wanted))).data);
    const arrived = Array.isArray(rows) ? rows.filter(isWanted) : [];
    const [last] = arrived.sort((one, other) => Number(other[id]) - Number(one[id]));
    return last && { success: true, data: answeredIn ? { [answeredIn]: last } : last };
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}

/** The longest time between a request and its repetition by the browser: after that nobody waits for an answer. */
const MOMENT_MS = 20_000;

/**
 * Deletes doubles, which a repeated request has made: they say the same as a record that this device has asked for, are
 * a moment older by the server's clock, and have an id that this device was never told.
 */
export function foldDoubles(records: VelmarRecords, entity: Entity, rows: readonly object[]): void {
  const { id, doubles } = KINDS[entity];
  if (!doubles) return;
  const { said, isUntouched, deletion } = doubles;
  const asked = new Set(Object.values(records.tempIdMapRecord[entity]));
  const idOf = (row: Row) => Number(row[id]);
  const madeAt = ({ fechaCreacion }: Row) => Date.parse(String(fechaCreacion));
  const all = rows as readonly Row[];
  const answered = all.filter((row) => asked.has(idOf(row)));
  const isForerunner = (row: Row) =>
    answered.some(
      (one) =>
        idOf(row) < idOf(one) &&
        Math.abs(madeAt(one) - madeAt(row)) < MOMENT_MS &&
        said.every((field) => wordsOf(one[field]) === wordsOf(row[field])),
    );
  for (const row of all)
    if (!asked.has(idOf(row)) && isUntouched(row) && isForerunner(row))
      enqueue(records, { ...deletion, targetId: idOf(row), correction: true });
}
