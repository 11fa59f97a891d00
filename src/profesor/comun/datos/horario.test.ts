// @vitest-environment happy-dom
import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import { OfflineDB } from '../../offline/almacen/offline-db';
import { leerClaseSemanal, traerHorario } from './horario';

const GUARDADA = { id_horario_clase: 7, dia_semana: 'Lunes', hora_inicio: '08:00', nombre_materia: 'Física' };

let almacen: OfflineDB;
let enLinea: boolean;

beforeEach(async () => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/horario.html');
  almacen = new OfflineDB();
  enLinea = true;
  Object.assign(window, { TesmorOffline: { DB: almacen, Env: { isOnline: () => enLinea } } });
  await almacen.guardarHorario([GUARDADA]);
});

const contestar = (estado: number, cuerpo: object) => {
  const servidor = vi.fn(async () => Response.json(cuerpo, { status: estado }));
  vi.stubGlobal('fetch', servidor);
  return servidor;
};
const materias = async () => (await traerHorario()).map(({ materia }) => materia);

test.each([
  ['08:00:00', '08:00'],
  ['8:00', '08:00'],
  ['1970-01-01T08:00:00.000Z', '08:00'],
  ['2026-10-13T08:00:00.000Z', '08:00'],
  ['', '--:--'],
  [null, '--:--'],
])('%j reads as %s, in whatever zone the device is', (hora_inicio, inicio) => {
  expect(leerClaseSemanal({ hora_inicio }).inicio).toBe(inicio);
});

test.each([
  ['an expired session', 401, { success: false, message: 'Tu sesión expiró.' }],
  ['a server in trouble', 500, { success: false }],
])('%s leaves the teacher the week that the device remembers', async (_, estado, cuerpo) => {
  contestar(estado, cuerpo);
  expect(await materias()).toEqual(['Física']);
});

test('without a network nobody is asked, and a week without classes replaces the one before', async () => {
  const servidor = contestar(200, { success: true, data: [] });
  enLinea = false;
  expect(await materias()).toEqual(['Física']);
  expect(servidor).not.toHaveBeenCalled();
  enLinea = true;
  expect(await materias()).toEqual([]);
  contestar(500, {});
  expect(await materias()).toEqual([]);
});
