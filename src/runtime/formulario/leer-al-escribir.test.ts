import { expect, test } from 'vitest';
import { leerTelefono } from '../formato/telefono';
import { leerAlEscribir } from './leer-al-escribir';

/** Opens a phone field that holds this, and gives a way to type into it as a browser does. */
function abrirCampo(valor: string) {
  document.body.innerHTML = '<input>';
  const lugar = document.querySelector('input') as HTMLInputElement;
  lugar.value = valor;
  leerAlEscribir(lugar, leerTelefono);
  const escribir = (donde: number, texto: string, opciones: InputEventInit = {}): [string, number | null] => {
    lugar.setSelectionRange(donde, donde);
    lugar.dispatchEvent(new InputEvent('beforeinput', opciones));
    lugar.value = lugar.value.slice(0, donde) + texto + lugar.value.slice(donde);
    lugar.setSelectionRange(donde + texto.length, donde + texto.length);
    lugar.dispatchEvent(new InputEvent('input', opciones));
    return [lugar.value, lugar.selectionStart];
  };
  const teclear = (donde: number, texto: string): [string, number | null] =>
    [...texto].reduce((queda, letra) => escribir(queda[1] ?? 0, letra), [valor, donde] as [string, number | null]);
  return { lugar, escribir, teclear };
}

test.each([
  ['behind a full number', '5512345678', 10, '9', '5512345678', 10],
  ['in the midst of a full number', '5512345678', 4, '9', '5512345678', 4],
  ['in the midst of a shorter one', '551234567', 4, '9', '5512934567', 5],
  ['with blanks and a prefix', '', 0, '+52 55 1234 5678', '5512345678', 10],
  ['into a number that the school wrote with blanks', '55 1234 567', 11, '8', '5512345678', 10],
  ['from another country', '', 0, '+34 612 34 56 78', '+34612345678', 12],
  ['behind its area code', '55', 2, '1234 5678 \u202c', '5512345678', 10],
  ['as a whole number behind another', '5512345678', 10, '55 9876 5432', '5598765432', 10],
  ['as a whole number in the midst of another', '5512345678', 4, '+52 55 9876 5432', '5598765432', 10],
  ['as a whole number behind some digits', '5512', 4, '5598765432', '5598765432', 10],
])('what is typed %s never costs another digit', (_, antes, donde, texto, queda, cursor) => {
  expect(abrirCampo(antes).escribir(donde, texto)).toEqual([queda, cursor]);
});

test.each([
  ['a whole number', '5512345678', 10],
  ['a whole number, in its midst', '5512345678', 4],
  ['half a number', '55123', 5],
  ['a digit', '5', 1],
  ['a foreign number', '+34612345678', 12],
])('who types ten digits over %s has those', (_, antes, donde) => {
  expect(abrirCampo(antes).teclear(donde, '55987654327')).toEqual(['5598765432', 10]);
});

test.each([
  ['+52', 0],
  ['044', 0],
  ['9012', 6],
])('who types %s at %i into a whole number has not lost it', (texto, donde) => {
  const { lugar, teclear } = abrirCampo('5512345678');
  teclear(donde, texto);
  lugar.dispatchEvent(new Event('change'));
  expect(lugar.value).toBe('5512345678');
});

test('a word that a keyboard is still composing is left alone until the field is done', () => {
  const { lugar, escribir } = abrirCampo('');
  expect(escribir(0, '55 12', { isComposing: true })[0]).toBe('55 12');
  lugar.dispatchEvent(new Event('change'));
  expect(lugar.value).toBe('5512');
});
