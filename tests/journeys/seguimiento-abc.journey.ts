import type { Page } from '@playwright/test';
import { intervenir } from '../../local-server/tienda/riesgo/intervenciones';
import { retener } from './comun/retener';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const SEGUIMIENTO = '/admin/Seguimiento_ABC';

const dialogo = (page: Page, texto: string) => page.getByRole('dialog').filter({ hasText: texto });

test('an urgent student gets help: somebody acts once, follows it up and writes down that he stayed', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  const page = await entrarComo('direccion');
  await page.goto(`${SEGUIMIENTO}/index.html`);
  await page.getByRole('link', { name: 'Urgentes' }).click();
  await expect(page.getByLabel('Todos los riesgos')).toHaveValue('CRITICO');
  await expect(page.getByLabel('Sin atención')).toBeChecked();
  const casos = page.getByRole('link', { name: /^Ver: / });
  const atendido = tienda.alumnos.get(Number((await casos.first().getAttribute('href'))?.match(/\d+$/)));
  if (!atendido) throw new Error('nobody is urgent');
  const llamada = { Tipo_Intervencion: 'LLAMADA_TUTOR', Motivo_Intervencion: 'Faltas', Descripcion_Accion: null };
  intervenir(tienda, atendido, { ...llamada, proximaFecha: null });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))); // back from the tab with his case
  await expect(page.getByRole('link', { name: `Ver: ${atendido.Nombre_Completo}` })).toBeHidden();
  await casos.first().click();

  await page.getByRole('button', { name: 'Nueva acción' }).click();
  const accion = page.getByRole('dialog', { name: 'Nueva acción' });
  await accion.getByRole('button', { name: 'Guardar' }).click();
  await dialogo(page, 'El motivo es obligatorio.').getByRole('button', { name: 'Aceptar' }).click();
  await accion.getByLabel('Motivo').fill('Faltas seguidas');
  escuela.fallar({ metodo: 'POST', ruta: '/api/ews/intervencion', perder: 'respuesta' });
  await accion.getByRole('button', { name: 'Guardar' }).dblclick();
  await expect(accion).toBeHidden();
  const renglones = page.getByRole('region', { name: 'Intervenciones' }).getByRole('listitem');
  await expect(renglones).toHaveText(/ABIERTA.*Faltas seguidas/s);
  const [{ Id_Alumnado } = { Id_Alumnado: 0 }] = tienda.intervenciones;
  expect(tienda.intervenciones.filter((una) => una.Id_Alumnado === Id_Alumnado)).toHaveLength(1);

  await renglones.getByRole('button', { name: 'Seguimiento' }).click();
  const seguimiento = page.getByRole('dialog', { name: 'Seguimiento' });
  await seguimiento.getByLabel('Descripción').fill('Volvió a clases');
  await seguimiento.getByLabel('Próxima fecha').pressSequentially('1030');
  await page.keyboard.press('Enter');
  await expect(seguimiento).toContainText('Este dato no es válido.');
  await page.keyboard.type('2026');
  await seguimiento.getByRole('button', { name: 'Guardar' }).click();
  await expect(renglones).toContainText('EN SEGUIMIENTO');
  await renglones.getByRole('button', { name: 'Cerrar' }).click();
  escuela.estorbar(({ camino }) => (camino.endsWith('/cerrar') ? { perder: 'respuesta' } : undefined));
  await page.locator('#btn-confirmar-cierre').click();
  await dialogo(page, 'Error de conexión.').getByRole('button', { name: 'Aceptar' }).click();
  await expect(renglones).toContainText('RESUELTA');
  await expect(renglones.getByRole('button')).toHaveCount(0);
});

test('other weights count once the engine has run; without the settings nothing can be saved over them', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('admin');
  const guardar = page.locator('#btn-guardar-config');
  escuela.fallar({ metodo: 'GET', ruta: '/api/ews/config', estado: 500 });
  await page.goto(`${SEGUIMIENTO}/configuracion.html`);
  const reintentar = page.getByRole('button', { name: 'Reintentar' });
  await expect(reintentar).toBeVisible();
  await expect(guardar).toBeDisabled();
  await reintentar.click();
  await expect(page.getByLabel('Monto deuda')).toHaveValue('2500');

  await page.getByLabel('Deuda', { exact: true }).fill('20');
  await expect(page.locator('#peso-total')).toHaveText('110%');
  await guardar.click();
  await dialogo(page, 'Actualmente suman 110%').getByRole('button', { name: 'Aceptar' }).click();
  await page.getByLabel('Asistencia plantel').fill('25');
  await teclear(page.getByLabel('Monto deuda'), '0');
  await page.keyboard.press('Control+s');
  await dialogo(page, 'Configuración guardada exitosamente.').getByRole('button', { name: 'Aceptar' }).click();
  await expect(guardar).toHaveText('Guardar cambios');
  await expect(page.getByLabel('Monto deuda')).toHaveValue('5000');

  const colega = await entrarComo('direccion');
  await colega.goto(`${SEGUIMIENTO}/configuracion.html`);
  await teclear(colega.getByLabel('Días análisis'), '45');
  await colega.getByLabel('Incidencias').fill('10');
  await colega.getByLabel('Reprobadas').fill('5');
  await colega.keyboard.press('Control+s');
  await expect(dialogo(colega, 'Configuración guardada exitosamente.')).toBeVisible();
  await teclear(page.getByLabel('Faltas consecutivas'), '4');
  const contesta = await retener(page, '**/api/ews/config');
  await page.keyboard.press('Control+s');
  await expect(page.getByRole('button', { name: 'Guardando...' })).toBeVisible();
  await page.keyboard.type('0');
  await contesta();
  await dialogo(page, 'Configuración guardada exitosamente.').getByRole('button', { name: 'Aceptar' }).click();
  await expect(page.getByLabel('Días análisis')).toHaveValue('45');
  await expect(page.getByLabel('Faltas consecutivas')).toHaveValue('4');
  await page.getByLabel('Incidencias').fill('5');
  await page.getByLabel('Reprobadas').fill('10');
  await colega.getByRole('button', { name: 'Aceptar' }).click();
  await colega.getByLabel('Incidencias').fill('15');
  await colega.getByLabel('Deuda', { exact: true }).fill('15');
  await colega.keyboard.press('Control+s');
  await colega.getByRole('button', { name: 'Aceptar' }).click();
  await guardar.click();
  await dialogo(page, 'Otra persona los cambió mientras tanto.').getByRole('button', { name: 'Aceptar' }).click();

  await page.goto(`${SEGUIMIENTO}/index.html`);
  const scores = page.locator('#criticos tbody');
  await expect(scores).toContainText('0.95');
  const antes = await scores.innerText();
  await page.getByRole('button', { name: 'Ejecutar motor' }).click();
  await dialogo(page, '¿Ejecutar el motor').getByRole('button', { name: 'Ejecutar motor' }).click();
  await dialogo(page, 'Motor ejecutado.').getByRole('button', { name: 'Aceptar' }).click();
  await expect(page.locator('#ejecuciones tbody tr').first()).toContainText('MANUAL');
  await expect(scores).not.toHaveText(antes, { useInnerText: true });
});

test('a profile without a student says so, and asks the server for nobody', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('direccion');
  await page.goto(`${SEGUIMIENTO}/perfil-alumno.html`);
  await expect(dialogo(page, 'No se especificó el ID del alumno.')).toBeVisible();
  for (const id of ['..', '1']) {
    await page.goto(`${SEGUIMIENTO}/perfil-alumno.html?id=${id}`);
    await expect(page.getByRole('heading', { name: 'Alumno no encontrado' })).toBeVisible();
  }
  await page.keyboard.press('Control+n');
  await expect(dialogo(page, 'Nueva acción')).toBeHidden();
  const pedidos = escuela.peticiones.map(({ camino }) => camino).filter((camino) => camino.startsWith('/api/ews/'));
  expect(pedidos).toEqual(['/api/ews/alumno/1/perfil']);
});
