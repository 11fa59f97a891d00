import { beforeEach, expect, test, vi } from 'vitest';
import { prepararPortada } from './carrusel';
import { contarCifras } from './cifras';

beforeEach(() => vi.useFakeTimers());

test('figures count up with their signs, and end as they were written', () => {
  document.body.innerHTML = '<b>1,200+</b><b>95%</b><b>Siempre</b>';
  const figuras = [...document.querySelectorAll('b')];
  const textos = () => figuras.map(({ textContent }) => textContent);
  contarCifras(figuras);
  vi.advanceTimersByTime(1100);
  expect(textos()).toEqual([expect.stringMatching(/^11\d\d\+$/), expect.stringMatching(/^8\d%$/), '0']);
  vi.advanceTimersByTime(1200);
  expect(textos()).toEqual(['1,200+', '95%', 'Siempre']);
});

test.each([
  ['left', -60, 0, '1'],
  ['right, before the first one', 60, 0, '2'],
  ['hardly', -50, 0, '0'],
  ['down', -60, 70, '0'],
])('a finger that moves %s', (_, x, y, elegida) => {
  document.body.innerHTML = `<div id="mockupCarousel">${[0, 1, 2]
    .map((i) => `<p class="mockup-slide ${i ? '' : 'active'}">${i}</p>`)
    .join('')}</div>`;
  prepararPortada();
  const carrusel = document.querySelector('#mockupCarousel');
  const tocar = (evento: string, clientX: number, clientY: number) =>
    carrusel?.dispatchEvent(Object.assign(new Event(evento), { changedTouches: [{ clientX, clientY }] }));
  tocar('touchstart', 100, 100);
  tocar('touchend', 100 + x, 100 + y);
  expect(document.querySelector('.active')?.textContent).toBe(elegida);
});
