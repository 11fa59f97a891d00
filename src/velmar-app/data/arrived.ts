// A creation whose answer was lost may have been done all the same, and more than once: browsers by themselves repeat a
// request whose connection broke. Then one of the server's records is the one that was wanted.
import { enqueue, type OutboxChange, type OutboxEntry, operationOf } from './outbox';
import { readRecord, type TempIdMap, type VelmarRecords } from './records';
import { isRefusal, type requestApi, type VelmarApiEnvelope } from './request-api';
import { byServerClock } from './server-clock';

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

/** A request is under way for a while. */
const TOLERANCE_MS = 60_000;

const wordsOf = (value: unknown) => String(value ?? '').trim();

export type Creation = Pick<OutboxEntry, 'type'> & Partial<OutboxEntry>;

/** The answer that an earlier request for the same would have brought, if it has reached the server. */
export async function findArrived(
  { type, targetId, payload, createdAt = '', askedAt = createdAt }: Creation,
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
    Date.parse(String(row[made])) > byServerClock(askedAt) - TOLERANCE_MS &&
    fields.every((field) => !(field in wanted) || wordsOf(wanted[field]) === wordsOf(row[field]));
  try {
    const rows = rowsIn((await send<Row>(path(wanted))).data);
    const arrived = Array.isArray(rows) ? rows.filter(isWanted) : [];
    const [last] = arrived.sort((one, other) => Number(other[id]) - Number(one[id]));
    return last && { success: true, data: answerOf(last) };
  } catch (error) {
    if (isRefusal(error)) return undefined;
    throw error;
  }
}

interface Doubles extends Pick<Listing, 'id'> {
  /** What people say of it: two that were made by one press agree in all of this. */
  said: string[];
  isUntouched(row: Row): boolean;
  deletion: Pick<OutboxChange, 'type' | 'description'>;
}

const DOUBLES = {
  tareas: {
    id: 'idTarea',
    said: [
      ...['titulo', 'descripcion', 'fechaProgramada', 'tipoTarea', 'horaInicio', 'horaFin'],
      ...['minutosEstimados', 'prioridad', 'energiaRequerida', 'categoria'],
    ],
    isUntouched: ({ estado, minutosRealesAcumulados }) => estado === 'PENDIENTE' && !minutosRealesAcumulados,
    deletion: { type: 'DELETE_TAREA', description: 'Eliminar tarea repetida' },
  },
  buzon: {
    id: 'idPendiente',
    said: ['pensamiento', 'contextoNotas'],
    isUntouched: ({ estado }) => estado === 'ACTIVO',
    deletion: { type: 'DELETE_BUZON', description: 'Eliminar pendiente repetido del Buzón' },
  },
  proyectos: {
    id: 'idProyecto',
    said: ['nombre', 'tipo', 'etapa', 'objetivoPrincipal'],
    isUntouched: ({ bitacoraManual }) => !Array.isArray(bitacoraManual) || bitacoraManual.length < 2,
    deletion: { type: 'DELETE_PROYECTO', description: 'Eliminar proyecto repetido' },
  },
} satisfies Partial<Record<keyof TempIdMap, Doubles>>;

/** Nobody waits longer for an answer, so that the first and the last of a repeated request are no further apart. */
const MOMENT_MS = 20_000;

/**
 * Deletes what the forerunners of an answered request have made: the same as a record that this device has asked for, a
 * moment earlier by the server's clock, and with an id that it was never told.
 */
export function foldDoubles(records: VelmarRecords, entity: keyof typeof DOUBLES, rows: readonly object[]): void {
  const { id, said, isUntouched, deletion }: Doubles = DOUBLES[entity];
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
