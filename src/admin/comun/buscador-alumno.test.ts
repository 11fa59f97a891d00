import { expect, test, vi } from 'vitest';
import { campo, estaAbierto } from '../../runtime/elementos';
import { prepararBuscadorDePersonas } from './buscador-alumno';

test('who types a whole number and Enter has chosen: the list does not open again over the next fields', async () => {
  vi.useFakeTimers();
  document.body.innerHTML = '<input id="caja"><div id="hallados" class="hidden"></div>';
  const elegidas: string[] = [];
  prepararBuscadorDePersonas({
    caja: 'caja',
    hallados: 'hallados',
    buscar: async (nombre) => [{ nombre }],
    detalle: String,
    siNoHayNadie: 'Nadie',
    alElegir: ({ nombre }) => elegidas.push(nombre),
  });
  campo('caja').value = 'P0001';
  campo('caja').dispatchEvent(new Event('input'));
  campo('caja').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  await vi.runAllTimersAsync();
  expect([elegidas, estaAbierto('hallados')]).toEqual([['P0001'], false]);
  vi.useRealTimers();
});
