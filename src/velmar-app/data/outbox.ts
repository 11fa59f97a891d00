// What the server still has to learn, in the order in which it does. A new change joins one that waits for the same
// record, so that the server gets the fewest requests that lead to the same.
import type { TempIdMap, VelmarRecords } from './records';

type Entity = keyof TempIdMap;

interface Operation {
  method: 'POST' | 'PUT' | 'DELETE';
  /** `:id` stands for the record that `targetId` names. */
  path: string;
  creates?: Entity;
  /** What `targetId` names: without that record there is nothing left to do. */
  target?: Entity;
  /** Fields of the payload that name other records. They go when those do. */
  links?: Record<string, Entity>;
  /** Two of the same record are one. */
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

export interface OutboxChange {
  type: OutboxOperationType;
  /** The record that it is about; for the start of a session its task. */
  targetId?: number;
  /** The id on this device of the record that it creates. */
  tempId?: number;
  payload?: object;
  /** As the person reads it in the list of what waits. */
  description: string;
  /** Follows from another change, and isn't counted. */
  correction?: true;
}

export interface OutboxEntry extends OutboxChange {
  id: string;
  /** Or asked of the server for the first time. */
  createdAt: string;
  /** How often the server has refused it. */
  retries: number;
  /** The server's reason, once it is sent no more: it waits for the person to read it. */
  refusal?: string;
  /** On its way, or it was and nobody knows whether it arrived: later changes queue behind it. */
  sending?: true;
}

/** Of a creation that the server was asked for already, and whose answer never came. */
export type LostTry = Pick<OutboxEntry, 'createdAt' | 'sending'>;

export const isSessionReport = ({ type }: OutboxEntry) => type === 'START_SESION' || type === 'FINISH_SESION';

interface Reference {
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

const isSame = (one: Reference | undefined, other: Reference) => one?.entity === other.entity && one.id === other.id;

const creationOf = (queue: readonly OutboxEntry[], { entity, id }: Reference) =>
  queue.find((entry) => entry.tempId === id && operationOf(entry).creates === entity);

/** The creations without whose answers it can't be sent. */
function awaitedBy(queue: readonly OutboxEntry[], entry: OutboxEntry): OutboxEntry[] {
  const references = [targetOf(entry), ...linksOf(entry).map(([, link]) => link)];
  return references.flatMap((reference) => (reference && reference.id < 0 && creationOf(queue, reference)) || []);
}

/** Refused, or about something whose creation was. */
const isStuck = (queue: readonly OutboxEntry[], entry: OutboxEntry): boolean =>
  entry.refusal !== undefined || awaitedBy(queue, entry).some((creation) => isStuck(queue, creation));

export const waitingToBeSent = (queue: readonly OutboxEntry[]) => queue.filter((entry) => !isStuck(queue, entry));

export const canBeSent = (queue: readonly OutboxEntry[], entry: OutboxEntry) =>
  entry.refusal === undefined && awaitedBy(queue, entry).length === 0;

function withoutFields(entry: OutboxEntry, fields: string[]): OutboxEntry {
  if (!fields.length) return entry;
  const kept = Object.entries(entry.payload ?? {}).filter(([field]) => !fields.includes(field));
  return { ...entry, payload: Object.fromEntries(kept) };
}

/** Forgets what is about records of this device that nobody will create any more. */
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

/** Names a record by the server's id wherever a change names it by the one of this device. */
export function remapChange<Change extends OutboxChange>(change: Change, from: Reference, realId: number): Change {
  const remapped = { ...change };
  if (isSame(targetOf(change), from)) {
    remapped.targetId = realId;
    remapped.description = change.description.replace(`#${from.id}`, `#${realId}`);
  }
  for (const [field, link] of linksOf(change))
    if (isSame(link, from)) remapped.payload = { ...remapped.payload, [field]: realId };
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
  id: `velmar-offline-${Date.now()}-${Math.random().toString(36).slice(2, 7)}`,
  createdAt: new Date().toISOString(),
  retries: 0,
  ...lost,
});

/** What is corrected gets a new chance. */
function merge(entry: OutboxEntry, change: OutboxChange): OutboxEntry {
  const { refusal, ...open } = entry;
  return {
    ...open,
    payload: { ...entry.payload, ...change.payload },
    description: entry.type === change.type ? change.description : entry.description,
    retries: refusal === undefined ? entry.retries : 0,
  };
}

/** The last change of the same record, if it can take in one more. */
function hostFor(queue: readonly OutboxEntry[], change: OutboxChange): OutboxEntry | undefined {
  if (!operationOf(change).merges) return undefined;
  const target = targetOf(change);
  const last = queue.findLast(
    (entry) =>
      (entry.type === change.type && entry.targetId === change.targetId) ||
      (target && entry.tempId === target.id && operationOf(entry).creates === target.entity) ||
      (target && entry.type === 'BITACORA_PROYECTO' && isSame(targetOf(entry), target)),
  );
  const isSession = last?.type === 'START_SESION';
  // What is written into a logbook also moves its project to a stage.
  const isLogEntry = last?.type === 'BITACORA_PROYECTO';
  // A thought must not wait for the task that it became.
  const waits = last?.type === 'CREATE_BUZON' && linksOf(change).some(([, link]) => link.id < 0);
  return last?.sending || isSession || isLogEntry || waits ? undefined : last;
}

const isDeletion = (change: OutboxChange) => operationOf(change).method === 'DELETE';

/** Nothing that waits speaks of the record any more. Only what the server has, or is getting, must be deleted there. */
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

/** To be called in the same step in which the records themselves change. */
export function enqueue(
  records: Pick<VelmarRecords, 'outbox' | 'tempIdMapRecord'>,
  made: OutboxChange,
  lost?: LostTry,
): void {
  const queue = records.outbox;
  const change = withKnownIds(made, records.tempIdMapRecord);
  const host = hostFor(queue, change);
  if (isDeletion(change)) records.outbox = queueDeletion(queue, change);
  else if (host) records.outbox = queue.map((entry) => (entry === host ? merge(host, change) : entry));
  else records.outbox = [...queue, newEntry(change, lost)];
}

/** The person has read why the server refused it: it is given up, with all that hung on it. */
export function dismissRefusal(records: Pick<VelmarRecords, 'outbox'>, id: string): void {
  records.outbox = tidy(records.outbox.filter((entry) => entry.id !== id));
}

/** What waits to be changed in a record, laid over one another: the server's copy doesn't know it yet. */
export const pendingUpdatesOf = (queue: readonly OutboxEntry[], entity: Entity, id: number): object =>
  Object.assign(
    {},
    ...queue
      .filter((entry) => entry.type.startsWith('UPDATE_') && isSame(targetOf(entry), { entity, id }))
      .map(({ payload }) => payload),
  );

export const isCreationPending = (queue: readonly OutboxEntry[], entity: Entity, id: number) =>
  creationOf(queue, { entity, id }) !== undefined;

export const isDeletionPending = (queue: readonly OutboxEntry[], entity: Entity, id: number) =>
  queue.some((entry) => isDeletion(entry) && isSame(targetOf(entry), { entity, id }));
