import { beforeEach, expect, test } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { prepararTarjetas } from './tarjetas';

const CLAVE = 'tesmor_profesor_widgets_config';

beforeEach(() => {
  abrirPagina('https://secundaria7.tesmor.example/profesor/dashboard.html');
  document.body.innerHTML = `<div id="clases"></div><div id="salud"></div>
    <button id="btn-tarjetas"></button>
    <div id="modal-tarjetas" class="hidden"><p id="tarjetas-activas"></p>
    ${['clases', 'salud', 'de-antes'].map((id) => `<input type="checkbox" name="${id}">`).join('')}
    <button id="btn-guardar-tarjetas"></button><button id="btn-restaurar-tarjetas"></button></div>`;
});

const visibles = () => ['clases', 'salud'].filter((id) => !document.getElementById(id)?.classList.contains('hidden'));
const activas = () => document.getElementById('tarjetas-activas')?.textContent;
const pulsar = (selector: string) => document.querySelector<HTMLElement>(selector)?.click();

test('a card is hidden once that is saved, and comes back with all others', () => {
  localStorage.setItem(CLAVE, '{"salud":false}');
  prepararTarjetas();
  expect([visibles(), activas()]).toEqual([['clases'], '1 módulos activos']);
  pulsar('[name=clases]');
  expect(visibles()).toEqual(['clases']);
  pulsar('#btn-guardar-tarjetas');
  expect(visibles()).toEqual([]);
  expect(JSON.parse(localStorage.getItem(CLAVE) ?? '')).toEqual({ clases: false, salud: false, 'de-antes': true });
  pulsar('#btn-restaurar-tarjetas');
  expect([visibles(), activas(), localStorage.getItem(CLAVE)]).toEqual([
    ['clases', 'salud'],
    '2 módulos activos',
    null,
  ]);
});
