import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
import { pedir as pedirDeVerdad } from '../peticiones/pedir';
import { crearUnaVez, crearUnico, empezarOtro } from './crear';

interface Ciclo {
  id: string;
  nombre: string;
  fin: string;
}

/** What becomes of a request: it gets lost on its way there or back, or the server breaks down over it. */
type Percance = 'ida' | 'vuelta' | 'avería' | undefined;

let ciclos: Ciclo[];
let percances: Percance[];

async function pedir<Dato>(hacer: () => Dato): Promise<Dato> {
  const percance = percances.shift();
  if (percance === 'ida') throw new SinRespuesta();
  if (percance === 'avería') throw new PeticionRechazada('Error interno', 500);
  const dato = hacer();
  if (percance === 'vuelta') throw new SinRespuesta();
  return dato;
}

const guardar = (fin: string, crear = crearUnaVez) =>
  crear({
    que: ['ciclo', '2026-2027'],
    iguales: () => pedir(() => ciclos.filter((uno) => uno.nombre === '2026-2027' && uno.fin === fin)),
    hacer: (id) =>
      pedir(() => {
        const ciclo = ciclos.find((uno) => uno.id === id);
        if (ciclo) ciclo.fin = fin;
        else ciclos.push({ id: String(ciclos.length), nombre: '2026-2027', fin });
        return 'Ciclo guardado';
      }),
  });

beforeEach(() => {
  ciclos = [{ id: '0', nombre: '2026-2027', fin: 'a colleague set it' }];
});

test.each<[string, Percance[], fallan: number]>([
  ['all goes well', [], 0],
  ['only the answer gets lost', [undefined, 'vuelta'], 0],
  ['the answer gets lost, and then the line', [undefined, 'vuelta', 'ida'], 1],
  ['every answer gets lost', Array(6).fill('vuelta'), 6],
  ['the record itself gets lost', [undefined, 'ida'], 1],
  ['the server has no list to look at', ['avería'], 0],
])('%s: there is one more than before, as it was corrected last', async (_, suerte, fallan) => {
  percances = [...suerte];
  for (let intento = 1; intento <= fallan; intento++) await expect(guardar(`try ${intento}`)).rejects.toThrow();
  expect(await guardar('last try')).toBe('Ciclo guardado');
  expect(ciclos.map(({ fin }) => fin)).toEqual(['a colleague set it', 'last try']);
  await guardar('another one');
  expect(ciclos).toHaveLength(3);
});

test.each<[string, Percance[], entretanto: () => void, ultimo: string, fines: string[]]>([
  [
    'what a colleague has made meanwhile stays as it is',
    [undefined, 'ida', 'ida'],
    () => ciclos.push({ id: '1', nombre: '2026-2027', fin: 'a colleague made it' }),
    'mine, corrected',
    ['a colleague made it', 'mine, corrected'],
  ],
  ['another form makes another one', [undefined, 'vuelta', 'ida'], empezarOtro, 'another', ['mine', 'another']],
  ['the same in another form is the same one', [undefined, 'vuelta', 'ida'], empezarOtro, 'mine', ['mine']],
])('after a lost answer %s', async (_, suerte, entretanto, ultimo, fines) => {
  percances = [...suerte];
  await expect(guardar('mine')).rejects.toThrow();
  entretanto();
  await guardar(ultimo);
  expect(ciclos.slice(1).map(({ fin }) => fin)).toEqual(fines);
});

test.each([
  ['is the same one', 0, ['mine']],
  ['is another one after an hour', 3_600_000, ['mine', 'mine']],
])('what is sent again from the next page %s', async (_, pasado, fines) => {
  const guardarEnOtraPagina = async () => {
    vi.resetModules();
    return guardar('mine', (await import('./crear')).crearUnaVez);
  };
  percances = [undefined, 'vuelta', 'ida'];
  await expect(guardarEnOtraPagina()).rejects.toThrow();
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + pasado);
  await guardarEnOtraPagina();
  expect(ciclos.slice(1).map(({ fin }) => fin)).toEqual(fines);
});

test('a correction whose answer gets lost goes to the same one', async () => {
  percances = [undefined, 'vuelta', 'ida', undefined, 'vuelta', 'ida'];
  for (const fin of ['first', 'second']) await expect(guardar(fin)).rejects.toThrow();
  await guardar('third');
  expect(ciclos.slice(1).map(({ fin }) => fin)).toEqual(['third']);
});

test('after a refusal the next one is a new one, whoever has made one like it meanwhile', async () => {
  percances = [];
  const iguales = async () => ciclos;
  const negar = () => Promise.reject(new PeticionRechazada('Faltan las fechas.', 400));
  await expect(crearUnaVez({ que: ['x'], iguales, hacer: negar })).rejects.toThrow('Faltan las fechas.');
  ciclos.push({ id: '1', nombre: '2026-2027', fin: '' });
  expect(await crearUnaVez({ que: ['x'], iguales, hacer: async (id) => id ?? 'nuevo' })).toBe('nuevo');
});

const PAGINA = '<!doctype html><title>Not Found</title>';
const NADA = () => Promise.reject(new TypeError('Failed to fetch'));

test.each<[string, lista: () => Promise<Response>, registros: number, unicos: number]>([
  ['with a web page for a missing address', async () => new Response(PAGINA, { status: 404 }), 2, 2],
  ['with a web page', async () => new Response(PAGINA), 2, 2],
  ['with nothing', async () => new Response(''), 2, 2],
  ['that there is no such list', async () => Response.json({ success: false }, { status: 404 }), 2, 2],
  ['with another record', async () => Response.json({ success: true }), 2, 2],
  ['that it broke down', async () => Response.json({ success: false }, { status: 500 }), 2, 2],
  ['that it is out of order', async () => new Response(PAGINA, { status: 503 }), 2, 2],
  ['that it was asked too often', async () => Response.json({ success: false }, { status: 429 }), 1, 2],
  ['not at all', NADA, 1, 2],
])(
  'the server answers %s when asked for an earlier try: this one goes out, but not too early',
  async (caso, lista, ...veces) => {
    abrirPagina('https://tesmor.example/admin/cobranza/corte-caja.html');
    for (const fin of ['error', 'warn'] as const) vi.spyOn(console, fin).mockReturnValue();
    let enviados = 0;
    const salvar = async () => Response.json({ success: ++enviados > 1 }, { status: enviados > 1 ? 200 : 500 });
    vi.stubGlobal('fetch', (_: string, { method }: RequestInit) => (method === 'POST' ? salvar() : lista()));
    const listar = () => pedirDeVerdad('/api/x', { leer: ({ data }) => (Array.isArray(data) ? data : []) });
    const hacer = () => pedirDeVerdad('/api/x', { cuerpo: {} });
    const formas = [
      () => crearUnaVez({ que: [caso], antes: [], iguales: listar, hacer }),
      () => crearUnico({ que: [caso, 'único'], hay: async () => (await listar()).length > 0, hacer }),
    ];
    for (const [cual, crear] of formas.entries()) {
      enviados = 0;
      await expect(crear()).rejects.toThrow();
      await crear().catch(() => {});
      expect(enviados).toBe(veces[cual]);
    }
  },
);

test('what is refused because an earlier try has just done it is done', async () => {
  const respuestas = [new SinRespuesta(), new PeticionRechazada('La caja ya está cerrada.', 409)];
  const vistas = [false, false, true];
  const cerrar = () =>
    crearUnico({
      que: ['corte'],
      hay: async () => vistas.shift() ?? false,
      hacer: () => Promise.reject(respuestas.shift()),
    });
  await expect(cerrar()).rejects.toThrow();
  expect(await cerrar()).toBe('');
});
