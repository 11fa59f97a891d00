// A creation whose answer was lost may have been done all the same. Then the server's record is the one that was wanted.
import { type OutboxEntry, operationOf } from './outbox';
import { readRecord, type TempIdMap } from './records';
import { isRefusal, type requestApi, type VelmarApiEnvelope } from './request-api';

type Row = Record<string, unknown>;

interface Listing {
  path: (wanted: Row) => string;
  id: string;
  /** By these fields a record is known again. */
  fields: string[];
  rowsIn: (data: Row) => unknown;
  /** When it was made. */
  made?: string;
  /** A record as the answer to its creation has it. */
  answerOf?: (row: Row) => Row;
}

const LISTINGS: Partial<Record<keyof TempIdMap, Listing>> = {
  tareas: {
    path: ({ fechaProgramada: day }) => (day ? `/tareas?fecha=${day}` : '/tareas'),
    id: 'idTarea',
    fields: ['titulo', 'fechaProgramada'],
    rowsIn: (data) => data,
  },
  sesiones: {
    path: () => '/dashboard',
    id: 'idSesion',
    fields: ['idTarea'],
    rowsIn: ({ sesionesRecientes }) => sesionesRecientes,
    made: 'fechaInicio',
  },
  buzon: { path: () => '/buzon', id: 'idPendiente', fields: ['pensamiento'], rowsIn: ({ items }) => items },
  proyectos: {
    path: () => '/proyectos',
    id: 'idProyecto',
    fields: ['nombre'],
    rowsIn: ({ proyectos }) => proyectos,
    answerOf: (proyecto) => ({ proyecto }),
  },
};

/** Clocks of devices and servers don't agree. */
const TOLERANCE_MS = 60_000;

const wordsOf = (value: unknown) => String(value ?? '').trim();

export type Creation = Pick<OutboxEntry, 'type' | 'targetId' | 'payload' | 'createdAt'>;

/** The answer that an earlier request for the same would have brought, if it has reached the server. */
export async function findArrived(
  { type, targetId, payload, createdAt }: Creation,
  send: typeof requestApi,
): Promise<VelmarApiEnvelope | undefined> {
  const { creates } = operationOf({ type });
  const listing = creates && LISTINGS[creates];
  if (!listing) return undefined;
  const { path, id, fields, rowsIn, made = 'fechaCreacion', answerOf = (row: Row) => row } = listing;
  const known = Object.values((await readRecord('tempIdMapRecord'))[creates]);
  const wanted: Row = { ...payload, ...(targetId && { idTarea: targetId }) };
  const isWanted = (row: Row) =>
    !known.includes(Number(row[id])) &&
    Date.parse(String(row[made])) > Date.parse(createdAt) - TOLERANCE_MS &&
    fields.every((field) => !(field in wanted) || wordsOf(wanted[field]) === wordsOf(row[field]));
  try {
    const rows = rowsIn((await send<Row>(path(wanted))).data);
    const found = Array.isArray(rows) ? rows.find(isWanted) : undefined;
    return found && { success: true, data: answerOf(found) };
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}
