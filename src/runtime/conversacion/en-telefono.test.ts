import { expect, test, vi } from 'vitest';
import { cubrirLista, descubrirLista } from './en-telefono';

test('the gesture that goes back shows the list again, and the next one leaves the page', () => {
  const gestos: { onclose?: () => void; destroy: () => void }[] = [];
  const gesto = class {
    destroy = vi.fn();
    constructor() {
      gestos.push(this);
    }
  };
  vi.stubGlobal('CloseWatcher', gesto);
  vi.stubGlobal('matchMedia', () => ({ matches: true }));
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
