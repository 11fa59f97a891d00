import { expect, test, vi } from 'vitest';
import { prepararArrastreNativo } from './arrastre-nativo';

test('without the kit a card takes the place before the one on whose handle it is dropped', () => {
  document.body.innerHTML = ['uno', 'dos', 'tres']
    .map((clave) => `<div data-dash-widget="${clave}"><button class="card-drag-handle"></button></div>`)
    .join('');
  const tarjetas = [...document.querySelectorAll<HTMLElement>('[data-dash-widget]')];
  const alMover = vi.fn();
  prepararArrastreNativo(tarjetas, alMover);
  const soltar = (llevado: string, en: number) => {
    const evento = Object.assign(new Event('drop'), { dataTransfer: { getData: () => llevado } });
    tarjetas[en]?.querySelector('button')?.dispatchEvent(evento);
    return [...document.body.children].map((una) => una.getAttribute('data-dash-widget')).join(' ');
  };
  expect(soltar('tres', 0)).toBe('tres uno dos');
  expect(soltar('uno', 0)).toBe('tres uno dos');
  expect(soltar('https://otra.example/', 0)).toBe('tres uno dos');
  expect(alMover).toHaveBeenCalledOnce();
});
