import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { CLAVE } from '../../runtime/sesion/claves';
import { OfflineDB } from '../offline/almacen/offline-db';
import type { TesmorOffline } from '../offline/motor';
import { dejarPendiente, leerPendientes, vaciarCola } from './pendientes';

const entrarComo = (id: string) => localStorage.setItem(CLAVE.profesor, JSON.stringify({ id }));

const conMotor = () => {
  const DB = new OfflineDB();
  window.TesmorOffline = { DB, actualizarBadgesTabbar: async () => {} } as unknown as TesmorOffline;
};

let estado: number | undefined;

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/bitacora.html');
  window.TesmorOffline = undefined;
  entrarComo('P1');
  vi.stubGlobal('fetch', async () => {
    if (!estado) throw new TypeError('Failed to fetch');
    return Response.json({ success: estado === 200 }, { status: estado });
  });
});

test('what was noted while the engine was missing moves into its queue, each teacher’s own', async () => {
  await dejarPendiente({ descripcion: 'de P1' });
  entrarComo('P2');
  await dejarPendiente({ descripcion: 'de P2' });
  expect(await leerPendientes()).toEqual([{ descripcion: 'de P2' }]);

  conMotor();
  await vaciarCola();
  expect(await leerPendientes()).toEqual([{ descripcion: 'de P2' }]);
  entrarComo('P1');
  expect(await leerPendientes()).toEqual([]);
  await vaciarCola();
  expect(await leerPendientes()).toEqual([{ descripcion: 'de P1' }]);
});

test.each([
  ['sent', 200, 0],
  ['refused: its author has yet to hear of it', 422, 1],
  ['not answered', undefined, 1],
])('without the engine an entry goes by itself (%s)', async (_, contesta, quedan) => {
  estado = contesta;
  await dejarPendiente({ descripcion: 'Nota' });
  await vaciarCola();
  expect(await leerPendientes()).toHaveLength(quedan);
});

test('an entry that names no teacher counts as theirs, within its school', async () => {
  const guardadas = ['orvic318', 'tolmera'].map((tenant) => ({
    id: `LOCAL_${tenant}`,
    payload: { descripcion: tenant },
    timestamp: 1,
    tenant,
  }));
  localStorage.setItem('tesmor_profesor_cola_bitacora', JSON.stringify(guardadas));
  localStorage.setItem(CLAVE.institucion, 'tolmera');
  expect(await leerPendientes()).toEqual([{ descripcion: 'tolmera' }]);
});
