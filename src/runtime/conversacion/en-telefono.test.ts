import { expect, test, vi } from 'vitest';
import { ponerGestoAtras } from '../dialogos/gesto-de-prueba';
import { cubrirLista, descubrirLista } from './en-telefono';

test('the gesture that goes back shows the list again, and the next one leaves the page', () => {
  const gestos = ponerGestoAtras();
  const pantalla = document.createElement('main');
  const lista = document.createElement('ul');
  cubrirLista(pantalla, lista);
  gestos[0]?.onclose?.();
  expect(pantalla.className).toBe('');
  cubrirLista(pantalla, lista);
  descubrirLista(pantalla);
  expect(gestos).toHaveLength(2);
  expect(gestos[1]?.destroy).toHaveBeenCalled();
  vi.unstubAllGlobals();
});
