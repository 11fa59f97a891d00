import { render } from 'lit-html';
import { expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { pedirRiesgo } from '../comun/datos/riesgo';
import { vistaDelRiesgo } from './vista';

test.each([
  ['SIN_RIESGO', true],
  ['BAJO', false],
  ['MEDIO', false],
  ['', false],
])('a student whose risk is "%s" has a clean record: %s', async (nivelRiesgo, limpio) => {
  abrirPagina('https://tolmera.tesmor.example/alumnos/ews-soporte.html');
  vi.stubGlobal('fetch', async () => Response.json({ success: true, nivelRiesgo }));
  render(vistaDelRiesgo(await pedirRiesgo()), document.body);
  expect(document.body.textContent?.includes('expediente está limpio')).toBe(limpio);
});
