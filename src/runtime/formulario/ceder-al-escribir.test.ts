import { expect, test, vi } from 'vitest';
import { porId } from '../elementos';
import { cederAlEscribir } from './ceder-al-escribir';

test.each([
  ['a mark that Enter has ended gives way to what is typed next', true, '8'],
  ['who looks at another window in mid-word, which Firefox calls a change, types on', false, ''],
])('%s', (_, sigueAqui, cedido) => {
  document.body.innerHTML = '<form id="notas"><input id="nota"></form>';
  const nota = porId('nota', HTMLInputElement);
  cederAlEscribir(porId('notas'));
  const sucede = (tipo: string) => nota.dispatchEvent(new Event(tipo, { bubbles: true }));
  nota.focus();
  sucede('beforeinput');
  nota.value = '8';
  vi.spyOn(document, 'hasFocus').mockReturnValue(sigueAqui);
  for (const tipo of ['change', 'focusout', 'focusin']) sucede(tipo);
  expect(nota.value.slice(nota.selectionStart ?? 0, nota.selectionEnd ?? 0)).toBe(cedido);
});

test('a press that has ended outside of the window has no say in the next one', () => {
  document.body.innerHTML = '<input id="nota" value="8">';
  const nota = porId('nota', HTMLInputElement);
  cederAlEscribir(document.body);
  nota.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  nota.blur();
  const clic = new MouseEvent('click', { bubbles: true, cancelable: true });
  document.body.dispatchEvent(clic);
  expect(clic.defaultPrevented).toBe(false);
});
