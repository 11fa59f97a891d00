/*
 * Checks how single keystrokes become codes: where one begins and ends, which keys are left to the
 * browser, and when an F counts as a person's. The listener stays on the document for the whole
 * file, so the tests share its state and are kept apart by time. The early-keys script is imported
 * too, for the last test.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { escucharTeclas } from './lector';
import '../../runtime/inicio/lectura-temprana.entry';

const alLeer = vi.fn<(codigo: string) => void>();
const alPulsarF = vi.fn<() => void>();

beforeAll(() => escucharTeclas(alLeer, alPulsarF));
let minuto = 0;
beforeEach(() => {
  // Each test starts a minute after the previous one, beyond the 600 ms pause, so no leftover key
  // joins its first code.
  vi.useFakeTimers({ now: ++minuto * 60_000 });
  alLeer.mockReset();
  alPulsarF.mockReset();
});

/** Presses keys one after the other; a number is a pause in milliseconds. Gives those that the page kept to itself. */
function teclear(...teclas: (string | number | KeyboardEventInit)[]): string[] {
  const propias: string[] = [];
  for (const tecla of teclas) {
    if (typeof tecla === 'number') {
      vi.advanceTimersByTime(tecla);
      continue;
    }
    const opciones = typeof tecla === 'string' ? { key: tecla } : tecla;
    const evento = new KeyboardEvent('keydown', { bubbles: true, cancelable: true, ...opciones });
    // The reader measures pauses by timeStamp, which the browser sets from its own clock; here it
    // follows the fake one.
    Object.defineProperty(evento, 'timeStamp', { value: Date.now() });
    document.body.dispatchEvent(evento);
    if (evento.defaultPrevented) propias.push(evento.key);
  }
  return propias;
}

// In the first row F starts the 100 ms wait, f arrives 5 ms later and cancels it, and Shift is
// skipped as its name is longer than one sign: "Ff 1" remains.
test.each([
  ['is read whole', ['F', 5, 'f', 5, 'Shift', ' ', 5, '1', 'Enter'], ['Ff 1']],
  ["of a student's phone is the same with Caps Lock", [...'EYj0iJOIqwXv', 'Enter'], ['eyJ0IjoiQWxV']],
  ['loses the blanks around it', [' ', 'a', ' ', 'b', ' ', 'Enter'], ['a b']],
  ['may come as slowly as 600 ms between keys', ['a', 600, 'b', 600, 'Enter'], ['ab']],
  ['starts anew after a longer pause', ['a', 601, 'b', 'Enter'], ['b']],
  ['is none when Enter comes too late', ['a', 601, 'Enter'], []],
  ['is none without a letter', ['Enter', ' ', 'Enter'], []],
  ['follows another one at once', ['a', 'Enter', 'Enter', 'b', 'Enter'], ['a', 'b']],
  ["has nothing of the browser's shortcuts", [{ key: '+', ctrlKey: true }, 'a', 'Enter'], ['a']],
  ['takes signs that need two keys', [{ key: '@', ctrlKey: true, altKey: true }, 'a', 'Enter'], ['@a']],
])('a code %s', (_, teclas, leidos) => {
  teclear(...teclas);
  expect(alLeer.mock.calls.flat()).toEqual(leidos);
  // Long enough for a waiting F to fire, had one been left over from the code.
  vi.advanceTimersByTime(1000);
  expect(alPulsarF).not.toHaveBeenCalled();
});

test('F pressed by a person is no part of the next code', () => {
  teclear('f', 100);
  expect(alPulsarF).toHaveBeenCalledOnce();
  teclear('a', 'Enter');
  expect(alLeer).toHaveBeenCalledExactlyOnceWith('a');
});

test.each<KeyboardEventInit>([{ ctrlKey: true }, { altKey: true }, { metaKey: true }])(
  'F with %o is no request for the whole screen',
  (con) => {
    // Ctrl and Meta make it a browser shortcut, which is ignored; with Alt alone the key joins the
    // code but starts no wait.
    teclear({ key: 'f', ...con }, 1000);
    expect(alPulsarF).not.toHaveBeenCalled();
  },
);

test('a code presses no button, and a person may', () => {
  expect(teclear(' ', '/', 'Enter', 'Enter')).toEqual([' ', '/', 'Enter', 'Enter']);
  // After the pause Enter begins anew with no code before it, so it keeps its usual effect on a
  // focused button.
  expect(teclear(1000, 'Tab', 'Enter')).toEqual([]);
});

test('what the reader typed before the page could listen counts, down to half a code', () => {
  window._tesmorTeclas = []; // the page has just been opened
  teclear('a', 'Enter', 'b');
  const alLeerDespues = vi.fn<(codigo: string) => void>();
  // The finished "a" is returned rather than handed to the callback, while "b" stays as the
  // beginning of "bc".
  expect(escucharTeclas(alLeerDespues, alPulsarF)).toEqual(['a']);
  teclear('c', 'Enter');
  expect(alLeerDespues).toHaveBeenCalledExactlyOnceWith('bc');
});
