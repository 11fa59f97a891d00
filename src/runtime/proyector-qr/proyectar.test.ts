import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { PeticionRechazada, SinRespuesta } from '../peticiones/contestacion';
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

await import('qr'); // the page has it, too
beforeEach(() => {
  vi.useFakeTimers();
  corrida = new AbortController();
  pedidos = [];
  [codigo, cuenta] = [document.createElement('div'), document.createElement('span')];
});
afterEach(() => {
  corrida.abort();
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

test.each([
  ['without a network', new SinRespuesta()],
  ['while the server is in trouble', new PeticionRechazada('', 500)],
  ['while the server asks for patience', new PeticionRechazada('', 429)],
])('%s a code that has run out goes, and a new one comes by itself', async (_, fallo) => {
  proyectar();
  pedidos[0]?.llega('primero');
  await pasar(15);
  pedidos[1]?.falla(fallo);
  await pasar(0);
  expect(codigo.textContent).toContain('Sin conexión');
  await pasar(5);
  pedidos[2]?.llega('otro');
  await pasar(0);
  expect([codigo.textContent, cuenta.textContent]).toEqual(['otro', '15s']);

  await pasar(16); // now the line is so bad that nothing fails either
  expect(codigo.textContent).toBe('otro');
  await pasar(2);
  expect(codigo.textContent).toContain('Sin conexión');
  expect(alFallar).not.toHaveBeenCalled();
});

test('after a refusal no code stays, and none is asked for until somebody does', async () => {
  const renovar = proyectar();
  pedidos[0]?.llega('primero');
  await pasar(15);
  const negativa = new PeticionRechazada('La clase no está activa.', 400);
  pedidos[1]?.falla(negativa);
  await pasar(60);
  expect(alFallar).toHaveBeenCalledExactlyOnceWith(negativa);
  expect([codigo.textContent, pedidos.length]).toEqual(['', 2]);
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
