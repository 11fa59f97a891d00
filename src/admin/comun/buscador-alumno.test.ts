import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { campo, estaAbierto, porId } from '../../runtime/elementos';
import { prepararBuscadorDePersonas } from './buscador-alumno';

const BUSCADOR = { caja: 'caja', hallados: 'hallados', detalle: String, siNoHayNadie: 'Nadie' };

function escribir(texto: string) {
  campo('caja').value = texto;
  campo('caja').dispatchEvent(new Event('input'));
}

beforeEach(() => {
  vi.useFakeTimers();
  document.body.innerHTML = '<input id="caja"><div id="hallados" class="hidden"></div>';
});
afterEach(() => vi.useRealTimers());

test('who types a whole number and Enter has chosen: the list does not open again over the next fields', async () => {
  const elegidas: string[] = [];
  prepararBuscadorDePersonas({
    ...BUSCADOR,
    buscar: async (nombre) => [{ nombre }],
    alElegir: ({ nombre }) => elegidas.push(nombre),
  });
  escribir('P0001');
  campo('caja').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  await vi.runAllTimersAsync();
  expect([elegidas, estaAbierto('hallados')]).toEqual([['P0001'], false]);
});

test.each([
  [10, 10, undefined],
  [11, 10, 'Hay más de 10 coincidencias: escribe más.'],
])('of %i who are called García %i are shown, and whether there are others', async (cuantos, caben, dice) => {
  const garcias = Array.from({ length: cuantos }, (_, lugar) => ({ nombre: `García ${lugar}` }));
  prepararBuscadorDePersonas({ ...BUSCADOR, buscar: async () => garcias, alElegir: () => {} });
  escribir('García');
  await vi.runAllTimersAsync();
  expect(porId('hallados').querySelectorAll('li')).toHaveLength(caben);
  expect(porId('hallados').querySelector('[role="status"]')?.textContent).toBe(dice);
});
