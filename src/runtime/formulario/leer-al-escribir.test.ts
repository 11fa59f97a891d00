import { expect, test } from 'vitest';
import { leerTelefono } from '../formato/telefono';
import { leerAlEscribir } from './leer-al-escribir';

/** Opens a phone field that holds this, and gives a way to type into it as a browser does. */
function abrirCampo(valor: string) {
  document.body.innerHTML = '<input>';
  const lugar = document.querySelector('input') as HTMLInputElement;
  lugar.value = valor;
  leerAlEscribir(lugar, leerTelefono);
  const escribir = (donde: number, texto: string, opciones: InputEventInit = {}) => {
    lugar.dispatchEvent(new InputEvent('beforeinput', opciones));
    lugar.value = lugar.value.slice(0, donde) + texto + lugar.value.slice(donde);
    lugar.setSelectionRange(donde + texto.length, donde + texto.length);
    lugar.dispatchEvent(new InputEvent('input', opciones));
    return [lugar.value, lugar.selectionStart];
  };
  return { lugar, escribir };
}

test.each([
  ['behind a full number', '5512345678', 10, '9', '5512345678', 10],
  ['in the midst of a full number', '5512345678', 4, '9', '5512345678', 4],
  ['in the midst of a shorter one', '551234567', 4, '9', '5512934567', 5],
  ['with blanks and a prefix', '', 0, '+52 55 1234 5678', '5512345678', 10],
  ['into a number that the school wrote with blanks', '55 1234 567', 11, '8', '5512345678', 10],
])('what is typed %s never costs another digit', (_, antes, donde, texto, queda, cursor) => {
  expect(abrirCampo(antes).escribir(donde, texto)).toEqual([queda, cursor]);
});

test('a word that a keyboard is still composing is left alone until the field is done', () => {
  const { lugar, escribir } = abrirCampo('');
  expect(escribir(0, '55 12', { isComposing: true })[0]).toBe('55 12');
  lugar.dispatchEvent(new Event('change'));
  expect(lugar.value).toBe('5512');
});
