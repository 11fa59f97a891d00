import { render } from 'lit-html';
import { expect, test } from 'vitest';
import { conEnlaces } from './con-enlaces';

test.each([
  ['Llena el formato (https://forms.example/a?b=1&c=2), por favor.', ['https://forms.example/a?b=1&c=2']],
  ['https://uno.example/x.\nHTTP://dos.example!', ['https://uno.example/x', 'HTTP://dos.example']],
  ['Nada de javascript:alert(1) ni <a href="https:">', []],
])('the addresses in what somebody has written can be touched: %s', (escrito, enlaces) => {
  const lugar = document.createElement('p');
  render(conEnlaces(escrito), lugar);
  expect([...lugar.querySelectorAll('a')].map((enlace) => enlace.getAttribute('href'))).toEqual(enlaces);
  expect(lugar.textContent).toBe(escrito);
});
