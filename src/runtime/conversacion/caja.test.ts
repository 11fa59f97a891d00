import { beforeEach, expect, test } from 'vitest';
import { porId } from '../elementos';
import { prepararCaja } from './caja';

/** What has been handed over to be sent, and what becomes of the last of it. */
const salidos: string[] = [];
let irse = (_: boolean) => {};
let enCamino: readonly string[] = [];
let caja: ReturnType<typeof prepararCaja>;

const texto = () => porId('texto', HTMLTextAreaElement);
const abrir = (conversacion: string) =>
  caja.abrir(conversacion, (una) => {
    salidos.push(`${conversacion}: ${una}`);
    return new Promise((listo) => {
      irse = listo;
    });
  });

function escribir(una: string): void {
  texto().value = una;
  texto().dispatchEvent(new Event('input'));
}

beforeEach(() => {
  sessionStorage.clear();
  document.body.innerHTML = `
    <input id="buscar"><form><textarea id="texto"></textarea><button id="enviar">Enviar</button></form>`;
  salidos.length = 0;
  caja = prepararCaja('texto', (textos) => {
    enCamino = textos;
  });
  abrir('familia-7');
});

test('the box is free for the next message at once; the keyboard stays where the person has gone since', async () => {
  escribir('Mañana hay junta');
  porId('enviar').focus();
  const enviado = caja.enviar();
  expect(texto().value).toBe('');
  expect(document.activeElement).toBe(texto());
  porId('buscar').focus();
  irse(true);
  await enviado;
  expect(document.activeElement?.id).toBe('buscar');
  expect(enCamino).toEqual([]);
});

test('messages of one conversation go in their order, and those of another one do not wait for them', async () => {
  escribir('Mañana hay junta');
  const enviados = caja.enviar();
  escribir('A las ocho');
  void caja.enviar();
  void caja.enviar(); // a second press
  expect(enCamino).toEqual(['Mañana hay junta', 'A las ocho']);
  abrir('familia-8');
  expect(enCamino).toEqual([]);
  const primera = irse;
  escribir('Gracias');
  void caja.enviar();
  expect(salidos).toEqual(['familia-7: Mañana hay junta', 'familia-8: Gracias']);
  primera(true);
  await expect.poll(() => salidos.at(-1)).toBe('familia-7: A las ocho');
  irse(true);
  await enviados;
  expect(salidos).toHaveLength(3);
});

test.each(['familia-7', 'familia-8'])(
  'a refused message comes back with those behind it, above what was typed since (%s is open)',
  async (abierta) => {
    escribir('Mañana hay junta');
    const enviados = caja.enviar();
    escribir('A las ocho');
    void caja.enviar();
    escribir('Lleve');
    abrir(abierta);
    irse(false);
    await enviados;
    abrir('familia-7');
    expect(texto().value).toBe('Mañana hay junta\nA las ocho\nLleve');
    expect(salidos).toHaveLength(1);

    escribir('Mañana hay junta\nA las nueve\nLleve acta');
    void caja.enviar();
    expect(enCamino).toEqual(['Mañana hay junta', 'A las nueve\nLleve acta']);
  },
);

test('the next page has what did not leave the device', () => {
  for (const una of ['Mañana hay junta', 'A las ocho']) {
    escribir(una);
    void caja.enviar();
  }
  escribir('Lleve');
  caja = prepararCaja('texto');
  abrir('familia-7');
  expect(texto().value).toBe('A las ocho\nLleve');
});
