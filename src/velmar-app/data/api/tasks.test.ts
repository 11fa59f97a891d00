import { beforeEach, expect, test, vi } from 'vitest';
import type { InboxItem, TaskRecord } from '../../engine/planning-records';
import { flushOutboxNow } from '../flush';
import { changeRecords, emptyRecords, readRecords } from '../records';
import { storeToken } from '../token';
import { convertirPendienteBuzon } from './inbox';
import { actualizarSesion, actualizarTarea, crearTarea, eliminarTarea, iniciarSesion, listarTareas } from './tasks';

const task = (idTarea: number, rest: Partial<TaskRecord> = {}) =>
  ({ idTarea, titulo: 'Leer', fechaProgramada: '2026-10-13', tipoTarea: 'FLEX', ...rest }) as TaskRecord;

/** Makes a network on which every request fails, while the browser says that it is online. */
const noInternet = () => vi.fn(async () => Promise.reject(new TypeError('Failed to fetch')));
const serverThatSays = (data: unknown, status = 200) =>
  vi.fn(async () => Response.json({ success: status < 400, message: 'No existe', data }, { status }));

function connect(server: typeof fetch | null) {
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(server !== null);
  vi.stubGlobal('fetch', server ?? noInternet());
}

const waiting = async () =>
  (await readRecords()).outbox.map(({ type, payload }) => [type, (payload as TaskRecord | undefined)?.titulo]);

beforeEach(() => changeRecords((records) => void Object.assign(records, emptyRecords())));

test('without a network, what is created, corrected and deleted waits as little as possible', async () => {
  connect(null);
  const kept = await crearTarea({ titulo: 'Leer' });
  await actualizarTarea(kept.idTarea, { titulo: 'Leer más' });
  const dropped = await crearTarea({ titulo: 'Correr' });
  await eliminarTarea(dropped.idTarea);
  expect(await waiting()).toEqual([['CREATE_TAREA', 'Leer más']]);
  expect((await listarTareas()).tasks.map(({ titulo }) => titulo)).toEqual(['Leer más']);
});

test.each([
  ['creates', () => crearTarea({ titulo: 'Carta para Sofía' })],
  ['changes', () => actualizarTarea(7, { titulo: 'Carta para Sofía' })],
])('what one person %s is not kept for the next one, also when the network goes before the answer', async (_, ask) => {
  storeToken('pase de Ana');
  let lose = (_: Error) => {};
  const server = vi.fn(
    () =>
      new Promise<Response>((_, reject) => {
        lose = reject;
      }),
  );
  connect(server);
  const asked = ask();
  await vi.waitFor(() => expect(server).toHaveBeenCalled());
  storeToken('pase de Beto'); // in another tab
  connect(null);
  lose(new TypeError('Failed to fetch'));
  await expect(asked).rejects.toThrow('La sesión cambió.');
  expect(await waiting()).toEqual([]);
});

test('a newer change never overtakes one that still waits', async () => {
  await changeRecords((records) => void Object.assign(records, { cachedTasks: [task(7)] }));
  connect(null);
  await actualizarTarea(7, { titulo: 'Primero' });
  const server = serverThatSays(task(7));
  connect(server);
  await actualizarTarea(7, { titulo: 'Después' });
  expect(server).not.toHaveBeenCalled();
  expect(await waiting()).toEqual([['UPDATE_TAREA', 'Después']]);
});

test('a thought whose task was made and deleted without a network stays open, here and on the server', async () => {
  const thought = { idPendiente: 4, pensamiento: 'Llamar al banco', estado: 'ACTIVO' } as InboxItem;
  await changeRecords((records) => void Object.assign(records, { cachedInbox: [thought] }));
  connect(null);
  const { tareaCreada } = await convertirPendienteBuzon(4, { tipoTarea: 'FLEX', fechaProgramada: '2026-10-13' });
  await eliminarTarea(tareaCreada.idTarea);
  const { cachedInbox, outbox } = await readRecords();
  const open = { estado: 'ACTIVO', idTareaConvertida: null };
  expect(cachedInbox).toMatchObject([open]);
  expect(outbox).toMatchObject([{ type: 'UPDATE_BUZON', payload: open }]);
});

test('a refused change is told, and a task that the server lacks is deleted', async () => {
  await changeRecords((records) => void Object.assign(records, { cachedTasks: [task(7)] }));
  connect(serverThatSays(null, 404));
  await expect(actualizarTarea(7, { titulo: 'Otro' })).rejects.toThrow('No existe');
  await eliminarTarea(7);
  expect((await readRecords()).cachedTasks).toEqual([]);
  expect(await waiting()).toEqual([]);
});

test.each([0, 3, -3])(
  'who presses again because no answer came does not get the task twice, with a clock %i minutes ahead',
  async (minutes) => {
    const titulo = 'Leer el capítulo 4';
    const now = new Date(Date.now() - minutes * 60_000);
    connect(noInternet());
    await expect(crearTarea({ titulo })).rejects.toThrow('No se pudo conectar');
    const arrived = task(7, { titulo, fechaCreacion: now.toISOString() });
    const server = vi.fn(async () =>
      Response.json({ success: true, data: [arrived] }, { headers: { Date: now.toUTCString() } }),
    );
    connect(server);
    expect(await crearTarea({ titulo })).toMatchObject({ idTarea: 7 });
    expect(server).toHaveBeenCalledOnce();
  },
);

test('who presses again while the first press is still on its way makes one task', async () => {
  const server = serverThatSays(task(7));
  connect(server);
  expect(await Promise.all([crearTarea({ titulo: 'Leer' }), crearTarea({ titulo: 'Leer' })])).toHaveLength(2);
  expect(server).toHaveBeenCalledOnce();
});

test('nobody waits longer than 15 seconds for an answer', async () => {
  const limit = new AbortController();
  const timeout = vi.spyOn(AbortSignal, 'timeout').mockReturnValue(limit.signal);
  const server = vi.fn(
    (_address: unknown, init?: RequestInit) =>
      new Promise<Response>((_, reject) => init?.signal?.addEventListener('abort', () => reject(new Error('Aborted')))),
  );
  connect(server);
  const creating = crearTarea({ titulo: 'Leer' });
  await vi.waitFor(() => expect(server).toHaveBeenCalled());
  expect(timeout).toHaveBeenCalledWith(15_000);
  limit.abort();
  await expect(creating).rejects.toThrow('No se pudo conectar');
});

test('a task whose answer is lost with the network is not made twice', async () => {
  const titulo = 'Leer el capítulo 5';
  connect(
    vi.fn(async () => {
      connect(null);
      throw new TypeError('Failed to fetch');
    }),
  );
  const kept = await crearTarea({ titulo });
  await actualizarTarea(kept.idTarea, { titulo: 'Leer el capítulo 6' });
  const asked: string[] = [];
  connect(
    vi.fn(async (address, { method = 'GET' } = {}) => {
      asked.push(`${method} ${String(address).replace('/api/velmar', '')}`);
      const arrived = task(7, { titulo, fechaCreacion: new Date().toISOString() });
      return Response.json({ success: true, data: method === 'PUT' ? arrived : [arrived] });
    }),
  );
  await flushOutboxNow();
  expect(asked).toEqual(['GET /tareas', 'PUT /tareas/7']);
  expect((await readRecords()).cachedTasks).toMatchObject([{ idTarea: 7, titulo: 'Leer el capítulo 6' }]);
});

test('a task in the words of one that the device knows is another one, although its first answer was lost', async () => {
  const titulo = 'Leer el capítulo 4';
  const known = task(7, { titulo, fechaCreacion: new Date().toISOString() });
  connect(serverThatSays(known));
  await crearTarea({ titulo });
  connect(noInternet());
  await expect(crearTarea({ titulo })).rejects.toThrow('No se pudo conectar');
  connect(async (_, init) => Response.json({ success: true, data: init?.method === 'POST' ? task(8) : [known] }));
  expect(await crearTarea({ titulo })).toMatchObject({ idTarea: 8 });
});

const NINE = Date.parse('2026-10-13T15:00:00Z');
const madeAfter = (seconds: number) => ({ fechaCreacion: new Date(NINE + seconds * 1000).toISOString() });

test.each<[string, Partial<TaskRecord>, boolean]>([
  ['that the same press has made', madeAfter(-3), true],
  ['that somebody has worked on', { ...madeAfter(-3), minutosRealesAcumulados: 5 }, false],
  ['with other words', { ...madeAfter(-3), descripcion: 'Con lápiz' }, false],
  ['made long before', madeAfter(-600), false],
  ['made afterwards on another device', { ...madeAfter(3), idTarea: 10 }, false],
])('beside a new task, an equal one %s is deleted: %o %s', async (_, difference, isFolded) => {
  const created = task(9, { titulo: 'Leer', estado: 'PENDIENTE', ...madeAfter(0) });
  connect(serverThatSays(created));
  await crearTarea({ titulo: 'Leer' });
  connect(serverThatSays([created, { ...created, idTarea: 8, ...difference }]));
  expect((await listarTareas()).tasks).toHaveLength(isFolded ? 1 : 2);
  expect(await waiting()).toEqual(isFolded ? [['DELETE_TAREA', undefined]] : []);
});

test('on a full device a task is planned, listed and deleted as long as there is a network', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('Full', 'QuotaExceededError');
  });
  connect(serverThatSays(task(7)));
  expect(await crearTarea({ titulo: 'Leer' })).toMatchObject({ idTarea: 7 });
  connect(serverThatSays([task(7)]));
  expect((await listarTareas()).tasks).toMatchObject([{ idTarea: 7 }]);
  connect(serverThatSays(null));
  await eliminarTarea(7);
});

const report = {
  segundosTotalesInvertidos: 600,
  numeroExtensiones: 0,
  resultadoAlarma: 'COMPLETADA_A_TIEMPO',
  completarTarea: true,
} as const;
const nothingWaits = () => vi.waitFor(async () => expect(await waiting()).toEqual([]));

async function beginSession(): Promise<number> {
  await changeRecords((records) => void Object.assign(records, { cachedTasks: [task(7, { estado: 'PENDIENTE' })] }));
  connect(serverThatSays({ idSesion: 3, idTarea: 7, segundosTotalesInvertidos: 0 }));
  const { idSesion } = await iniciarSesion({ idTarea: 7 });
  await nothingWaits();
  return idSesion;
}

test('work begun with a network counts although it ends on a Wi-Fi without internet', async () => {
  const idSesion = await beginSession();
  connect(noInternet());
  await actualizarSesion(idSesion, report);
  expect((await readRecords()).cachedTasks).toMatchObject([{ estado: 'COMPLETADA', minutosRealesAcumulados: 10 }]);
  expect(await waiting()).toEqual([['FINISH_SESION', undefined]]);
});

test('what a clock reports is kept while it is on its way, and told when the server refuses it', async () => {
  const idSesion = await beginSession();
  let answer = (_: Response) => {};
  const server = vi.fn(
    () =>
      new Promise<Response>((resolve) => {
        answer = resolve;
      }),
  );
  connect(server);
  const reporting = actualizarSesion(idSesion, report);
  await vi.waitFor(() => expect(server).toHaveBeenCalledWith(expect.stringMatching(/sesiones\/3$/), expect.anything()));
  expect(await waiting()).toEqual([['FINISH_SESION', undefined]]);
  answer(Response.json({ success: true, data: { idSesion: 3 } }));
  await reporting;
  await nothingWaits();

  connect(serverThatSays(null, 422));
  await expect(actualizarSesion(idSesion, report)).rejects.toThrow();
});

test('a month that never came is told from an empty one', async () => {
  connect(serverThatSays([]));
  await listarTareas({ anio: 2026, mes: 10 });
  connect(noInternet());
  expect((await listarTareas({ anio: 2026, mes: 10 })).missing).toBeNull();
  expect((await listarTareas({ fechaInicio: '2026-10-26', fechaFin: '2026-11-01' })).missing).toContain('Sin conexión');
});

/** Makes a server that knows task 7, and does what it is asked. */
function serverWithTask(estado: TaskRecord['estado']) {
  let known: TaskRecord[] = [task(7, { estado })];
  return async (address: string | URL | Request, { method = 'GET', body }: RequestInit = {}) => {
    const isReport = String(address).includes('/sesiones/');
    const said = JSON.parse(String(body ?? '{}'));
    const changes = isReport ? said.completarTarea && { estado: 'COMPLETADA' } : said;
    if (method === 'PUT' && !known.length) return Response.json({ success: false }, { status: 404 });
    if (method === 'PUT') known = known.map((one) => ({ ...one, ...changes }));
    if (method === 'DELETE') known = [];
    const started = { idSesion: 30, idTarea: 7 };
    return Response.json({ success: true, data: { GET: known, POST: started, PUT: known[0] }[method] });
  };
}

const rename = () => actualizarTarea(7, { titulo: 'Releer' });
const tick = () => actualizarTarea(7, { estado: 'COMPLETADA' });
const reopen = () => actualizarTarea(7, { estado: 'PENDIENTE' });
const finishWithClock = async () => actualizarSesion((await iniciarSesion({ idTarea: 7 })).idSesion, report);

test.each<[string, TaskRecord['estado'], (() => Promise<unknown>)[], string[]]>([
  ['finished with the clock and reopened', 'PENDIENTE', [rename, finishWithClock, reopen], ['PENDIENTE']],
  ['reopened and finished with the clock', 'COMPLETADA', [reopen, finishWithClock, rename], ['COMPLETADA']],
  ['ticked off, reopened, finished with the clock', 'PENDIENTE', [tick, reopen, finishWithClock], ['COMPLETADA']],
  ['deleted and renamed in another tab', 'PENDIENTE', [() => eliminarTarea(7), rename], []],
])('a task %s without a network is so on the device and on the server', async (_, before, acts, states) => {
  const server = serverWithTask(before);
  connect(server);
  await listarTareas();
  connect(null);
  for (const act of acts) await act();
  const statesOf = async () => (await listarTareas()).tasks.map(({ estado }) => estado);
  expect(await statesOf()).toEqual(states);
  connect(server);
  expect(await statesOf()).toEqual(states);
  await flushOutboxNow();
  expect(await waiting()).toEqual([]);
  expect(await statesOf()).toEqual(states);
});
