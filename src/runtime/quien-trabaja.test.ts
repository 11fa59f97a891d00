import { expect, test } from 'vitest';
import { nadieEmpieza } from './quien-trabaja';

test.each([
  ['looks at the page', () => {}, true],
  ['is writing', () => document.querySelector('input')?.focus(), false],
  ['has pressed something', () => document.querySelector('p')?.dispatchEvent(new Event('pointerdown')), false],
  ['has opened the bell', () => document.querySelector('button')?.setAttribute('aria-expanded', 'true'), false],
])('who %s meanwhile is left alone or shown round', async (_, hacer, seOfrece) => {
  document.body.innerHTML = '<p>Hoy</p><input><button id="notifications-btn">Avisos</button>';
  expect(await nadieEmpieza(Promise.resolve().then(hacer))).toBe(seOfrece);
});
