// A record that began on this device gets its id from the server: from then on everything names it by that.
import { enqueue, type OutboxEntry, operationOf, remapChange, waitingFor } from './outbox';
import type { RecordName, TempIdMap, VelmarRecords } from './records';

type Row = Record<string, unknown>;

export interface IdRemapEvent {
  entity: 'TAREA' | 'SESION' | 'BUZON' | 'PROYECTO';
  tempId: number;
  realId: number;
  /** The record as this device has it now; empty where it is gone. */
  data: object;
}

interface Kind {
  entity: IdRemapEvent['entity'];
  list: RecordName;
  id: string;
  /** Lists that name it, and in which field. */
  namedIn: [RecordName, string][];
  /** What this device knows better than the server's answer to the creation. */
  known?: (local: Row, server: Row) => Row;
  /** What the server must be told of that. */
  corrected?: { type: OutboxEntry['type']; fields: string[]; description: string };
}

const larger = (field: string, local: Row, server: Row) => ({
  [field]: Math.max(Number(local[field]) || 0, Number(server[field]) || 0),
});

const unless = (initial: string, { estado }: Row) => (estado === initial ? undefined : estado);

const KINDS: Record<keyof TempIdMap, Kind> = {
  tareas: {
    entity: 'TAREA',
    list: 'cachedTasks',
    id: 'idTarea',
    namedIn: [
      ['cachedSessions', 'idTarea'],
      ['cachedInbox', 'idTareaConvertida'],
    ],
    known: (local, server) => ({
      ...larger('minutosRealesAcumulados', local, server),
      ...larger('extensionesTiempo', local, server),
      estado: unless('PENDIENTE', local) ?? server.estado ?? 'PENDIENTE',
      fechaCompletada: local.fechaCompletada ?? server.fechaCompletada ?? null,
    }),
    corrected: { type: 'UPDATE_TAREA', fields: ['estado'], description: 'Actualizar tarea' },
  },
  sesiones: { entity: 'SESION', list: 'cachedSessions', id: 'idSesion', namedIn: [], known: (local) => local },
  buzon: {
    entity: 'BUZON',
    list: 'cachedInbox',
    id: 'idPendiente',
    namedIn: [],
    known: (local, server) => ({
      ...larger('segundosInvertidos', local, server),
      estado: unless('ACTIVO', local) ?? server.estado ?? local.estado,
      idTareaConvertida: local.idTareaConvertida ?? server.idTareaConvertida ?? null,
      fechaResolucion: local.fechaResolucion ?? server.fechaResolucion ?? null,
    }),
    corrected: {
      type: 'UPDATE_BUZON',
      fields: ['estado', 'segundosInvertidos', 'idTareaConvertida', 'fechaResolucion'],
      description: 'Actualizar pendiente del Buzón',
    },
  },
  proyectos: {
    entity: 'PROYECTO',
    list: 'cachedProjects',
    id: 'idProyecto',
    namedIn: [
      ['cachedTasks', 'idProyecto'],
      ['cachedTasks', 'idProyectoReconocido'],
    ],
    known: (local, server) => ({ bitacoraManual: [...ownEntries(local), ...entriesOf(server)] }),
  },
};

const entriesOf = ({ bitacoraManual }: Row) => (Array.isArray(bitacoraManual) ? (bitacoraManual as Row[]) : []);
/** Both sides begin a new project's logbook with an entry of their own: the server's stays. */
const ownEntries = (project: Row) =>
  entriesOf(project).filter(({ idEntrada }) => !String(idEntrada).startsWith('init-'));

/** Replaces what `change` gives anew; a list in which nothing changes isn't written. */
function changeRows(records: VelmarRecords, name: RecordName, change: (row: Row) => Row): void {
  const rows = records[name] as unknown as readonly Row[];
  const changed = rows.map(change);
  if (changed.some((row, index) => row !== rows[index])) Object.assign(records, { [name]: changed });
}

const renameIn = (field: string, tempId: number, realId: number) => (row: Row) =>
  Number(row[field]) === tempId ? { ...row, [field]: realId } : row;

function renameEverywhere(records: VelmarRecords, key: keyof TempIdMap, tempId: number, realId: number): void {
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

/** Tells the server what it doesn't know yet of a record that it has just created, unless a queued change does. */
function queueCorrection(records: VelmarRecords, key: keyof TempIdMap, realId: number, server: Row, known: Row): void {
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

function recordCreation(
  records: VelmarRecords,
  key: keyof TempIdMap,
  { tempId = 0, payload }: OutboxEntry,
  server: Row,
): void {
  const { list, id, known } = KINDS[key];
  const realId = Number(server[id]);
  if (!realId || !tempId) return;
  const map = records.tempIdMapRecord;
  records.tempIdMapRecord = { ...map, [key]: { ...map[key], [tempId]: realId } };
  renameEverywhere(records, key, tempId, realId);
  const local = (records[list] as unknown as readonly Row[]).find((row) => row[id] === tempId);
  const better = known?.({ ...payload, ...local }, server) ?? {};
  const later = waitingFor(records.outbox, { entity: key, id: realId }).fields;
  changeRows(records, list, (row) =>
    row === local ? { ...local, ...server, ...better, ...later, [id]: realId } : row,
  );
  queueCorrection(records, key, realId, server, better);
}

const isAboutProject = ({ creates, target }: ReturnType<typeof operationOf>) =>
  creates === 'proyectos' || target === 'proyectos';

function recordIn(change: Pick<OutboxEntry, 'type'>, data: unknown): Row | undefined {
  const answer = (data ?? {}) as Row;
  return isAboutProject(operationOf(change)) ? (answer.proyecto as Row | undefined) : answer;
}

/** What the server has made at once has no other id here. It is noted too: no later creation has made it. */
export function recordOwn(records: VelmarRecords, change: Pick<OutboxEntry, 'type'>, data: unknown): void {
  const { creates } = operationOf(change);
  const id = creates && Number(recordIn(change, data)?.[KINDS[creates].id]);
  if (!id) return;
  const map = records.tempIdMapRecord;
  records.tempIdMapRecord = { ...map, [creates]: { ...map[creates], [id]: id } };
}

/** The server has done what `entry` asked for, and answered with `data`. */
export function recordAnswer(records: VelmarRecords, entry: OutboxEntry, data: unknown): void {
  const operation = operationOf(entry);
  const server = recordIn(entry, data);
  if (!server) return;
  if (operation.creates) recordCreation(records, operation.creates, entry, server);
  else if (isAboutProject(operation))
    changeRows(records, 'cachedProjects', (row) =>
      row.idProyecto === entry.targetId ? { ...row, ...server, idProyecto: row.idProyecto } : row,
    );
}

/** The records that have got their ids since `before`. */
export const newIdsSince = (before: TempIdMap, records: Readonly<VelmarRecords>): IdRemapEvent[] =>
  (Object.keys(KINDS) as (keyof TempIdMap)[]).flatMap((key) => {
    const { entity, list, id } = KINDS[key];
    const rows = records[list] as unknown as readonly Row[];
    return Object.entries(records.tempIdMapRecord[key])
      .filter(([tempId, realId]) => Number(tempId) !== realId && !before[key][tempId])
      .map(([tempId, realId]) => ({
        entity,
        tempId: Number(tempId),
        realId,
        data: rows.find((row) => row[id] === realId) ?? {},
      }));
  });
