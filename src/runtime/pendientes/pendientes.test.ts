import { beforeEach, expect, test, vi } from 'vitest';
import { ArchivoIlegible } from '../archivos';
import { abrirPagina, almacenCon, enElTelefono } from '../pagina-de-prueba';
import { CLAVE } from '../sesion/claves';
import { Cola, type Reglas } from './cola';

interface Nota {
  nota: string;
  antes?: number;
}

let dueno: string | undefined;
let enLinea: boolean;
/** How the server answers who is signed in. */
let sesion: (() => Response) | undefined;
let contestar: Record<string, () => Response | Promise<Response>>;
const recibidas: string[] = [];

const negar =
  (message: string, status = 400) =>
  () =>
    Response.json({ success: false, message }, { status });
const sinRed = () => Promise.reject(new TypeError('Failed to fetch'));

const colaDe = (reglas: Partial<Reglas<Nota>> = {}) =>
  new Cola<Nota>({
    nombre: 'notas',
    clave: () => 'notas',
    dueno: () => dueno,
    leer: ({ nota, antes }) => (typeof nota === 'string' ? { nota, antes: antes as number } : undefined),
    peticion: (cuerpo) => ({ direccion: '/api/notas', cuerpo: { nota: cuerpo.nota } }),
    explicar: ({ nota }, texto) => ({ titulo: nota, texto }),
    ...reglas,
  });
const con = (cola: Cola<Nota>, ...notas: string[]) => {
  for (const nota of notas) cola.agregar({ nota });
  return cola;
};
const esperan = (cola: Cola<Nota>) => cola.propias().map(({ nota }) => nota);
const porLeer = (cola: Cola<Nota>) => cola.porExplicar().map(({ dialogo }) => `${dialogo.titulo}: ${dialogo.texto}`);

beforeEach(() => {
  abrirPagina('https://tesmor.example/alumnos/escaner.html');
  dueno = 'orvic318_57';
  enLinea = true;
  sesion = undefined;
  contestar = {};
  recibidas.length = 0;
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(() => enLinea);
  vi.stubGlobal('fetch', async (_: string, { body }: { body?: string }) => {
    if (!body) return sesion?.() ?? Response.json({ success: true });
    const { nota } = JSON.parse(body);
    recibidas.push(nota);
    return contestar[nota]?.() ?? Response.json({ success: true });
  });
});

test.each([
  { estado: 409, quedan: 0 },
  { estado: 413, quedan: 0 },
  { estado: 200, quedan: 0 },
  { estado: 401, quedan: 1 },
  { estado: 403, quedan: 1 },
  { estado: 429, quedan: 1 },
  { estado: 500, quedan: 1 },
])('a "no" with status $estado: its author reads why, then $quedan wait', async ({ estado, quedan }) => {
  const cola = con(colaDe(), 'a');
  contestar.a = negar('No se puede.', estado);
  await cola.enviar();
  expect(porLeer(cola)).toEqual(quedan ? [] : ['a: No se puede.']);
  for (const { darPorLeida } of cola.porExplicar()) darPorLeida();
  expect(esperan(cola)).toHaveLength(quedan);
});

test.each([
  [400, 'refuses it again', negar('No se puede.', 400)],
  [422, 'refuses it again', negar('No se puede.', 422)],
  [422, 'has been mended', () => Response.json({ success: true })],
])('what is refused with %i is told, and goes once more the next day: the server %s', async (estado, _, despues) => {
  vi.useFakeTimers({ toFake: ['Date'] });
  const cola = con(colaDe(), 'a');
  contestar.a = negar('No se puede.', estado);
  await cola.enviar();
  expect(porLeer(cola)).toEqual(['a: No se puede.']);
  for (const { darPorLeida } of cola.porExplicar()) darPorLeida();
  await cola.enviar();
  expect(recibidas).toEqual(['a']);
  vi.setSystemTime(Date.now() + 86_400_000);
  contestar.a = despues;
  await cola.enviar();
  expect([recibidas, porLeer(cola), esperan(cola)]).toEqual([['a', 'a'], [], []]);
});

test('in their order: a refusal holds up nobody, a lost network ends the round, what came meanwhile waits too', async () => {
  const cola = con(colaDe(), 'a', 'b', 'c', 'd');
  contestar = {
    a: negar('No se puede.'),
    c: () => {
      con(cola, 'e');
      return sinRed();
    },
  };
  const [ronda, otra] = await Promise.all([cola.enviar(), cola.enviar()]);
  expect(otra).toBeUndefined();
  expect(ronda).toMatchObject({ entregadas: [{ nota: 'b' }], negadas: [{ nota: 'a', negativa: 'No se puede.' }] });
  expect(recibidas).toEqual(['a', 'b', 'c']);
  expect(esperan(cola)).toEqual(['a', 'c', 'd', 'e']);
  contestar = {};
  await cola.enviar();
  expect(recibidas.slice(3)).toEqual(['c', 'd', 'e']);
});

test('what its author takes back while others are being sent does not go', async () => {
  const cola = con(colaDe(), 'a', 'b', 'c');
  contestar.a = () => {
    const [, segunda] = cola.propias();
    if (segunda) cola.quitar(segunda);
    return Response.json({ success: true });
  };
  await cola.enviar();
  expect(recibidas).toEqual(['a', 'c']);
  expect(esperan(cola)).toEqual([]);
});

test('what a gateway finds too heavy is refused, though it says so on a web page', async () => {
  const cola = con(colaDe(), 'a');
  contestar.a = () => new Response('<html>Request Entity Too Large</html>', { status: 413 });
  await cola.enviar();
  expect(porLeer(cola)).toEqual([expect.stringContaining('a: El archivo pesa demasiado')]);
  await cola.enviar();
  expect(recibidas).toEqual(['a']);
  await expect(colaDe().entregar({ nota: 'a' })).rejects.toThrow('pesa demasiado');
});

test('a file that the device can no longer read is told, and waits for nothing', async () => {
  const peticion = () => Promise.reject(new ArchivoIlegible());
  const cola = con(colaDe({ peticion }), 'receta');
  await cola.enviar();
  expect(porLeer(cola)).toEqual(['receta: El archivo no se pudo leer. Elígelo de nuevo.']);
});

test('what is heavy waits longer after each try, and never goes out without a session', async () => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00'), toFake: ['Date'] });
  const cola = con(colaDe({ pesada: true }), 'a');
  const enviarTras = async (minutos: number) => {
    vi.setSystemTime(Date.now() + minutos * 60_000);
    await cola.enviar();
    return recibidas.length;
  };
  contestar.a = sinRed;
  const salieron = [];
  for (const minutos of [0, 0, 0, 5, 5, 5, 1440]) salieron.push(await enviarTras(minutos));
  expect(salieron).toEqual([1, 2, 2, 3, 3, 4, 5]);

  sesion = negar('Tu sesión expiró.', 401);
  expect(await enviarTras(1440)).toBe(5);
  expect(await colaDe({ pesada: true }).entregar({ nota: 'b' })).toEqual({ aplazada: 'Tu sesión expiró.' });
  expect(recibidas).toHaveLength(5);
  sesion = undefined;
  contestar = {};
  await cola.enviar();
  expect(esperan(cola)).toEqual([]);
});

test('what insists is sent again, and its author reads a reason once', async () => {
  const cola = con(colaDe({ insiste: true, yaEstaba: /^Ya / }), 'a', 'b');
  contestar = { a: negar('Aún no abre.'), b: negar('Ya registraste tu entrada', 409) };
  await cola.enviar();
  expect(porLeer(cola)).toEqual(['a: Aún no abre.']);
  for (const { darPorLeida } of cola.porExplicar()) darPorLeida();
  await cola.enviar();
  expect(porLeer(cola)).toEqual([]);
  expect(recibidas).toEqual(['a', 'b', 'a']);
  contestar.a = negar('Ya cerró.');
  await cola.enviar();
  expect(porLeer(cola)).toEqual([]);
  expect(esperan(cola)).toEqual([]);
});

test('somebody else on the device neither sees nor sends it, not even when signing in halfway', async () => {
  const entregada = vi.fn();
  const cola = con(colaDe({ alEntregar: entregada }), 'a', 'b');
  contestar.a = () => {
    dueno = 'orvic318_58';
    return Response.json({ success: true });
  };
  await cola.enviar();
  expect([recibidas, esperan(cola)]).toEqual([['a'], []]);
  expect(entregada).toHaveBeenCalledWith(expect.objectContaining({ nota: 'a' }), 'orvic318_57');
  dueno = 'orvic318_57';
  expect(esperan(cola)).toEqual(['b']);
});

test('what takes a while to prepare goes as its author, or waits', async () => {
  localStorage.setItem(CLAVE.tokenAlumno, 'de-57');
  const firmadas: unknown[] = [];
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Record<string, string> }) => {
    localStorage.setItem(CLAVE.tokenAlumno, 'de-58');
    firmadas.push(headers.Authorization);
    return Response.json({ success: true });
  });
  const peticion = async ({ nota }: Nota) => {
    if (nota === 'b') dueno = 'orvic318_58';
    return { direccion: '/api/notas', cuerpo: { nota } };
  };
  await con(colaDe({ peticion }), 'a', 'b').enviar();
  expect(firmadas).toEqual(['Bearer de-57']);
  dueno = 'orvic318_57';
  expect(esperan(colaDe())).toEqual(['b']);
});

test('what waits its turn while its author signs out stays for them', async () => {
  const cola = colaDe();
  const request = async (_: string, hacer: () => Promise<unknown>) => {
    dueno = 'orvic318_58';
    return hacer();
  };
  vi.stubGlobal('navigator', { onLine: true, locks: { request } });
  expect(await cola.entregar({ nota: 'a' })).toBe('sin respuesta');
  dueno = 'orvic318_57';
  expect([recibidas, esperan(cola)]).toEqual([[], ['a']]);
});

test.each([
  ['sent', undefined, 'enviado', []],
  ['without an answer', sinRed, 'sin respuesta', ['b']],
  ['a server in trouble', negar('', 503), 'sin respuesta', ['b']],
  ['a server that says why not now', negar('Vuelve en un rato.', 503), { aplazada: 'Vuelve en un rato.' }, ['b']],
  ['a hotel’s web page', () => new Response('<html>Portal</html>'), 'sin respuesta', ['b']],
])('the last change counts, %s', async (_, contesta, desenlace, quedan) => {
  const cola = con(colaDe({ soloLaUltima: true }), 'a');
  if (contesta) contestar.b = contesta;
  expect(await cola.entregar({ nota: 'b' })).toEqual(desenlace);
  expect(esperan(cola)).toEqual(quedan);
  expect(recibidas).toEqual(['b']);
});

test('a change that is refused at once is told and not kept', async () => {
  contestar.a = negar('Ese correo ya tiene dueño.', 409);
  const cola = colaDe();
  await expect(cola.entregar({ nota: 'a' })).rejects.toThrow('Ese correo ya tiene dueño.');
  expect(esperan(cola)).toEqual([]);
});

test('a change made while an older one is on its way is not lost with it', async () => {
  const cola = con(colaDe({ soloLaUltima: true }), 'a');
  contestar.a = () => {
    con(cola, 'b');
    return Response.json({ success: true });
  };
  await cola.enviar();
  expect(esperan(cola)).toEqual(['b']);
});

test('the phone gives the list back to an emptied browser', async () => {
  const telefono = enElTelefono();
  const cola = con(colaDe({ enElTelefono: true }), 'a');
  await vi.waitFor(() => expect(telefono.size).toBe(1));
  localStorage.removeItem('notas');
  await cola.enviar();
  expect(recibidas).toEqual(['a']);
});

test('nothing counts as kept that is not', async () => {
  vi.stubGlobal(
    'localStorage',
    almacenCon(() => {
      throw new DOMException('', 'QuotaExceededError');
    }),
  );
  const cola = colaDe();
  const dejaSalir = () => dispatchEvent(new Event('beforeunload', { cancelable: true }));
  expect(() => con(cola, 'a')).toThrow(DOMException);
  const entrega = cola.entregar({ nota: 'a' });
  expect(dejaSalir()).toBe(false); // the page is all that has it
  expect(await entrega).toBe('enviado');
  expect(dejaSalir()).toBe(true);
  enLinea = false;
  await expect(cola.entregar({ nota: 'a' })).rejects.toThrow('no pudo guardar');
  vi.unstubAllGlobals();
  dueno = undefined;
  expect(() => con(cola, 'a')).toThrow('no sabe de quién');
});

test('what lies beside the list goes with its record, delivered or refused', async () => {
  const quitadas: string[] = [];
  const cola = con(colaDe({ alQuitar: ({ nota }) => void quitadas.push(nota) }), 'a', 'b', 'c');
  contestar = { b: negar('No se puede.', 409), c: sinRed };
  await cola.enviar();
  expect(quitadas).toEqual(['a']);
  for (const { darPorLeida } of cola.porExplicar()) darPorLeida();
  expect(quitadas).toEqual(['a', 'b']);
});

const unaVez = async ({ nota, antes }: Nota) => {
  const iguales = recibidas.filter((una) => una === nota).length;
  return iguales > (antes ?? iguales) ? undefined : { antes: iguales };
};

test('what arrived although its answer was lost is not sent again, what equals it is', async () => {
  const entregadas: string[] = [];
  const cola = con(colaDe({ unaVez, alEntregar: ({ nota }) => void entregadas.push(nota) }), 'Gracias', 'Gracias');
  contestar.Gracias = sinRed;
  await cola.enviar();
  expect(esperan(cola)).toEqual(['Gracias', 'Gracias']);
  contestar = {};
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 20_000);
  await cola.enviar();
  expect([recibidas, entregadas, esperan(cola)]).toEqual([['Gracias', 'Gracias'], ['Gracias', 'Gracias'], []]);
});

test('what another tab brought there without an answer, while this one waited its turn, is not sent again', async () => {
  const cola = colaDe({ unaVez });
  contestar.a = sinRed;
  const request = async (_: string, ...[hacer, siLibre]: ((libre?: true) => Promise<unknown>)[]) => {
    if (siLibre) return siLibre(true);
    await cola.enviar();
    return hacer?.();
  };
  vi.stubGlobal('navigator', { onLine: true, locks: { request } });
  expect(await cola.entregar({ nota: 'a' })).toBe('enviado');
  expect(recibidas).toEqual(['a']);
});

test('each try of a capture has the same key, and no other capture has it', async () => {
  const claves: unknown[] = [];
  vi.stubGlobal('fetch', async (_: string, { headers }: { headers: Record<string, string> }) => {
    claves.push(headers['Idempotency-Key']);
    return claves.length === 1 ? sinRed() : Response.json({ success: true });
  });
  const cola = con(colaDe(), 'a', 'a');
  await cola.enviar();
  await colaDe().enviar(); // on another page
  const [primera, repetida, otra] = claves;
  expect(repetida).toBe(primera);
  expect(new Set([primera, otra, undefined])).toHaveProperty('size', 3);
});

test('what got no answer may still arrive, and is not sent again before', async () => {
  const reglas = { unaVez: async () => ({}) };
  contestar.a = sinRed;
  const cola = con(colaDe(reglas), 'a', 'b');
  await cola.enviar();
  contestar = {};
  await cola.enviar();
  expect(recibidas).toEqual(['a']);
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 20_000);
  await cola.enviar();
  expect(recibidas).toEqual(['a', 'a', 'b']);
});

test.each([
  ['goes behind it, which goes at once', undefined, 'enviado', ['a', 'a', 'b']],
  ['waits with it', sinRed, 'sin respuesta', ['a', 'a']],
])('what is written after something without an answer %s', async (_, contesta, desenlace, llegan) => {
  const cola = con(colaDe({ unaVez: async () => ({}) }), 'a');
  contestar.a = sinRed;
  await cola.enviar();
  contestar = contesta ? { a: contesta } : {};
  await cola.enviar({ yaMismo: true });
  expect(await cola.entregar({ nota: 'b' })).toBe(desenlace);
  expect(recibidas).toEqual(llegan);
});
