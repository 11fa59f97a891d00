import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { contestada, decidiendo, delAsistente, desdeDonde, preguntando, ultimosDichos } from './conversacion';
import { pideRecorrido } from './recorrido';
import { leerTexto, textoVisible } from './texto';

beforeEach(() => abrirPagina('https://tesmor.example/admin/dashboard.html'));

test.each([
  ['***Hoy*** faltan **3**', 'Hoy faltan 3'],
  ['## Resumen\n- uno\n* dos\n*tres*', 'Resumen\n• uno\n• dos\n*tres*'],
  ['```html\n<b>x</b>', '<b>x</b>'],
  ['Usa `a*b` o ```\nc **d**\n```', 'Usa a*b o c **d**'],
  ['[Ver](/admin/alumnos.html) [mal](javascript:x) [otro](otra.html)', 'Ver [mal](javascript:x) [otro](otra.html)'],
])('the answer %j reads as %j', (escrito, leido) => {
  expect(textoVisible(escrito)).toBe(leido);
});

test('a file of the assistant is one, and what only looks like it is none', () => {
  const destinos = leerTexto('[📥 a](/api/chat/download/a.csv) [📥 b](//otro.example/api/chat/download/a.csv)').flatMap(
    (trozo) => (typeof trozo === 'object' && trozo.tipo === 'enlace' ? trozo.enlace.destino : []),
  );
  expect(destinos).toEqual(['archivo', 'fuera']);
});

test('the server hears the last five messages, the question among them, and no waiting mark', () => {
  const antes = [1, 2, 3, 4, 5].map((numero) => delAsistente(`**${numero}**`));
  expect(ultimosDichos(preguntando(antes, '¿**6**?').conversacion)).toEqual([
    ...['2', '3', '4', '5'].map((text) => ({ sender: 'bot', text })),
    { sender: 'user', text: '¿**6**?' },
  ]);
});

test('a box is answered once: what comes of it stands under its own text', () => {
  const caja = delAsistente('¿Muevo a 28 alumnos?', { accion: 'a1' });
  const { marca, conversacion } = decidiendo([caja, delAsistente('Otra cosa')], 'a1');
  expect(contestada(conversacion, marca, delAsistente('Hecho'))).toEqual([
    delAsistente('¿Muevo a 28 alumnos?', { accion: undefined }),
    delAsistente('Hecho'),
    delAsistente('Otra cosa'),
  ]);
});

test('people read on from the question, from the first of several alerts, and past a tip', () => {
  const saludo = delAsistente('Hola');
  const { marca, conversacion } = preguntando([saludo], '¿Cómo registro a un profesor?');
  expect(desdeDonde([saludo], conversacion)).toBe(1);
  const leida = contestada(conversacion, marca, delAsistente('Toca…'));
  expect(desdeDonde(conversacion, leida)).toBe(1);
  expect(desdeDonde([], leida)).toBe(1); // on the next page
  expect(desdeDonde(leida, [...leida, { ...delAsistente(''), opciones: [] }])).toBe(3);
  expect(desdeDonde(leida, [...leida, delAsistente('11 en riesgo'), delAsistente('4 en riesgo')])).toBe(3);
});

/** Opens the device's next page, with scripts of its own. */
const enOtraPagina = async () => {
  vi.resetModules();
  return import('./memoria');
};

test('the conversation is there on the next page for half an hour, to the millisecond', async () => {
  vi.useFakeTimers({ now: 1_000_000 });
  const mensajes = [delAsistente('Hola')];
  (await enOtraPagina()).guardar({ abierto: true, mensajes });
  vi.setSystemTime(1_000_000 + 30 * 60_000);
  expect((await enOtraPagina()).recordar()).toMatchObject({ abierto: true, mensajes, pagina: '/admin/dashboard.html' });
  vi.setSystemTime(1_000_001 + 30 * 60_000);
  expect((await enOtraPagina()).recordar()).toBeUndefined();
});

test.each([
  ['¡TUTORIAL!', true],
  ['¿Dame  un tour?', true],
  ['¿Cómo uso esta pantalla?', true],
  ['¿Cómo se usa esta pantalla?', false],
  ['Dame un tour por la escuela', false],
])('%j asks for the tour of the page: %j', (pregunta, loPide) => {
  expect(pideRecorrido(pregunta)).toBe(loPide);
});
