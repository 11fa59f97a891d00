import { expect, test } from 'vitest';
import { idDe, listaDe, numero, primero, registroDe, siNo, sinNulos, texto, unoDe } from './registro';

const ALUMNO = {
  Id: 0,
  id: 7,
  Nombre: null,
  nombre: ' Ana ',
  vacio: '  ',
  cero: 0,
  faltas: '3',
  nota: 'NP',
  activo: 1,
};

test.each([
  ['text, in the first field that holds some', texto(ALUMNO, 'Nombre', 'vacio', 'nombre'), 'Ana'],
  ['a zero as text', texto(ALUMNO, 'cero', 'nombre'), '0'],
  ['no text', texto(ALUMNO, 'Nombre', 'otro'), ''],
  ['what the first field holds', primero(ALUMNO, 'otro', 'activo'), 1],
  ['a number that came as text', numero(ALUMNO, 'faltas'), 3],
  ['a zero', numero(ALUMNO, 'cero'), 0],
  ['no number, which is not zero', [numero(ALUMNO, 'Nombre'), numero(ALUMNO, 'vacio'), numero(ALUMNO, 'nota')], []],
  ['an id', [idDe(' 7 '), idDe(7), idDe(0), idDe(null)], ['7', '7', '', '']],
  ['a record', [registroDe(ALUMNO), registroDe(null), registroDe([1]), registroDe('x')], [ALUMNO, {}, {}, {}]],
  ['what is not null', sinNulos({ a: null, b: { c: null, d: 0 }, e: [{ f: null }] }), { b: { d: 0 }, e: [{}] }],
])('a record gives %s', (_, leido, esperado) => {
  expect(Array.isArray(leido) ? leido.filter((uno) => uno !== undefined) : leido).toEqual(esperado);
});

test.each([
  [[true, 1, '1', 'true', 'Sí'], true],
  [[false, 0, '0', 'false', 'FALSE', '', null, undefined], false],
])('%j are all read as %s', (valores, esperado) => {
  expect(valores.map((valor) => siNo({ valor }, 'valor'))).toEqual(valores.map(() => esperado));
});

test('a list that is null or missing is empty; what is no list at all reaches no screen', () => {
  const leer = (valor: unknown) => listaDe(valor, (uno) => idDe(uno.id));
  expect([leer(null), leer(undefined), leer([]), leer([{ id: 1 }, null, { id: 2 }])]).toEqual([[], [], [], ['1', '2']]);
  for (const valor of ['', {}, 0]) expect(() => leer(valor)).toThrow(TypeError);
  for (const valor of [null, undefined, [], 'x']) expect(() => unoDe(valor, idDe)).toThrow(TypeError);
});
