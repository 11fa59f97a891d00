/*
 * One journey with two pages: the office filters its attendance board by group, a late student
 * comes in at the kiosk, and the board counts one more after a refresh. The figure read before the
 * entry is the measure for the one after it, so the filter must have taken effect by then.
 */
import { alumnoEnClase } from './comun/aula';
import { leerCifra } from './comun/cifras';
import { leerConUsb } from './comun/teclas';
import { expect, test } from './journey';

test('the office sees who has come in, group by group, and goes on to put the day right', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('direccion');
  await page.goto('/admin/dashboard.html');
  await page.locator('#sidebar').getByRole('button', { name: 'Asistencia' }).click();
  await page.getByRole('link', { name: 'Asistencia plantel' }).click();
  const presentes = page.locator('#presentes');
  await expect(presentes).toHaveText(/\d/);

  await page.getByLabel('Todos los grupos').selectOption('A');
  // 184 is the figure without the filter. Reading before it has gone would compare the whole
  // school with one group.
  await expect(presentes).not.toHaveText('184');
  const antes = await leerCifra(presentes);
  const kiosco = await entrarComo('prefectura');
  await kiosco.goto('/admin/kiosco-acceso.html');
  await leerConUsb(kiosco, alumnoEnClase(escuela).persona.Nro_de_Control);
  await expect(kiosco.getByText('ENTRADA CON RETARDO', { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Actualizar' }).click();
  await expect(presentes).toHaveText(String(antes + 1));

  await page.getByRole('checkbox', { name: 'Ver el reverso de Inasistencias' }).click();
  await expect(page.getByRole('link', { name: 'Revisar justificaciones' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Gestionar asistencia' })).toBeVisible();
});
