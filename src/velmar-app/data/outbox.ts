// Velmar's outbox: the changes that the server still has to hear of, in their order. A task is renamed and then moved
// to Friday without a network: both changes become one request.
import type { SessionUpdateRequest } from '../engine/planning-records';
import type { Entity, TempIdMap, VelmarRecords } from './records';

interface Operation {
  method: 'POST' | 'PUT' | 'DELETE';
  /** `:id` stands for the record that `targetId` names. */
  path: string;
  creates?: Entity;
  /** The kind of record that `targetId` names: without that record there is nothing left to do. */
  target?: Entity;
  /** Fields of the payload that name other records, and go with them. */
  links?: Record<string, Entity>;
  /** Two such changes of one record become one. */
  merges?: true;
}

const TASK_LINKS = { idProyecto: 'proyectos' } as const;
const INBOX_LINKS = { idTareaConvertida: 'tareas' } as const;

const OPERATIONS = {
  CREATE_TAREA: { method: 'POST', path: '/tareas', creates: 'tareas', links: TASK_LINKS },
  UPDATE_TAREA: { method: 'PUT', path: '/tareas/:id', target: 'tareas', links: TASK_LINKS, merges: true },
  DELETE_TAREA: { method: 'DELETE', path: '/tareas/:id', target: 'tareas' },
  START_SESION: { method: 'POST', path: '/sesiones', creates: 'sesiones', target: 'tareas' },
  FINISH_SESION: { method: 'PUT', path: '/sesiones/:id', target: 'sesiones', merges: true },
  CREATE_BUZON: { method: 'POST', path: '/buzon', creates: 'buzon', links: INBOX_LINKS },
  UPDATE_BUZON: { method: 'PUT', path: '/buzon/:id', target: 'buzon', links: INBOX_LINKS, merges: true },
  DELETE_BUZON: { method: 'DELETE', path: '/buzon/:id', target: 'buzon' },
  CREATE_PROYECTO: { method: 'POST', path: '/proyectos', creates: 'proyectos' },
  UPDATE_PROYECTO: { method: 'PUT', path: '/proyectos/:id', target: 'proyectos', merges: true },
  BITACORA_PROYECTO: { method: 'POST', path: '/proyectos/:id/bitacora', target: 'proyectos' },
  DELETE_PROYECTO: { method: 'DELETE', path: '/proyectos/:id', target: 'proyectos' },
  SAVE_PERFIL_VIDA: { method: 'PUT', path: '/personalizacion/perfil', merges: true },
  CHAT_IA: { method: 'POST', path: '/personalizacion/chat' },
  UPDATE_PERFIL: { method: 'PUT', path: '/perfil', merges: true },
  ACEPTAR_TERMINOS: { method: 'POST', path: '/terminos/aceptar' },
  LEER_RECORDATORIOS: { method: 'POST', path: '/recordatorios/leer', merges: true },
} as const satisfies Record<string, Operation>;

export type OutboxOperationType = keyof typeof OPERATIONS;

export const operationOf = ({ type }: Pick<OutboxChange, 'type'>): Operation => OPERATIONS[type];

export const pathOf = ({ type, targetId }: Pick<OutboxChange, 'type' | 'targetId'>) =>
  operationOf({ type }).path.replace(':id', String(targetId));

export interface OutboxChange {
  type: OutboxOperationType;
  /** The id of the record that changes; for the start of a session that of its task. */
  targetId?: number;
  /** The id on this device of the record that it creates. */
  tempId?: number;
  payload?: object;
  /** Items that the person has changed in a list of the payload, which holds the others too. */
  touchedItems?: readonly string[] | undefined;
  /** The task that a clock's report counts for. */
  idTarea?: number;
  /** The change as the person reads it in the list of what waits. */
  description: string;
  /** The record's name for the person, also once it is gone from here. */
  name?: string;
  /** A change that follows from another one, and isn't counted. */
  correction?: true;
}

export interface OutboxEntry extends OutboxChange {
  /** Servers may know a repeated request by it. */
  id: string;
  createdAt: string;
  /** When the server was first asked for it. */
  askedAt?: string;
  /** How often the server has refused it. */
  retries: number;
  /** The server's reason for a final no; the change waits until the person has read it. */
  refusal?: string;
  /** Marks a change that is on its way, or whose answer was lost: later ones of the record wait behind it. */
  sending?: true;
}

/** An earlier request for a creation, whose answer never came. */
export type LostTry = Pick<OutboxEntry, 'askedAt' | 'sending'> & Partial<Pick<OutboxEntry, 'id'>>;

export const newEntryId = () => `velmar-offline-${Date.now()}-${Math.random().toString(36).slice(2, 7)}`;

export const isSessionReport = ({ type }: OutboxEntry) => type === 'START_SESION' || type === 'FINISH_SESION';

export interface Reference {
  entity: Entity;
  id: number;
}

const linksOf = ({ type, payload }: OutboxChange): [string, Reference][] =>
  Object.entries(operationOf({ type }).links ?? {}).map(([field, entity]) => [
    field,
    { entity, id: Number((payload as Record<string, unknown> | undefined)?.[field] ?? 0) },
  ]);

const targetOf = (change: OutboxChange): Reference | undefined => {
  const { target } = operationOf(change);
  return target && change.targetId ? { entity: target, id: change.targetId } : undefined;
};

const isDeletion = (change: OutboxChange) => operationOf(change).method === 'DELETE';

/** Tells whether a change only deletes a double, which the person never asked for. */
export const isTidying = (entry: OutboxEntry) => isDeletion(entry) && entry.correction === true;

const isSame = (one: Reference | undefined, other: Reference) => one?.entity === other.entity && one.id === other.id;

const creationOf = (queue: readonly OutboxEntry[], { entity, id }: Reference) =>
  queue.find((entry) => entry.tempId === id && operationOf(entry).creates === entity);

/** Lists the records that a change is about. A clock's report changes its task too when that is done. */
function changedBy(entry: OutboxEntry): Reference[] {
  const { type, tempId, idTarea, payload } = entry;
  const { creates } = operationOf(entry);
  if (creates) return tempId ? [{ entity: creates, id: tempId }] : [];
  const isTaskDone = type === 'FINISH_SESION' && (payload as Partial<SessionUpdateRequest> | undefined)?.completarTarea;
  const target = targetOf(entry);
  return [...(target ? [target] : []), ...(isTaskDone && idTarea ? [{ entity: 'tareas', id: idTarea } as const] : [])];
}

const isChanging = (entry: OutboxEntry, record: Reference) => changedBy(entry).some((one) => isSame(one, record));

interface Waiting {
  /** True while the server doesn't know the record. */
  isNew: boolean;
  isDeleted: boolean;
  /** Its changed fields, each with the last value. */
  fields: Record<string, unknown>;
}

/**
 * Sums up what the queue holds of a record. A task's state comes from edits and from clocks: ask here before you join
 * changes, send one directly, or show or correct what the server answers.
 */
export function waitingFor(queue: readonly OutboxEntry[], record: Reference): Waiting {
  const waiting: Waiting = { isNew: false, isDeleted: false, fields: {} };
  for (const entry of queue.filter((one) => isChanging(one, record))) {
    const { creates, merges } = operationOf(entry);
    if (isDeletion(entry)) waiting.isDeleted = true;
    else if (entry.type === 'FINISH_SESION') Object.assign(waiting.fields, { estado: 'COMPLETADA' });
    else if (creates || merges) Object.assign(waiting.fields, entry.payload);
    if (creates) waiting.isNew = true;
  }
  return waiting;
}

/** Tells whether changes of a record wait, which the server must hear of before any newer one. */
export function isWaiting(queue: readonly OutboxEntry[], record: Reference): boolean {
  const { isNew, isDeleted, fields } = waitingFor(queue, record);
  return isNew || isDeleted || Object.keys(fields).length > 0;
}

/** Lists the creations whose answers a change needs before it can be sent. */
function awaitedBy(queue: readonly OutboxEntry[], entry: OutboxEntry): OutboxEntry[] {
  const references = [targetOf(entry), ...linksOf(entry).map(([, link]) => link)];
  return references.flatMap((reference) => (reference && reference.id < 0 && creationOf(queue, reference)) || []);
}

/** Tells whether a change was refused, or the creation of something that it names. */
const isStuck = (queue: readonly OutboxEntry[], entry: OutboxEntry): boolean =>
  entry.refusal !== undefined || awaitedBy(queue, entry).some((creation) => isStuck(queue, creation));

export const waitingToBeSent = (queue: readonly OutboxEntry[]) => queue.filter((entry) => !isStuck(queue, entry));

/** Tells whether a change would overtake an earlier one of the same record. */
const isOvertaking = (queue: readonly OutboxEntry[], entry: OutboxEntry) =>
  queue
    .slice(0, queue.indexOf(entry))
    .some((earlier) => changedBy(entry).some((record) => isChanging(earlier, record)) && !isStuck(queue, earlier));

export const canBeSent = (queue: readonly OutboxEntry[], entry: OutboxEntry) =>
  entry.refusal === undefined && awaitedBy(queue, entry).length === 0 && !isOvertaking(queue, entry);

function withoutFields(entry: OutboxEntry, fields: string[]): OutboxEntry {
  if (!fields.length) return entry;
  const kept = Object.entries(entry.payload ?? {}).filter(([field]) => !fields.includes(field));
  return { ...entry, payload: Object.fromEntries(kept) };
}

/** Drops changes of records that began here and won't be created any more. */
export function tidy(queue: readonly OutboxEntry[]): readonly OutboxEntry[] {
  const isGone = (reference?: Reference) =>
    reference !== undefined && reference.id < 0 && !creationOf(queue, reference);
  const kept = queue.filter((entry) => !isGone(targetOf(entry)));
  if (kept.length < queue.length) return tidy(kept);
  return kept.map((entry) =>
    withoutFields(
      entry,
      linksOf(entry).flatMap(([field, link]) => (isGone(link) ? field : [])),
    ),
  );
}

/** Puts the server's id of a record in the place of this device's, wherever a change names it. */
export function remapChange<Change extends OutboxChange>(change: Change, from: Reference, realId: number): Change {
  const remapped = { ...change };
  if (isSame(targetOf(change), from)) {
    remapped.targetId = realId;
    remapped.description = change.description.replace(`#${from.id}`, `#${realId}`);
  }
  for (const [field, link] of linksOf(change))
    if (isSame(link, from)) remapped.payload = { ...remapped.payload, [field]: realId };
  if (from.entity === 'tareas' && change.idTarea === from.id) remapped.idTarea = realId;
  return remapped;
}

function withKnownIds(change: OutboxChange, map: TempIdMap): OutboxChange {
  const references = [targetOf(change), ...linksOf(change).map(([, link]) => link)];
  return references.reduce((known, reference) => {
    const realId = reference && map[reference.entity][reference.id];
    return realId ? remapChange(known, reference, realId) : known;
  }, change);
}

const newEntry = (change: OutboxChange, lost?: LostTry): OutboxEntry => ({
  ...change,
  id: newEntryId(),
  createdAt: new Date().toISOString(),
  retries: 0,
  ...lost,
});

/** Joins a change with one that waits. If that one was refused, it gets a new chance. */
function merge(entry: OutboxEntry, change: OutboxChange): OutboxEntry {
  const { refusal, correction, ...open } = entry;
  return {
    ...open,
    ...(correction && change.correction && { correction }),
    payload: { ...entry.payload, ...change.payload },
    description: entry.type === change.type ? change.description : entry.description,
    ...(change.name && { name: change.name }),
    ...(change.touchedItems && { touchedItems: [...(entry.touchedItems ?? []), ...change.touchedItems] }),
    retries: refusal === undefined ? entry.retries : 0,
  };
}

/** Finds the last change of the same record, if it can take in one more. */
function hostFor(queue: readonly OutboxEntry[], change: OutboxChange): OutboxEntry | undefined {
  if (!operationOf(change).merges) return undefined;
  const target = targetOf(change);
  const last = queue
    .filter(
      (entry) =>
        (entry.type === change.type && entry.targetId === change.targetId) ||
        (target && entry.tempId === target.id && operationOf(entry).creates === target.entity) ||
        (target && entry.type === 'BITACORA_PROYECTO' && isSame(targetOf(entry), target)),
    )
    .at(-1);
  const isSession = last?.type === 'START_SESION';
  // A logbook entry also moves its project to a stage.
  const isLogEntry = last?.type === 'BITACORA_PROYECTO';
  // A thought must not wait for the task that it became.
  const waits = last?.type === 'CREATE_BUZON' && linksOf(change).some(([, link]) => link.id < 0);
  return last?.sending || isSession || isLogEntry || waits ? undefined : last;
}

/** Drops all changes of a deleted record. Only one that the server has, or is getting, must be deleted there too. */
function queueDeletion(queue: readonly OutboxEntry[], change: OutboxChange): readonly OutboxEntry[] {
  const target = targetOf(change);
  if (!target) return queue;
  const creation = creationOf(queue, target);
  const isForgotten = (entry: OutboxEntry) =>
    !entry.sending && (entry === creation || (entry.type !== 'START_SESION' && isSame(targetOf(entry), target)));
  const rest = queue
    .filter((entry) => !isForgotten(entry))
    .map((entry) =>
      entry.sending
        ? entry
        : withoutFields(
            entry,
            linksOf(entry).flatMap(([field, link]) => (isSame(link, target) ? field : [])),
          ),
    );
  return target.id > 0 || creation?.sending ? [...rest, newEntry(change)] : tidy(rest);
}

function nameOf({ cachedTasks, cachedInbox, cachedProjects }: VelmarRecords, { entity, id }: Reference) {
  if (entity === 'tareas') return cachedTasks.find(({ idTarea }) => idTarea === id)?.titulo;
  if (entity === 'buzon') return cachedInbox.find(({ idPendiente }) => idPendiente === id)?.pensamiento;
  return entity === 'proyectos' ? cachedProjects.find(({ idProyecto }) => idProyecto === id)?.nombre : undefined;
}

/** Gives the description with the record's name in the place of its number. */
export const namedDescription = ({ description, targetId, name }: OutboxChange) =>
  name ? description.replace(`#${targetId}`, `"${name}"`) : description;

/** Adds the task to a clock's report, which names only its session. */
function withTask(change: OutboxChange, { cachedSessions }: VelmarRecords): OutboxChange {
  const isReport = change.type === 'FINISH_SESION';
  const session = isReport && cachedSessions.find(({ idSesion }) => idSesion === change.targetId);
  return session ? { ...change, idTarea: session.idTarea } : change;
}

/**
 * Joins a change with the last one of its record. It stays apart where a clock's report lies between the two, and would
 * then have the last word on the task's state.
 */
function queueChange(queue: readonly OutboxEntry[], change: OutboxChange, lost?: LostTry): readonly OutboxEntry[] {
  const added = newEntry(change, lost);
  const inTurn = [...queue, added];
  const host = hostFor(queue, change);
  if (!host) return inTurn;
  const joined = queue.map((entry) => (entry === host ? merge(host, change) : entry));
  const endsAlike = [...changedBy(host), ...changedBy(added)].every(
    (record) => waitingFor(joined, record).fields.estado === waitingFor(inTurn, record).fields.estado,
  );
  return endsAlike ? joined : inTurn;
}

/** Queues a change, in the same step in which the records themselves change and before one of them goes. */
export function enqueue(records: VelmarRecords, made: OutboxChange, lost?: LostTry): void {
  const queue = records.outbox;
  const known = withKnownIds(withTask(made, records), records.tempIdMapRecord);
  const target = targetOf(known);
  if (target && waitingFor(queue, target).isDeleted) return;
  const name = target && nameOf(records, target);
  const change = name ? { ...known, name } : known;
  records.outbox = isDeletion(change) ? queueDeletion(queue, change) : queueChange(queue, change, lost);
}

/** Gives up a refused change, with all that hung on it: the person has read why. */
export function dismissRefusal(records: Pick<VelmarRecords, 'outbox'>, id: string): void {
  records.outbox = tidy(records.outbox.filter((entry) => entry.id !== id));
}
