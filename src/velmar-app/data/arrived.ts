// Makes retries idempotent: finds records that the server has made although its answer was lost. There may be two of
// one: browsers repeat by themselves a request whose connection broke.
import { manualEntriesOf, type ProjectListResult } from '../engine/projects';
import { KINDS, type Row } from './kinds';
import { enqueue, type OutboxChange, type OutboxEntry, operationOf } from './outbox';
import { type Entity, readRecord, type VelmarRecords } from './records';
import { isRefusal, type requestApi, type VelmarApiEnvelope } from './request-api';
import { byServerClock } from './server-clock';

/** Tolerance for a record that seems older than the request for it: clocks are inexact. */
const TOLERANCE_MS = 60_000;

const wordsOf = (value: unknown) => String(value ?? '').trim();

const isAlike = (fields: readonly string[], wanted: Row, row: Row) =>
  fields.every((field) => !(field in wanted) || wordsOf(wanted[field]) === wordsOf(row[field]));

export type Creation = Pick<OutboxEntry, 'type'> & Partial<OutboxEntry>;
type Find = (creation: Creation, send: typeof requestApi) => Promise<VelmarApiEnvelope | undefined>;

const momentOf = ({ fecha, hora }: Row) => Date.parse(`${fecha}T${hora}`);

/** Finds an entry of a project's logbook. It keeps its own day and time on its way, but no id. */
const findLogEntry: Find = async ({ targetId, payload, createdAt = '', askedAt = createdAt }, send) => {
  const wanted: Row = { ...payload };
  const since = Math.min(byServerClock(askedAt), momentOf(wanted) || Number.POSITIVE_INFINITY) - TOLERANCE_MS;
  const { proyectos } = (await send<ProjectListResult>('/proyectos')).data;
  const proyecto = proyectos.find(({ idProyecto }) => idProyecto === targetId);
  const isWanted = (entry: object) =>
    momentOf({ ...entry }) > since && isAlike(['titulo', 'detalle', 'minutosDedicados', 'fecha'], wanted, { ...entry });
  return proyecto && manualEntriesOf(proyecto).some(isWanted) ? { success: true, data: { proyecto } } : undefined;
};

const findRecord: Find = async ({ type, targetId, payload, createdAt = '', askedAt = createdAt }, send) => {
  const { creates } = operationOf({ type });
  if (!creates) return undefined;
  const { id, answeredIn, listing } = KINDS[creates];
  const { path, fields, rowsIn, made = 'fechaCreacion' } = listing;
  const known = Object.values((await readRecord('tempIdMapRecord'))[creates]);
  const wanted: Row = { ...payload, ...(targetId && { idTarea: targetId }) };
  const isWanted = (row: Row) =>
    !known.includes(Number(row[id])) &&
    Date.parse(String(row[made])) > byServerClock(askedAt) - TOLERANCE_MS &&
    isAlike(fields, wanted, row);
  const rows = rowsIn((await send<Row>(path(wanted))).data);
  const arrived = Array.isArray(rows) ? rows.filter(isWanted) : [];
  const [last] = arrived.sort((one, other) => Number(other[id]) - Number(one[id]));
  return last && { success: true, data: answeredIn ? { [answeredIn]: last } : last };
};

const isLogEntry = ({ type }: Pick<OutboxChange, 'type'>) => type === 'BITACORA_PROYECTO';

/** Tells whether a change makes something that would be there twice if it were sent again. */
export const isCreation = (change: Pick<OutboxChange, 'type'>) =>
  isLogEntry(change) || operationOf(change).creates !== undefined;

/** Gives the answer that got lost, if the creation has reached the server. */
export const findArrived: Find = async (creation, send) => {
  try {
    return await (isLogEntry(creation) ? findLogEntry : findRecord)(creation, send);
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
};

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
