import { beforeEach, describe, expect, test, vi } from 'vitest';
import type { TaskRecord } from '../engine/planning-records';
import type { OutboxChange } from './outbox';
import type { ApiError } from './request-api';

/** Loads the modules anew, as a tab that has just been opened. */
async function openTab() {
  vi.resetModules();
  const [records, outbox, flush, sync, api, token] = await Promise.all([
    import('./records'),
    import('./outbox'),
    import('./flush'),
    import('./sync-state'),
    import('./request-api'),
    import('./token'),
  ]);
  const queue = (...changes: OutboxChange[]) =>
    records.changeRecords((all) => {
      for (const change of changes) outbox.enqueue(all, change);
    });
  return { ...records, ...flush, ...sync, ...api, ...token, queue };
}
type Tab = Awaited<ReturnType<typeof openTab>>;

let tab: Tab;
beforeEach(async () => {
  tab = await openTab();
  await tab.changeRecords((records) => void Object.assign(records, tab.emptyRecords()));
});

interface Sent {
  method: string;
  path: string;
  body: Record<string, unknown> | undefined;
}

/** Makes a server that gives out ids from 101 on; `answer` may say something else. */
function server(answer: (sent: Sent) => unknown = () => undefined) {
  const sent: string[] = [];
  let lastId = 100;
  const send = async (path: string, { method = 'GET', body }: RequestInit = {}) => {
    const request = { method, path, body: body ? JSON.parse(String(body)) : undefined };
    sent.push([method, path, body && JSON.stringify(request.body)].filter(Boolean).join(' '));
    const said = await answer(request);
    lastId++;
    const created = { idTarea: lastId, idSesion: lastId, idPendiente: lastId, proyecto: { idProyecto: lastId } };
    return { success: true, data: said ?? { ...created, estado: 'PENDIENTE' } };
  };
  return { sent, send: send as Tab['requestApi'] };
}

const refusal = (status: number, message = 'No') => {
  throw new tab.ApiError(message, { status, refused: status < 500 && status !== 401 } satisfies Partial<ApiError>);
};

const task = (idTarea: number, rest: Partial<TaskRecord> = {}) => ({ idTarea, titulo: 'Leer', ...rest }) as TaskRecord;
const create = (tempId: number, payload: object = {}): OutboxChange => ({
  type: 'CREATE_TAREA',
  tempId,
  payload,
  description: 'Crear tarea',
});
const update = (targetId: number, payload: object): OutboxChange => ({
  type: 'UPDATE_TAREA',
  targetId,
  payload,
  description: 'Actualizar tarea',
});

test('what began on the device reaches the server in a working order, and goes under its ids from then on', async () => {
  await tab.changeRecords((records) => {
    records.cachedTasks = [task(-1, { idProyecto: -9, estado: 'COMPLETADA', minutosRealesAcumulados: 12 })];
    records.cachedSessions = [{ idSesion: -2, idTarea: -1, segundosTotalesInvertidos: 700 } as never];
    records.cachedInbox = [{ idPendiente: 3, idTareaConvertida: -1 } as never];
  });
  await tab.queue(
    create(-1, { titulo: 'Leer', idProyecto: -9 }),
    { type: 'START_SESION', targetId: -1, tempId: -2, payload: { idTarea: -1 }, description: 'Iniciar' },
    { type: 'FINISH_SESION', targetId: -2, payload: { segundosTotalesInvertidos: 700 }, description: 'Registrar' },
    { type: 'CREATE_PROYECTO', tempId: -9, payload: { nombre: 'Pan' }, description: 'Crear proyecto' },
  );
  const remapped = vi.fn();
  tab.onIdRemapped(remapped);
  const { sent, send } = server();

  expect(await tab.flushOutbox(send)).toEqual({ synced: 4, remaining: 0 });
  expect(sent).toEqual([
    'POST /proyectos {"nombre":"Pan"}',
    'POST /tareas {"titulo":"Leer","idProyecto":101}',
    'POST /sesiones {"idTarea":102}',
    'PUT /sesiones/103 {"segundosTotalesInvertidos":700}',
    'PUT /tareas/102 {"estado":"COMPLETADA"}',
  ]);
  expect(await tab.readRecords()).toMatchObject({
    cachedTasks: [{ idTarea: 102, idProyecto: 101, estado: 'COMPLETADA', minutosRealesAcumulados: 12 }],
    cachedSessions: [{ idSesion: 103, idTarea: 102, segundosTotalesInvertidos: 700 }],
    cachedInbox: [{ idTareaConvertida: 102 }],
    outbox: [],
  });
  expect(remapped.mock.calls.map(([{ entity, tempId, realId }]) => [entity, tempId, realId])).toEqual([
    ['PROYECTO', -9, 101],
    ['TAREA', -1, 102],
    ['SESION', -2, 103],
  ]);
  expect(tab.resolveTaskId(-1)).toBe(102);
  expect(tab.getSyncState().syncFeedback).toBe('¡4 cambio(s) sincronizado(s) con TesmorLeads!');
});

test('what was done without a network keeps the day on which it was done', async () => {
  const [inbox, projects] = await Promise.all([import('./local-inbox'), import('./local-projects')]);
  const friday = new Date(2026, 9, 9, 21, 40);
  vi.useFakeTimers({ now: friday, toFake: ['Date'] });
  await tab.changeRecords((records) => {
    records.cachedInbox = [{ idPendiente: 3, estado: 'ACTIVO', pensamiento: 'Pagar' } as never];
    records.cachedProjects = [{ idProyecto: 5 } as never];
  });
  await projects.addProjectLogEntryLocal(5, { titulo: 'Primera venta' });
  await inbox.updateInboxItemLocal(3, { estado: 'RESUELTO' });
  const { idPendiente } = await inbox.createInboxItemLocal({ pensamiento: 'Llamar' });
  await inbox.updateInboxItemLocal(idPendiente, { estado: 'RESUELTO' });

  vi.setSystemTime(new Date(2026, 9, 12, 8, 0));
  const { sent, send } = server(({ path }) =>
    path === '/buzon' ? { idPendiente: 104, estado: 'ACTIVO', fechaResolucion: null } : undefined,
  );
  await tab.flushOutbox(send);
  vi.useRealTimers();
  const then = friday.toISOString();
  expect(sent).toEqual([
    'POST /proyectos/5/bitacora {"titulo":"Primera venta","fecha":"2026-10-09","hora":"21:40"}',
    `PUT /buzon/3 {"estado":"RESUELTO","fechaResolucion":"${then}"}`,
    `POST /buzon {"pensamiento":"Llamar","estado":"RESUELTO","fechaResolucion":"${then}"}`,
    `PUT /buzon/104 {"estado":"RESUELTO","fechaResolucion":"${then}"}`,
  ]);
});

test('a task that another device has made of the same thought is listed once', async () => {
  await tab.changeRecords((records) => {
    records.cachedTasks = [task(-1), task(7)];
  });
  await tab.queue(create(-1, { titulo: 'Leer', idPendienteOrigen: 3 }));
  await tab.flushOutbox(server(() => task(7)).send);
  expect(await tab.readRecord('cachedTasks')).toMatchObject([{ idTarea: 7 }]);
});

test('what changes while its creation is on the way follows it, and stays on the device', async () => {
  await tab.changeRecords((records) => {
    records.cachedTasks = [task(-1)];
  });
  await tab.queue(create(-1, { titulo: 'Leer' }));
  const { sent, send } = server(async ({ method }) => {
    if (method !== 'POST') return;
    await tab.changeRecords((records) => {
      records.cachedTasks = [task(-1, { titulo: 'Releer' })];
    });
    await tab.queue(update(-1, { titulo: 'Releer' }));
    return { idTarea: 7, titulo: 'Leer' };
  });
  await tab.flushOutbox(send);
  expect(sent).toEqual(['POST /tareas {"titulo":"Leer"}', 'PUT /tareas/7 {"titulo":"Releer"}']);
  expect(await tab.readRecord('cachedTasks')).toMatchObject([{ idTarea: 7, titulo: 'Releer' }]);
});

test.each<[string, (tab: Tab) => Promise<unknown> | undefined, string[]]>([
  ['stands once', () => undefined, []],
  [
    'has the name it got since',
    (tab) => tab.queue(update(-1, { titulo: 'Releer' })),
    ['PUT /tareas/7 {"titulo":"Releer"}'],
  ],
  [
    'is gone if it was deleted since',
    (tab) => tab.queue({ type: 'DELETE_TAREA', targetId: -1, description: 'Eliminar' }),
    ['DELETE /tareas/7'],
  ],
])('a task that arrived although its answer was lost %s', async (_, meanwhile, then) => {
  await tab.changeRecords((records) => {
    records.tempIdMapRecord = { ...records.tempIdMapRecord, tareas: { '-5': 6 } };
  });
  await tab.queue(create(-1, { titulo: 'Leer ' }));
  await tab.flushOutbox(() => Promise.reject(new TypeError('Failed to fetch')));
  await meanwhile(tab);
  const fechaCreacion = new Date().toISOString();
  const listed = [6, 7].map((idTarea) => task(idTarea, { fechaCreacion }));
  const { sent, send } = server(({ method }) => (method === 'GET' ? listed : undefined));
  await tab.flushOutbox(send);
  expect(sent).toEqual(['GET /tareas', ...then]);
  expect(await tab.readRecord('outbox')).toEqual([]);
});

test('a clock whose start arrived although its answer was lost goes on with that session', async () => {
  await tab.queue(
    { type: 'START_SESION', targetId: 7, tempId: -2, payload: { idTarea: 7 }, description: 'Iniciar' },
    { type: 'FINISH_SESION', targetId: -2, payload: { segundosTotalesInvertidos: 700 }, description: 'Registrar' },
  );
  await tab.flushOutbox(() => Promise.reject(new TypeError('Failed to fetch')));
  const fechaInicio = new Date().toISOString();
  const sesionesRecientes = [8, 7].map((idTarea) => ({ idSesion: idTarea * 10, idTarea, fechaInicio }));
  const { sent, send } = server(({ method }) => (method === 'GET' ? { sesionesRecientes } : undefined));
  await tab.flushOutbox(send);
  expect(sent).toEqual(['GET /dashboard', 'PUT /sesiones/70 {"segundosTotalesInvertidos":700}']);
});

test('two tabs that sync at once send each change once', async () => {
  const other = await openTab();
  await tab.queue(create(-1), create(-2), create(-3));
  // As in browsers: the environment of these tests has no locks of its own.
  let last = Promise.resolve<unknown>(undefined);
  const request = (_: string, work: () => Promise<unknown>) => {
    last = last.then(work, work);
    return last;
  };
  vi.stubGlobal('navigator', { onLine: true, locks: { request } });
  const { sent, send } = server();
  await Promise.all([tab.flushOutbox(send), other.flushOutbox(send), tab.flushOutbox(send)]);
  expect(sent).toHaveLength(3);
});

describe('nothing is lost', () => {
  test.each<[string, () => unknown, string | null]>([
    ['a server in trouble', () => refusal(503), 'El servidor está ocupado temporalmente.'],
    ['an expired session', () => refusal(401), null],
    ['a Wi-Fi without internet', () => Promise.reject(new TypeError('Failed to fetch')), 'El servidor está ocupado'],
    [
      "a Wi-Fi's own page",
      () => Promise.reject(new tab.ApiError('Respuesta inesperada', { status: 200, unreached: true })),
      'El servidor está ocupado',
    ],
  ])('with %s, however often it is tried', async (_, answer, feedback) => {
    await tab.queue(create(-1), create(-2), create(-3));
    const { sent, send } = server(({ body }) => (body?.titulo ? undefined : answer()));
    for (let run = 0; run < 5; run++) expect(await tab.flushOutbox(send)).toEqual({ synced: 0, remaining: 3 });
    expect(sent).toHaveLength(5);
    if (feedback) expect(tab.getSyncState().syncFeedback).toContain(feedback);
    else expect(tab.getSyncState().syncFeedback).toBeNull();
  });

  test('when the page ends while something is on its way', async () => {
    await tab.queue(create(-1));
    void tab.flushOutbox(() => new Promise(() => undefined));
    await vi.waitFor(async () => expect(await tab.readRecord('outbox')).toMatchObject([{ sending: true }]));
    const next = await openTab();
    const { sent, send } = server();
    await next.flushOutbox(send);
    expect(sent).toEqual(['GET /tareas', 'POST /tareas {}']);
  });
});

describe('what the server refuses', () => {
  test('lets the others pass, is tried three times, and then waits for the person with the reason', async () => {
    await tab.queue(create(-1, { titulo: 'Mala' }), update(-1, { prioridad: 'ALTA' }), create(-2, { titulo: 'Buena' }));
    const { sent, send } = server(({ body }) => body?.titulo === 'Mala' && refusal(422, 'Ese día no existe'));
    for (let run = 0; run < 5; run++) await tab.flushOutbox(send);
    expect(sent.filter((request) => request.includes('Mala'))).toHaveLength(3);
    expect(sent.filter((request) => request.includes('Buena'))).toHaveLength(1);
    expect(tab.getSyncState()).toMatchObject({ pendingCount: 0, refusedItems: [{ refusal: 'Ese día no existe' }] });
  });

  test('of a clock goes without a word', async () => {
    await tab.queue({ type: 'FINISH_SESION', targetId: 5, payload: {}, description: 'Registrar' });
    for (let run = 0; run < 3; run++) await tab.flushOutbox(server(() => refusal(404)).send);
    expect(await tab.readRecord('outbox')).toEqual([]);
  });

  test('of a deletion, because there is nothing left to delete, is done', async () => {
    await tab.queue({ type: 'DELETE_TAREA', targetId: 5, description: 'Eliminar' });
    expect(await tab.flushOutbox(server(() => refusal(404)).send)).toEqual({ synced: 1, remaining: 0 });
  });
});

test('every tab hears once of a new id and of a sync, also in the middle of a change of its own', async () => {
  const other = await openTab();
  await tab.queue(create(-1));
  const heard: string[] = [];
  other.onIdRemapped(({ tempId, realId }) => heard.push(`${tempId} is ${realId}`));
  other.onDataSynced(() => heard.push('synced'));
  await tab.flushOutbox(server().send);
  await other.queue(update(9, {}));
  for (const name of ['outbox', 'lastSyncAt', 'tempIdMapRecord'])
    dispatchEvent(new StorageEvent('storage', { key: `tesmor_velmar_registro_${name}`, newValue: '…' }));
  await other.readRecords();
  expect(heard).toEqual(['-1 is 101', 'synced']);
});

test('a device that is full after the last answer goes on syncing', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  await tab.queue(create(-1));
  const put = IDBObjectStore.prototype.put;
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(function (this: IDBObjectStore, value, key) {
    if (key === 'lastSyncAt') throw new DOMException('Full', 'QuotaExceededError');
    return put.call(this, value, key);
  });
  await tab.flushOutbox(server().send);
  expect(tab.getSyncState()).toMatchObject({ isSyncing: false, pendingCount: 0 });
});

test("what waits for one person doesn't leave with the next one's session", async () => {
  const network = vi.fn(async () => Response.json({ success: true, data: { idTarea: 7 } }));
  vi.stubGlobal('fetch', network);
  tab.storeToken('pase de Ana');
  await tab.queue(create(-1, { titulo: 'Carta' }));
  const { synced } = await tab.flushOutbox((path, options) => {
    tab.storeToken('pase de Beto'); // in another tab
    return tab.requestApi(path, options);
  });
  expect(synced).toBe(0);
  expect(network).not.toHaveBeenCalled();
  expect(tab.getSyncState().syncFeedback).toBeNull();
});

test('an answer that comes after somebody has signed out leaves no trace', async () => {
  await tab.queue(create(-1));
  const { send } = server(() => tab.changeRecords((records) => void Object.assign(records, tab.emptyRecords())));
  await tab.flushOutbox(send);
  expect(tab.resolveTaskId(-1)).toBe(-1);
});
