import { beforeEach, expect, test, vi } from 'vitest';
import { leerCopia } from '../copias';
import { abrirPagina } from '../pagina-de-prueba';
import { prepararBuzon } from './paginas';

interface Aviso {
  id: string;
  leida: boolean;
}

const TEXTOS = { conCopia: 'Guardados.', sinCopia: 'Nada.' };

/** The server's notices, the newest first. Every third one is a guardian's. */
let enServidor: Aviso[] = [];
let sinRed = false;
/** Waits that the server ends before it answers about a category. */
let esperas: Record<string, Promise<void>> = {};

const avisos = (desde: number, hasta: number): Aviso[] =>
  Array.from({ length: desde - hasta + 1 }, (_, lugar) => ({ id: String(desde - lugar), leida: false }));

function abrirBuzon() {
  document.body.innerHTML = '<div id="lista"></div>';
  const lugar = document.getElementById('lista') as HTMLElement;
  const visto = { mas: false, filtro: '', sinLeer: -1 };
  const buzon = prepararBuzon<Aviso>({
    lugar,
    copia: () => 'copia',
    textos: TEXTOS,
    async pedir({ categoria, limit, offset }) {
      const todos = enServidor.filter(({ id }) => categoria === 'all' || Number(id) % 3 === 0);
      await esperas[categoria];
      if (sinRed) throw new Error('Sin señal.');
      const sinLeer = enServidor.filter(({ leida }) => !leida).length;
      return { avisos: structuredClone(todos.slice(offset, offset + limit)), total: todos.length, sinLeer };
    },
    dibujar(lista, hayMas) {
      visto.mas = hayMas;
      return lista.map(({ id, leida }) => `${id}${leida ? '' : '*'} `);
    },
    alElegir: (categoria) => {
      visto.filtro = categoria;
    },
    alContar: (sinLeer) => {
      visto.sinLeer = sinLeer;
    },
  });
  const ids = () => (lugar.textContent?.match(/\d+(?=\*? )/g) ?? []).map(Number);
  return { buzon, visto, ids, texto: () => lugar.textContent ?? '' };
}

const numeros = (desde: number, hasta: number) => avisos(desde, hasta).map(({ id }) => Number(id));

beforeEach(() => {
  abrirPagina('https://tesmor.example/profesor/notificaciones.html');
  vi.spyOn(console, 'warn').mockReturnValue();
  enServidor = avisos(45, 1);
  sinRed = false;
  esperas = {};
});

test('page after page comes once, also after a failure and when a new notice has moved the others on', async () => {
  const { buzon, visto, ids } = abrirBuzon();
  await buzon.abrir();
  expect(ids()).toEqual(numeros(45, 26));

  sinRed = true;
  await expect(buzon.ampliar()).rejects.toThrow('Sin señal.');
  expect(ids()).toEqual(numeros(45, 26));

  sinRed = false;
  enServidor.unshift({ id: '46', leida: false });
  await Promise.all([buzon.ampliar(), buzon.ampliar()]);
  expect(ids()).toEqual(numeros(45, 7));
  expect(visto.mas).toBe(true);
  await buzon.contar(46);
  expect(ids()).toEqual(numeros(46, 7));
  await buzon.ampliar();
  expect(ids()).toEqual(numeros(46, 1));
  expect(visto).toEqual({ mas: false, filtro: 'all', sinLeer: 46 });
});

test('whatever answers late, the list is of the category that was chosen last', async () => {
  const { buzon, visto, ids } = abrirBuzon();
  await buzon.abrir();
  let responder = () => {};
  esperas.tutor = new Promise((listo) => {
    responder = listo;
  });
  const tarde = [buzon.ampliar(), buzon.abrir('tutor'), buzon.abrir('all')];
  responder();
  await Promise.all(tarde);
  expect(ids()).toEqual(numeros(45, 26));

  await buzon.abrir('tutor');
  expect(ids().every((id) => id % 3 === 0)).toBe(true);
  expect(visto.filtro).toBe('tutor');
});

test('a count that has risen brings what is new, above what somebody has gone on to read', async () => {
  const { buzon, ids, texto } = abrirBuzon();
  await buzon.abrir();
  await buzon.ampliar();
  enServidor.unshift(...avisos(47, 46));
  await buzon.contar(47);
  expect(ids()).toEqual(numeros(47, 6));
  await buzon.ampliar();
  expect(ids()).toEqual(numeros(47, 1));
  enServidor.unshift(...avisos(70, 48));
  await buzon.contar(70);
  expect(ids()).toEqual(numeros(70, 51));

  enServidor.unshift({ id: '71', leida: false });
  sinRed = true;
  await buzon.contar(71);
  expect(ids()).toEqual(numeros(70, 51));
  sinRed = false;
  await buzon.contar(71);
  expect(ids()).toEqual(numeros(71, 51));

  sinRed = true;
  await buzon.abrir();
  expect(texto()).toContain(TEXTOS.conCopia);
  sinRed = false;
  await buzon.contar(71);
  expect(texto()).not.toContain(TEXTOS.conCopia);
});

test('who has asked again after a failure keeps what they have gone on to read', async () => {
  const { buzon, ids } = abrirBuzon();
  sinRed = true;
  await buzon.abrir();
  sinRed = false;
  document.querySelector('button')?.click();
  await vi.waitFor(() => expect(ids()).toEqual(numeros(45, 26)));
  await buzon.ampliar();
  await buzon.contar(45);
  expect(ids()).toEqual(numeros(45, 6));
});

test('without a network the stored page of all shows as what it is, with what was read since', async () => {
  const antes = abrirBuzon();
  sinRed = true;
  await antes.buzon.abrir('tutor');
  expect(antes.texto()).toContain(TEXTOS.sinCopia);

  sinRed = false;
  await antes.buzon.abrir('all');
  antes.buzon.marcar('45');
  antes.buzon.marcar('45');
  expect(antes.visto.sinLeer).toBe(44);
  enServidor = [];
  await antes.buzon.abrir('all');
  expect(leerCopia('copia')).toBeDefined();

  sinRed = true;
  const { buzon, visto, texto } = abrirBuzon();
  await buzon.abrir('tutor');
  expect(texto()).toMatch(/Guardados\. Ves los datos del .*45 44\*/s);
  expect(visto).toMatchObject({ filtro: 'all', sinLeer: 44 });
  sinRed = false;
  document.querySelector('button')?.click();
  await vi.waitFor(() => expect(texto()).not.toContain(TEXTOS.conCopia));
});
