import { beforeEach, expect, test, vi } from 'vitest';
import type { TaskRecord } from '../../engine/planning-records';
import { listProjects, newLogEntry, newProject, withLogEntry } from '../../engine/projects';
import { flushOutboxNow } from '../flush';
import { changeRecords, emptyRecords, readRecords } from '../records';
import { eliminarProyectoEmpresa, listarProyectosEmpresa, registrarBitacoraProyecto } from './projects';
import { actualizarTarea } from './tasks';

const bakery = newProject({ nombre: 'Panadería' }, { idProyecto: 3, idUsuario: 1 });
const baking = { idTarea: 7, titulo: 'Hornear', idProyecto: 3, idProyectoReconocido: 3, minutosEstimados: 30 };
const fromServer = { proyectos: [bakery], resumenGlobal: { totalProyectos: 1, minutosTotalesEmprendimiento: 500 } };

const answerWith = (data: unknown) => vi.stubGlobal('fetch', async () => Response.json({ success: true, data }));
const goOffline = () => vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);

beforeEach(() =>
  changeRecords((records) =>
    Object.assign(records, emptyRecords(), { cachedTasks: [baking as unknown as TaskRecord] }),
  ),
);

test('figures come from the server, but from the device while a task waits to be sent; none from a device that knows no projects', async () => {
  goOffline();
  expect((await listarProyectosEmpresa()).missing).toMatch(/^Sin conexión/);
  vi.restoreAllMocks();
  answerWith(fromServer);
  expect((await listarProyectosEmpresa()).resumenGlobal.minutosTotalesEmprendimiento).toBe(500);
  goOffline();
  await actualizarTarea(7, { estado: 'COMPLETADA' });
  vi.restoreAllMocks();
  const { resumenGlobal, missing } = await listarProyectosEmpresa();
  expect(resumenGlobal).toMatchObject({ minutosTotalesEmprendimiento: 30, tareasCompletadasReconocidas: 1 });
  expect(missing).toBeNull();
});

test('a project keeps its hours without a network, also those of months that this device never showed', async () => {
  const made = (idTarea: number, fechaProgramada: string, minutosRealesAcumulados: number) =>
    ({ ...baking, idTarea, fechaProgramada, minutosRealesAcumulados, estado: 'COMPLETADA' }) as unknown as TaskRecord;
  const [august, september, october] = [
    made(7, '2026-08-03', 50),
    made(8, '2026-09-03', 40),
    made(9, '2026-10-03', 60),
  ];
  await changeRecords((records) => {
    records.cachedTasks = [august, october];
    records.cachedMonths = ['2026-10'];
  });
  answerWith(listProjects({ projects: [bakery], tasks: [september, october], sessions: [] }));
  const online = await listarProyectosEmpresa();
  expect(online.resumenGlobal.minutosTotalesEmprendimiento).toBe(100);
  goOffline();
  expect((await listarProyectosEmpresa()).resumenGlobal).toEqual(online.resumenGlobal);
  await actualizarTarea(8, { estado: 'PENDIENTE' });
  expect((await listarProyectosEmpresa()).resumenGlobal).toMatchObject({ tareasCompletadasReconocidas: 1 });
});

test('a deleted project leaves its tasks, which forget it', async () => {
  answerWith(fromServer);
  await listarProyectosEmpresa();
  await eliminarProyectoEmpresa(3);
  const { cachedProjects, cachedTasks } = await readRecords();
  expect(cachedProjects).toEqual([]);
  expect(cachedTasks).toMatchObject([{ titulo: 'Hornear', idProyecto: null, idProyectoReconocido: null }]);
});

test('what was written into a logbook without a network counts once before, while and after it is sent', async () => {
  let [project, accepted] = [bakery, 0];
  await changeRecords((records) => Object.assign(records, { cachedTasks: [] }));
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    const list = () => listProjects({ projects: [project], tasks: [], sessions: [] });
    if (method !== 'POST') return Response.json({ success: true, data: list() });
    if (!accepted--) return Response.json({ success: false }, { status: 503 });
    project = withLogEntry(project, newLogEntry(JSON.parse(String(body))));
    return Response.json({ success: true, data: { proyecto: list().proyectos[0] } });
  });
  const shown = async () => {
    const [found] = (await listarProyectosEmpresa()).proyectos;
    return [found?.metricas.minutosTotalesDedicados, ...(found?.bitacora ?? []).map(({ titulo }) => titulo).sort()];
  };
  const start = 'Inicio de ruta en Velmar: Panadería';
  expect(await shown()).toEqual([0, start]);
  goOffline();
  await registrarBitacoraProyecto(3, { titulo: 'Amasar', minutosDedicados: 20 });
  await registrarBitacoraProyecto(3, { titulo: 'Amasar', minutosDedicados: 45 });
  const all = [65, 'Amasar', 'Amasar', start];
  expect(await shown()).toEqual(all);
  vi.restoreAllMocks();
  for (const now of [0, 1, 1]) {
    accepted = now;
    await flushOutboxNow();
    goOffline();
    expect(await shown()).toEqual(all);
    vi.restoreAllMocks();
    expect(await shown()).toEqual(all);
  }
  expect((await readRecords()).outbox).toEqual([]);
});

test.each([
  ['is pressed again', () => registrarBitacoraProyecto(3, { titulo: 'Primera venta', minutosDedicados: 30 })],
  ['had waited on the device', () => flushOutboxNow()],
])('a logbook entry whose answer got lost stands once where it %s', async (how, sendAgain) => {
  let atServer = bakery;
  const posts = vi.fn();
  vi.stubGlobal('fetch', async (_: string, { method, body }: RequestInit) => {
    if (method !== 'POST') return Response.json({ success: true, data: { proyectos: [atServer] } });
    posts();
    atServer = withLogEntry(atServer, newLogEntry(JSON.parse(String(body))));
    throw new TypeError('Failed to fetch');
  });
  const entry = { titulo: 'Primera venta', minutosDedicados: 30 };
  if (how === 'is pressed again') await expect(registrarBitacoraProyecto(3, entry)).rejects.toThrow();
  else {
    goOffline();
    await registrarBitacoraProyecto(3, entry);
    vi.restoreAllMocks();
    await flushOutboxNow();
  }
  await sendAgain();
  expect(posts).toHaveBeenCalledOnce();
  expect((await readRecords()).outbox).toEqual([]);
});
