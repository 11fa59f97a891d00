import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina, notificaciones } from '../../../runtime/pagina-de-prueba';

const SUYO = { activeWidgets: ['uno', 'dos'], areas: { canvas: ['uno', 'dos'] }, widgetSizes: {}, preset: 'calma' };

/** The server: this person's board there, the boards that it was sent, and whether it answers. */
let servidor: { tablero: unknown; guardados: { activeWidgets: string[] }[]; responde: boolean };

const contestar = vi.fn(async (_: string, { method, body }: RequestInit) => {
  if (!servidor.responde) return Response.json({ success: false }, { status: 500 });
  if (method === 'GET') return Response.json({ success: true, data: servidor.tablero });
  servidor.tablero = JSON.parse(String(body));
  servidor.guardados.push(servidor.tablero as typeof SUYO);
  return Response.json({ success: true });
});

/** Opens the page anew: it remembers nothing but what the device has. */
async function abrir(enElDispositivo?: object) {
  abrirPagina(
    'https://tesmor.example/admin/dashboard.html',
    enElDispositivo && { tesmor_dash_prefs: JSON.stringify(enElDispositivo) },
  );
  vi.resetModules();
  const modulo = await import('./preferencias');
  await modulo.cargarPreferencias();
  return {
    lista: () => modulo.preferencias.activeWidgets,
    anadir: (clave: string) =>
      modulo.cambiarPreferencias(({ activeWidgets }) => ({ activeWidgets: [...activeWidgets, clave] })),
  };
}

beforeEach(() => {
  servidor = { tablero: SUYO, guardados: [], responde: true };
  vi.stubGlobal('fetch', contestar);
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'log').mockReturnValue();
});

test.each([
  ['a new device', undefined, []],
  ["a device with somebody else's board", { activeWidgets: ['ajena'] }, ['ajena']],
])('on %s a board that could not be read is changed, not replaced', async (_, copia, alPrincipio) => {
  servidor.responde = false;
  const tablero = await abrir(copia);
  expect(tablero.lista()).toEqual(alPrincipio);

  await tablero.anadir('tres');
  expect(tablero.lista()).toEqual([...alPrincipio, 'tres']);
  expect(notificaciones()).toHaveLength(1);

  servidor.responde = true;
  await tablero.anadir('cuatro');
  expect(tablero.lista()).toEqual(['uno', 'dos', 'tres', 'cuatro']);
  expect(servidor.tablero).toMatchObject({ activeWidgets: ['uno', 'dos', 'tres', 'cuatro'], preset: 'calma' });
});

test.each([
  ['a new device without an answer', undefined, false, ['No se pudo cargar tu tablero']],
  ['a device that has the last one', SUYO, false, []],
  ['a person who has no cards', undefined, true, []],
])('a board that only looks empty is told apart: %s', async (_, copia, responde, dicho) => {
  servidor = { ...servidor, tablero: null, responde };
  await abrir(copia);
  (await import('./preferencias')).decirSiNoSeLeyo();
  expect(notificaciones().map((texto) => texto.match(/^No se pudo cargar tu tablero/)?.[0])).toEqual(dicho);
});

test('an answer that says no is no empty board', async () => {
  contestar.mockResolvedValueOnce(Response.json({ success: false, message: 'Inténtalo más tarde' }));
  expect((await abrir(SUYO)).lista()).toEqual(['uno', 'dos']);
});

test.each([
  ['an older layout', { activeWidgets: [], areas: { a: ['uno'], b: ['dos', 'uno'] } }, ['uno', 'dos']],
  ['no record', null, ['del-dispositivo']],
  ['a record without a list', {}, []],
])('%s is read', async (_, tablero, lista) => {
  servidor.tablero = tablero;
  expect((await abrir({ activeWidgets: ['del-dispositivo'] })).lista()).toEqual(lista);
});

test('changes are saved one after the other, and the last save has them all', async () => {
  const tablero = await abrir();
  let terminar = () => {};
  const lenta = new Promise<void>((listo) => {
    terminar = listo;
  });
  contestar.mockImplementationOnce(async () => {
    await lenta;
    return Response.json({ success: true });
  });
  const primera = tablero.anadir('tres');
  await vi.waitFor(() => expect(contestar.mock.lastCall?.[1].method).toBe('PUT'));
  const otras = [tablero.anadir('cuatro'), tablero.anadir('cinco')];
  expect(servidor.guardados).toEqual([]);
  terminar();
  await Promise.all([primera, ...otras]);
  expect(servidor.guardados.map(({ activeWidgets }) => activeWidgets)).toEqual([
    ['uno', 'dos', 'tres', 'cuatro', 'cinco'],
  ]);
});
