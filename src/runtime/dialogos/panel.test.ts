import { expect, test, vi } from 'vitest';
import { html } from '../../pages/html';
import { panelLateral } from '../../pages/panel';
import { escucharDescartes } from './descarte';
import { ponerGestoAtras } from './gesto-de-prueba';
import { prepararPanel } from './panel';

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

test('on phones the gesture that goes back closes the panel, as often as it takes', () => {
  const gestos = ponerGestoAtras();
  document.body.innerHTML = panelLateral({ id: 'ficha', titulo: 'Ficha', contenido: html`<input>` }).markup;
  const capa = document.getElementById('ficha');
  const preguntar = (evento: Event) => evento.stopPropagation();
  capa?.addEventListener('click', preguntar, { capture: true, once: true });
  prepararPanel('ficha').abrir();
  gestos.at(-1)?.onclose?.();
  expect(capa?.classList.contains('hidden')).toBe(false);
  gestos.at(-1)?.onclose?.();
  expect(capa?.classList.contains('hidden')).toBe(true);
  expect(gestos).toHaveLength(2);
  vi.unstubAllGlobals();
});
