import { render } from 'lit-html';
import { expect, test } from 'vitest';
import { insignias } from './insignia';

test('a state is shown with its tone however it is written, and one that nobody knows as written', () => {
  const estado = insignias({ ACTIVO: ['Activo', 'ok'] });
  const lugar = document.createElement('div');
  render([' activo', 'Constructor'].map(estado), lugar);
  const vistas = [...lugar.querySelectorAll('.tesmor-badge')].map((una) => [una.textContent, una.className.trim()]);
  expect(vistas).toEqual([
    ['Activo', 'tesmor-badge is-ok'],
    ['Constructor', 'tesmor-badge'],
  ]);
});
