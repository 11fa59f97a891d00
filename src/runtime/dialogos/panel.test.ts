import { expect, test, vi } from 'vitest';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { escucharDescartes } from './descarte';
import { prepararPanel } from './panel';

vi.stubGlobal('VERSION_ICONOS', '1');

test('a panel takes the focus, closes once and gives the focus back', () => {
  escucharDescartes();
  document.body.innerHTML = `<button id="editar">Editar</button>
    ${panelLateral({ id: 'ficha', titulo: 'Ficha', contenido: html`<input type="hidden"><input id="nombre">` }).markup}`;
  const alCerrar = vi.fn();
  const panel = prepararPanel('ficha', alCerrar);
  const editar = document.getElementById('editar');
  editar?.focus();
  panel.abrir();
  expect(document.activeElement?.id).toBe('nombre');
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  panel.cerrar();
  expect(document.activeElement).toBe(editar);
  expect(alCerrar).toHaveBeenCalledOnce();
});
