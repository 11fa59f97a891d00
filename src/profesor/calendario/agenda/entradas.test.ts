import { IDBFactory } from 'fake-indexeddb';
import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../../runtime/pagina-de-prueba';
import type { Entrada } from '../../comun/datos/agenda';
import { OfflineDB } from '../../offline/almacen/offline-db';
import type { TesmorOffline } from '../../offline/motor';
import { entradas, estado } from '../estado';
import { cargarEventosPersonales, guardarEntrada, quitarEntrada } from './entradas';

const JUNTA: Entrada = {
  id: '',
  titulo: 'Junta',
  descripcion: '',
  fecha: '2026-10-13',
  hora: '',
  tipo: 'entrega',
};
const CUERPO = {
  titulo: 'Junta',
  descripcion: '',
  fecha_inicio: '2026-10-13T00:00:00',
  fecha_fin: '2026-10-13T00:00:00',
  color: '#519BE9',
};
const EN_SERVIDOR = { Id_Evento: 7, Titulo: 'Junta', Descripcion: null, Fecha_Inicio: '2026-10-13T00:00:00.000Z' };

let almacen: OfflineDB;
let hayRed: boolean;
/** What was written to the server. */
let escritas: string[];
let agenda: object[];
let contestar: () => Response;

beforeEach(() => {
  vi.stubGlobal('indexedDB', new IDBFactory());
  abrirPagina('https://secundaria7.tesmor.example/profesor/calendario.html');
  almacen = new OfflineDB();
  hayRed = true;
  window.TesmorOffline = {
    DB: almacen,
    Env: { isOnline: () => hayRed },
    actualizarBadgesTabbar: async () => {},
    sincronizar: async () => {},
    entreEnvios: (hacer: () => unknown) => hacer(),
  } as unknown as TesmorOffline;
  escritas = [];
  agenda = [];
  contestar = () => Response.json({ success: true });
  estado.llegado = {};
  vi.stubGlobal('fetch', async (direccion: string, { method }: RequestInit) => {
    if (method === 'GET') return Response.json({ success: true, data: agenda });
    escritas.push(`${method} ${direccion}`);
    return contestar();
  });
});

const enCola = async () => (await almacen.obtenerColaEventosAgenda()).map(({ payload }) => payload);
const unica = () => {
  expect(entradas()).toHaveLength(1);
  return entradas()[0] as Entrada;
};

async function crearSinRed(): Promise<Entrada> {
  hayRed = false;
  expect(await guardarEntrada(JUNTA)).toBe('dispositivo');
  hayRed = true;
  return unica();
}

test('an entry made without a network waits with its last values, and is seen wherever the list comes from', async () => {
  const nueva = await crearSinRed();
  expect(nueva).toEqual({ ...JUNTA, id: expect.stringMatching(/^TMP_\d+$/) });
  expect(await enCola()).toEqual([CUERPO]);

  await guardarEntrada({ ...nueva, titulo: 'Junta general' });
  expect(await enCola()).toEqual([{ ...CUERPO, titulo: 'Junta general' }]);
  expect(escritas).toEqual([]);

  hayRed = false;
  estado.llegado = {};
  await cargarEventosPersonales();
  expect(unica()).toMatchObject({ id: nueva.id, titulo: 'Junta general', hora: '', tipo: 'entrega' });

  hayRed = true;
  await cargarEventosPersonales();
  expect(unica()).toMatchObject({ id: nueva.id, titulo: 'Junta general' });

  await quitarEntrada(nueva.id);
  expect([entradas(), await enCola(), escritas]).toEqual([[], [], []]);
});

test.each([
  ['changed', 'PUT', (entrada: Entrada) => guardarEntrada({ ...entrada, titulo: 'Otra' })],
  ['deleted', 'DELETE', ({ id }: Entrada) => quitarEntrada(id)],
])('an entry that has been sent meanwhile is %s where it is now', async (_, metodo, cambiar) => {
  const nueva = await crearSinRed();
  for (const { id } of await almacen.obtenerColaEventosAgenda()) await almacen.eliminarDeColaEventosAgenda(id);
  agenda = [{ ...EN_SERVIDOR, Id_Evento: 6, Titulo: 'Ajena' }, EN_SERVIDOR];
  await cambiar(nueva);
  expect(escritas).toEqual([`${metodo} /api/profesor-agenda/7`]);
});

test.each([400, 404, 422])('what the server refuses with %i is told, and waits for nothing', async (status) => {
  contestar = () => Response.json({ success: false, message: 'La fecha no es válida.' }, { status });
  await expect(guardarEntrada(JUNTA)).rejects.toThrow('La fecha no es válida.');
  expect(await enCola()).toEqual([]);
});

test('a change waits behind an earlier one of the same entry, and is not sent before it', async () => {
  agenda = [EN_SERVIDOR];
  await cargarEventosPersonales();
  contestar = () => new Response('', { status: 500 });
  await guardarEntrada({ ...unica(), titulo: 'Primera' });
  contestar = () => Response.json({ success: true });
  await guardarEntrada({ ...unica(), titulo: 'Segunda' });
  expect(escritas).toHaveLength(1);
  expect(await enCola()).toMatchObject([
    { titulo: 'Primera', id_evento: '7' },
    { titulo: 'Segunda', id_evento: '7' },
  ]);
  expect(unica().titulo).toBe('Segunda');
});
