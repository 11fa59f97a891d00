import { expect, test } from 'vitest';
import { porId } from '../elementos';
import { recogerLoEscrito } from './escrito-temprano';

test('what somebody wrote and chose while the screen was still on its way stays, and the screen hears of it', () => {
  document.body.innerHTML = `
    <form id="filtros">
      <input id="desde" type="date"><input id="buscar">
      <input id="activos" type="checkbox">
      <select id="grado"><option value=""></option><option value="2"></option></select>
    </form>`;
  const desde = porId('desde', HTMLInputElement);
  const activos = porId('activos', HTMLInputElement);
  const grado = porId('grado', HTMLSelectElement);
  window._tesmorEscritos = new Set([desde, activos, grado]);
  desde.value = '2026-09-07';
  activos.checked = true;
  grado.value = '2';

  const devolver = recogerLoEscrito();
  const oidos: string[] = [];
  porId('filtros').addEventListener('change', ({ target }) => oidos.push((target as Element).id));
  desde.value = '2026-10-01';
  porId('buscar', HTMLInputElement).value = 'de la dirección';
  porId('filtros', HTMLFormElement).reset();
  grado.remove();
  devolver();

  expect([desde.value, activos.checked]).toEqual(['2026-09-07', true]);
  expect(oidos).toEqual(['desde', 'activos']);
});
