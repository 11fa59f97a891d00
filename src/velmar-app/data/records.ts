// Keeps all that this device knows of the signed-in person. Each change is one step: others, of this page or of another
// tab, come before or after it, and what belongs together is written together or not at all.
import { type IDBPDatabase, openDB } from 'idb';
import { terminarAlSalir } from '../../runtime/transacciones';
import type { LifeProfileBundle } from '../engine/life-profile';
import type {
  CachedReminders,
  Dashboard,
  FocusSessionRecord,
  InboxItem,
  MoodEntry,
  TaskRecord,
  TermsStatus,
  UserProfile,
} from '../engine/planning-records';
import type { StoredProject } from '../engine/projects';
import type { OutboxEntry } from './outbox';

/** The kinds of records that begin on this device; `kinds.ts` describes them. */
export type Entity = 'tareas' | 'sesiones' | 'proyectos' | 'buzon';

/** The server's ids of records that were made on this device, under the ids that they had here before. */
export type TempIdMap = Record<Entity, Readonly<Record<string, number>>>;

/** Replace lists, never change them in place: a list that is still the same isn't written. */
export interface VelmarRecords {
  cachedUser: UserProfile | null;
  cachedTasks: readonly TaskRecord[];
  /** Months whose tasks have come from the server, as "2026-10"; tasks of others may be missing here. */
  cachedMonths: readonly string[];
  /** Ids of the tasks that the server counted last as overdue, also of months that never came. */
  cachedOverdue: readonly number[];
  cachedDashboard: Dashboard | null;
  cachedLifeProfile: LifeProfileBundle | null;
  cachedReminders: CachedReminders | null;
  cachedTermsStatus: TermsStatus | null;
  /** Newest first. */
  cachedSessions: readonly FocusSessionRecord[];
  /** Newest first. */
  cachedInbox: readonly InboxItem[];
  cachedProjects: readonly StoredProject[];
  /** Records that the server has sent whole. In others something may be missing. */
  wholeLists: readonly ('cachedInbox' | 'cachedProjects' | 'cachedLifeProfile')[];
  /** Newest first. */
  moodHistory: readonly MoodEntry[];
  /** Changes for the server, in the order in which it gets them. */
  outbox: readonly OutboxEntry[];
  lastSyncAt: string | null;
  tempIdMapRecord: TempIdMap;
}

type RecordName = keyof VelmarRecords;

export const emptyRecords = (): VelmarRecords => ({
  cachedUser: null,
  cachedTasks: [],
  cachedMonths: [],
  cachedOverdue: [],
  cachedDashboard: null,
  cachedLifeProfile: null,
  cachedReminders: null,
  cachedTermsStatus: null,
  cachedSessions: [],
  cachedInbox: [],
  cachedProjects: [],
  wholeLists: [],
  moodHistory: [],
  outbox: [],
  lastSyncAt: null,
  tempIdMapRecord: { tareas: {}, sesiones: {}, proyectos: {}, buzon: {} },
});

const STORE = 'records';
const MIRROR_PREFIX = 'tesmor_velmar_registro_';
/** The key under which everything is kept where the browser opens no database. */
export const SPARE_KEY = 'tesmor_velmar_registros';

/** Records that a page needs before the database is open. Other tabs hear of their changes. */
const MIRRORED = ['outbox', 'lastSyncAt', 'tempIdMapRecord'] as const satisfies RecordName[];
type MirroredName = (typeof MIRRORED)[number];

export const isMirrorKey = (key: string | null) => key?.startsWith(MIRROR_PREFIX) ?? false;

function readStored<Value>(key: string, otherwise: Value): Value {
  try {
    return JSON.parse(localStorage.getItem(key) ?? 'null') ?? otherwise;
  } catch {
    return otherwise;
  }
}

export const readRecordNow = <Name extends MirroredName>(name: Name): VelmarRecords[Name] =>
  readStored(MIRROR_PREFIX + name, emptyRecords()[name]);

/** Copies records to where the next page finds them at once; without room it waits for the database. */
function mirror(records: VelmarRecords): void {
  for (const name of MIRRORED) {
    try {
      localStorage.setItem(MIRROR_PREFIX + name, JSON.stringify(records[name]));
    } catch {
      localStorage.removeItem(MIRROR_PREFIX + name);
    }
  }
}

type ChangeListener = (records: Readonly<VelmarRecords>) => void;
const listeners = new Set<ChangeListener>();

/** Calls a listener after each change made on this page. */
export function onRecordsChanged(listener: ChangeListener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

let database: Promise<IDBPDatabase | null> | undefined;

async function open(): Promise<IDBPDatabase | null> {
  try {
    const opened = await openDB('tesmor_velmar', 1, {
      upgrade: (created) => {
        created.createObjectStore(STORE);
      },
      terminated: () => {
        database = undefined;
      },
    });
    terminarAlSalir(opened);
    await takeOverSpare(opened);
    return opened;
  } catch (error) {
    console.warn('[Velmar] El dispositivo no abre su base de datos:', error);
    return null;
  }
}

/** Opens the database; gives null where the browser has none for this page. */
function openRecordDatabase(): Promise<IDBPDatabase | null> {
  database ??= open();
  return database;
}

const readSpare = (): Partial<VelmarRecords> => readStored(SPARE_KEY, {});
const readAllSpare = (): VelmarRecords => ({ ...emptyRecords(), ...readSpare() });

/** Moves into the database what was kept while it didn't open. Changes that already waited in it go first. */
async function takeOverSpare(opened: IDBPDatabase): Promise<void> {
  const spare = readSpare();
  if (!Object.keys(spare).length) return;
  await changeIn(opened, (records) => {
    Object.assign(records, spare, { outbox: [...records.outbox, ...(spare.outbox ?? [])] });
  });
  localStorage.removeItem(SPARE_KEY);
}

interface Outcome<Result> {
  result: Result;
  records: VelmarRecords;
  changed: RecordName[];
}

function tryChange<Result>(before: VelmarRecords, change: (records: VelmarRecords) => Result): Outcome<Result> {
  const records = { ...before };
  const result = change(records);
  const changed = (Object.keys(records) as RecordName[]).filter((name) => records[name] !== before[name]);
  return { result, records, changed };
}

interface Stored {
  getAllKeys(): Promise<IDBValidKey[]>;
  getAll(): Promise<unknown[]>;
}

async function readAll(store: Stored): Promise<VelmarRecords> {
  const [names, values] = await Promise.all([store.getAllKeys(), store.getAll()]);
  return { ...emptyRecords(), ...Object.fromEntries(names.map((name, index) => [name, values[index]])) };
}

async function changeIn<Result>(
  opened: IDBPDatabase,
  change: (records: VelmarRecords) => Result,
): Promise<Outcome<Result>> {
  const transaction = opened.transaction(STORE, 'readwrite');
  const finished = transaction.done;
  finished.catch(() => undefined); // who waits for it is told
  const outcome = tryChange(await readAll(transaction.store), change);
  for (const name of outcome.changed) transaction.store.put(outcome.records[name], name).catch(() => undefined);
  // The mirror is written while nobody else can write: later it could replace another tab's newer one.
  if (outcome.changed.length) mirror(outcome.records);
  await finished;
  return outcome;
}

/** Stores records without a database. Where room is short, only what the server can't tell again stays. */
function writeSpare(spare: Partial<VelmarRecords>): void {
  try {
    localStorage.setItem(SPARE_KEY, JSON.stringify(spare));
  } catch {
    const { cachedUser, outbox, tempIdMapRecord } = spare;
    localStorage.setItem(SPARE_KEY, JSON.stringify({ cachedUser, outbox, tempIdMapRecord }));
  }
}

function changeSpare<Result>(change: (records: VelmarRecords) => Result): Outcome<Result> {
  const spare = readSpare();
  const outcome = tryChange({ ...emptyRecords(), ...spare }, change);
  const changed = outcome.changed.map((name) => [name, outcome.records[name]]);
  if (changed.length) {
    writeSpare({ ...spare, ...Object.fromEntries(changed) });
    mirror(outcome.records);
  }
  return outcome;
}

let reading: Promise<Readonly<VelmarRecords>> | undefined;

/** Runs `change`, which replaces values of the records. When it fails, or there is no room, nothing has changed. */
export async function changeRecords<Result>(change: (records: VelmarRecords) => Result): Promise<Result> {
  reading = undefined;
  const opened = await openRecordDatabase();
  const { result, records, changed } = opened ? await changeIn(opened, change) : changeSpare(change);
  if (changed.length) for (const listener of listeners) listener(records);
  return result;
}

async function readWhatIsThere(): Promise<Readonly<VelmarRecords>> {
  const opened = await openRecordDatabase();
  return opened ? readAll(opened.transaction(STORE).store) : readAllSpare();
}

/** Reads all records, which takes a phone a while. Who asks in the same moment shares one reading. */
export function readRecords(): Promise<Readonly<VelmarRecords>> {
  if (reading) return reading;
  reading = readWhatIsThere();
  queueMicrotask(() => {
    reading = undefined;
  });
  return reading;
}

/** Keeps what the server can tell again: a device without room goes on as if it had stored it. */
export async function keepCopy<Result>(change: (records: VelmarRecords) => Result): Promise<Result> {
  try {
    return await changeRecords(change);
  } catch (error) {
    console.warn('[Velmar] El dispositivo no guardó una copia:', error);
    return change({ ...(await readRecords()) });
  }
}

export async function readRecord<Name extends RecordName>(name: Name): Promise<VelmarRecords[Name]> {
  const opened = await openRecordDatabase();
  return opened ? ((await opened.get(STORE, name)) ?? emptyRecords()[name]) : readAllSpare()[name];
}

export const writeRecord = <Name extends RecordName>(name: Name, value: VelmarRecords[Name]): Promise<void> =>
  changeRecords((records) => {
    records[name] = value;
  });
