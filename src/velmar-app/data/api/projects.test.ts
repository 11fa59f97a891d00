import { beforeEach, expect, test, vi } from 'vitest';
import { newProject } from '../../engine/projects';
import type { TaskRecord } from '../planning-records';
import { changeRecords, emptyRecords, readRecords } from '../records';
import { eliminarProyectoEmpresa, listarProyectosEmpresa } from './projects';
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

test('a deleted project leaves its tasks, which forget it', async () => {
  answerWith(fromServer);
  await listarProyectosEmpresa();
  await eliminarProyectoEmpresa(3);
  const { cachedProjects, cachedTasks } = await readRecords();
  expect(cachedProjects).toEqual([]);
  expect(cachedTasks).toMatchObject([{ titulo: 'Hornear', idProyecto: null, idProyectoReconocido: null }]);
});
