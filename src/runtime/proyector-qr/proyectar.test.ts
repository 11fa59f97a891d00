import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { proyectarQr } from './proyectar';

vi.mock('./dibujar', () => ({
  dibujarQr: (lugar: HTMLElement, texto: string) => {
    lugar.textContent = texto;
  },
}));

let corrida: AbortController;
let codigo: HTMLElement;
let cuenta: HTMLElement;
/** Codes on their way: each is answered when the test says so. */
let pedidos: { llega: (texto: string) => void; falla: (error: Error) => void }[];
const alFallar = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  corrida = new AbortController();
  pedidos = [];
  [codigo, cuenta] = [document.createElement('div'), document.createElement('span')];
});
afterEach(() => {
  corrida.abort();
  vi.useRealTimers();
});

const proyectar = () =>
  proyectarQr({
    fin: corrida.signal,
    codigo,
    cuenta,
    barra: document.createElement('span'),
    segundos: 15,
    pedir: () => new Promise((llega, falla) => pedidos.push({ llega, falla })),
    alFallar,
  });

const pasar = (segundos: number) => vi.advanceTimersByTimeAsync(segundos * 1000);

test('only the newest code is drawn, and none after the end', async () => {
  const renovar = proyectar();
  void renovar();
  pedidos[1]?.llega('segundo');
  await pasar(0);
  pedidos[0]?.llega('primero');
  await pasar(0);
  expect([codigo.textContent, cuenta.textContent]).toEqual(['segundo', '15s']);

  await pasar(15);
  expect(pedidos).toHaveLength(3);
  corrida.abort();
  pedidos[2]?.llega('tercero');
  await pasar(60);
  expect([codigo.textContent, pedidos.length]).toEqual(['segundo', 3]);
});

test('after a failure the old code stays until a new one is asked for', async () => {
  const renovar = proyectar();
  pedidos[0]?.llega('primero');
  await pasar(15);
  pedidos[1]?.falla(new Error('sin red'));
  await pasar(60);
  expect(alFallar).toHaveBeenCalledExactlyOnceWith(new Error('sin red'));
  expect([codigo.textContent, pedidos.length]).toEqual(['primero', 2]);
  void renovar();
  pedidos[2]?.llega('otro');
  await pasar(15);
  expect([codigo.textContent, pedidos.length]).toEqual(['otro', 4]);
});

test('a page out of sight asks for nothing, and for a fresh code when it is back', async () => {
  proyectar();
  pedidos[0]?.llega('primero');
  await pasar(5);
  const oculta = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  await pasar(60);
  expect(pedidos).toHaveLength(1);
  oculta.mockReturnValue(false);
  document.dispatchEvent(new Event('visibilitychange'));
  expect(pedidos).toHaveLength(2);
});

test('a computer that slept shows a fresh code as soon as it wakes up', async () => {
  proyectar();
  pedidos[0]?.llega('primero');
  await pasar(5);
  vi.setSystemTime(Date.now() + 60_000);
  await pasar(2);
  expect(pedidos).toHaveLength(2);
});
