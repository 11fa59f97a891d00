import { expect, test } from 'vitest';
import { aplicarPermisosALaPagina } from '../../../shell/permisos/controles';
import { Permisos } from '../../../shell/permisos/permisos';
import { expediente } from './marcado';

test.each([
  [
    'who may see money',
    { alumnos: true, finanzas_hub: true },
    ['Información', 'Financiero', 'Asistencia', 'Historial'],
  ],
  ['others', { alumnos: true }, ['Información', 'Asistencia']],
])('the record shows %s these tabs', (_, permisos, esperadas) => {
  document.body.innerHTML = expediente.markup;
  window.TesmorPermissions = new Permisos('5', permisos);
  aplicarPermisosALaPagina();
  const visibles = [...document.querySelectorAll<HTMLElement>('[role="tab"]')].filter(
    ({ style }) => style.display !== 'none',
  );
  expect(visibles.map(({ textContent }) => textContent?.trim())).toEqual(esperadas);
});
