import { beforeEach, expect, test, vi } from 'vitest';
import { porId } from '../elementos';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import { prepararCaja } from './caja';

/** What has been handed over to be sent, and what becomes of the last of it. */
const salidos: string[] = [];
const claves: string[] = [];
let irse = (_: boolean) => {};
let enCamino: readonly string[] = [];
let saleElPrimero = false;
const mostrarEnCamino = (textos: readonly string[], sale: boolean) => {
  enCamino = textos;
  saleElPrimero = sale;
};
let caja: ReturnType<typeof prepararCaja>;

const texto = () => porId('texto', HTMLTextAreaElement);
const abrir = (conversacion: string) =>
  caja.abrir(conversacion, (una, clave) => {
    claves.push(clave);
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
  localStorage.clear();
  globalThis.TesmorTelefono = undefined;
  document.body.innerHTML = `
    <input id="buscar"><form><textarea id="texto"></textarea><button id="enviar">Enviar</button></form>`;
  salidos.length = 0;
  claves.length = 0;
  caja = prepararCaja('texto', { mostrarEnCamino });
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

/** Sends two messages, of which no answer comes, and begins a third. Then the page is left. */
function irseALaMitad(opciones = {}, alCerrarse = () => {}) {
  caja = prepararCaja('texto', opciones);
  abrir('familia-7');
  for (const una of ['Mañana hay junta', 'A las ocho']) {
    escribir(una);
    void caja.enviar();
  }
  escribir('Lleve');
  alCerrarse();
  caja = prepararCaja('texto', { mostrarEnCamino, ...opciones });
  salidos.length = 0;
}

test.each([
  ['the next page', () => {}, () => {}],
  ['the phone app that was closed', simularTelefono, () => sessionStorage.clear()],
])('%s goes on with what had left the box, in its order', async (_, antes, alCerrarse) => {
  antes();
  irseALaMitad({}, alCerrarse);
  abrir('familia-8');
  expect([salidos, enCamino]).toEqual([[], []]);
  abrir('familia-7');
  expect(texto().value).toBe('Lleve');
  expect([salidos, enCamino]).toEqual([['familia-7: Mañana hay junta'], ['Mañana hay junta', 'A las ocho']]);
  expect(claves[1]).toBe(claves[0]);
  irse(false);
  await expect.poll(() => texto().value).toBe('Mañana hay junta\nA las ocho\nLleve');

  caja = prepararCaja('texto', { mostrarEnCamino });
  abrir('familia-7');
  expect(texto().value).toBe('Mañana hay junta\nA las ocho\nLleve');
  expect(salidos).toHaveLength(1);
});

test('some minutes later it is back in the box, and its author decides', () => {
  irseALaMitad({}, () => vi.useFakeTimers({ now: Date.now() + 6 * 60_000 }));
  abrir('familia-7');
  expect([texto().value, salidos, enCamino]).toEqual(['Mañana hay junta\nA las ocho\nLleve', [], []]);
});

test('what a queue was handed is not sent again from the next page; refused later, it comes back into the box', async () => {
  const cola: string[] = [];
  const abrirConCola = () => caja.abrir('familia-7', async (una) => cola.push(una) > 0);
  abrirConCola();
  for (const una of ['Mañana hay junta', 'A las ocho']) {
    escribir(una);
    await caja.enviar();
  }
  escribir('Lleve');
  caja = prepararCaja('texto', { mostrarEnCamino });
  abrirConCola();
  expect([cola, enCamino]).toEqual([['Mañana hay junta', 'A las ocho'], []]);
  caja.devolver('familia-7', 'A las ocho');
  expect(texto().value).toBe('A las ocho\nLleve');
});

test('where the conversation shows what has arrived, nothing goes before that is known', () => {
  irseALaMitad({ contarLlegados: () => 0 });
  abrir('familia-7');
  caja.retomar('familia-7', () => undefined);
  expect([salidos, enCamino, saleElPrimero]).toEqual([[], ['Mañana hay junta', 'A las ocho'], false]);
  caja.retomar('familia-7', ({ texto }) => texto === 'Mañana hay junta');
  caja.retomar('familia-7', () => false);
  expect([salidos, enCamino, saleElPrimero]).toEqual([['familia-7: A las ocho'], ['A las ocho'], true]);
});

test('where nobody can tell what has arrived, it is back in the box, and the next message goes by itself', () => {
  irseALaMitad({ contarLlegados: () => 0 });
  abrir('familia-7');
  caja.desistir('familia-7');
  expect([texto().value, salidos, enCamino]).toEqual(['Mañana hay junta\nA las ocho\nLleve', [], []]);
  escribir('Buenos días');
  void caja.enviar();
  expect(salidos).toEqual(['familia-7: Buenos días']);
  caja.desistir('familia-7');
  expect(enCamino).toEqual(['Buenos días']);
});
