import { beforeEach, expect, test, vi } from 'vitest';
import type { Aviso } from '../datos/avisos';
import { abrirPagina, almacenCon } from '../pagina-de-prueba';
import { prepararLecturas } from './lecturas';

let enServidor: { id: string; leida: boolean }[];
let enLinea: boolean;
let alumno: string;
/** Number of unread notices about another child. */
let delHermano: number;
const recibidas: string[] = [];

const avisos = (desde: number, hasta: number) =>
  Array.from({ length: desde - hasta + 1 }, (_, lugar) => ({ id: String(desde - lugar), leida: false }));

const sinLeer = () => enServidor.filter(({ leida }) => !leida).length;

async function pedir({ limit, offset = 0 }: { limit: number; offset?: number }, deQuien = '') {
  if (!enLinea) throw new Error('Sin señal.');
  const pagina = structuredClone(enServidor.slice(offset, offset + limit)) as Aviso[];
  return { avisos: pagina, total: enServidor.length, sinLeer: sinLeer() + (deQuien ? 0 : delHermano) };
}

const abrirLecturas = () =>
  prepararLecturas({
    nombre: 'lecturas',
    clave: 'lecturas',
    dueno: () => 'orvic318_57',
    alumno: () => alumno,
    pedir,
    marcar: (id) => ({ direccion: `/api/${id}`, metodo: 'PUT' }),
    marcarTodas: () => ({ direccion: '/api/todas', metodo: 'PUT' }),
  });

/** Gives what a page that asks now shows as unread, and counts. */
async function visto(lecturas: ReturnType<typeof abrirLecturas>) {
  const pagina = lecturas.sobreponer(await pedir({ limit: 20 }));
  return [pagina.avisos.filter(({ leida }) => !leida).map(({ id }) => Number(id)), pagina.sinLeer];
}

beforeEach(() => {
  abrirPagina('https://tesmor.example/alumnos/notificaciones.html');
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => enLinea);
  enServidor = avisos(25, 1);
  enLinea = true;
  alumno = '';
  delHermano = 0;
  recibidas.length = 0;
  vi.stubGlobal('fetch', async (direccion: string) => {
    const id = direccion.slice('/api/'.length);
    recibidas.push(id);
    for (const aviso of enServidor) if (id === 'todas' || aviso.id === id) aviso.leida = true;
    return Response.json({ success: id !== '3' }, { status: id === '3' ? 404 : 200 });
  });
});

test('what was read is read in whatever the server says meanwhile, and a notice that is gone holds up nothing', async () => {
  enLinea = false;
  const lecturas = abrirLecturas();
  await lecturas.leer('25');
  await lecturas.leer('25');
  await lecturas.leer('3');
  enLinea = true;
  const otraPagina = abrirLecturas();
  expect(await visto(otraPagina)).toEqual([avisos(24, 6).map(({ id }) => Number(id)), 23]);
  expect(otraPagina.descontar(25)).toBe(23);

  const vieja = await pedir({ limit: 20 });
  await otraPagina.cola.enviar();
  expect(recibidas).toEqual(['25', '3']);
  expect(otraPagina.cola.propias()).toEqual([]);
  expect(lecturas.sobreponer(vieja).avisos[0]).toMatchObject({ id: '25', leida: true });
});

test.each([
  ['nothing has come since', [], ['todas'], []],
  ['two more have come', avisos(27, 26), avisos(25, 1).map(({ id }) => id), [27, 26]],
])('all are read without a network, and %s', async (_, nuevos, llegan, quedan) => {
  enLinea = false;
  const lecturas = abrirLecturas();
  await lecturas.leer('24');
  await lecturas.leerTodas({ hasta: 25, cuantas: 24 });
  enServidor.unshift(...nuevos);
  enLinea = true;
  expect(await visto(lecturas)).toEqual([quedan, quedan.length]);
  await lecturas.cola.enviar();
  expect(recibidas).toEqual(llegan);
  expect(await visto(lecturas)).toEqual([quedan, quedan.length]);
  expect(sinLeer()).toBe(quedan.length);
});

test("one child's marks leave the other's count alone", async () => {
  enLinea = false;
  const lecturas = abrirLecturas();
  alumno = '7';
  await lecturas.leerTodas({ hasta: 25, cuantas: 25 });
  alumno = '8';
  expect(lecturas.descontar(4)).toBe(4);
  await lecturas.leerTodas({ hasta: 25, cuantas: 4 });
  expect(lecturas.cola.propias()).toHaveLength(2);
});

test.each([
  ['is marked one by one where a brother has unread notices', 2, ['2', '1']],
  ['goes as "all" where he has none', 0, ['todas']],
])("one child's inbox %s", async (_, suyas, llegan) => {
  enServidor = avisos(2, 1);
  alumno = '7';
  delHermano = suyas;
  const lecturas = abrirLecturas();
  await lecturas.leerTodas({ hasta: 2, cuantas: 2 });
  await vi.waitFor(() => expect(lecturas.cola.propias()).toEqual([]));
  expect(recibidas).toEqual(llegan);
});

test('a full device that has no room for "all are read" keeps what was read before', async () => {
  enLinea = false;
  const lecturas = abrirLecturas();
  await lecturas.leer('24');
  const disco = localStorage;
  const lleno = almacenCon((clave, valor) => {
    if (valor.length > (disco.getItem(clave) ?? '').length) throw new Error('The device is full.');
    disco.setItem(clave, valor);
  });
  vi.stubGlobal('localStorage', lleno);
  await lecturas.leerTodas({ hasta: 25, cuantas: 24 });
  expect(lecturas.cola.propias()).toMatchObject([{ id: '24' }]);
  vi.stubGlobal('localStorage', disco);
});
