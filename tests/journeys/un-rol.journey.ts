/*
 * Takes one administrativo session through the admin pages and checks what the role may and may
 * not do. The student records offer editing but neither deleting nor adding, the attendance page
 * gives way to a plain heading, and the menu still leads to the billing pages and home.
 */
import { retener } from './comun/retener';
import { expect, test } from './journey';

test('a clerk finds what the role may do, and reads kindly what it may not', async ({ entrarComo }) => {
  const page = await entrarComo('administrativo');
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Ver registros generales' }).click();
  const editar = page.getByRole('button', { name: /^Editar datos de / }).first();
  await expect(editar).toHaveAttribute('title', 'Editar');
  await expect(page.getByRole('button', { name: /^Eliminar a |Agregar alumno/ })).toHaveCount(0);

  const menu = page.getByRole('navigation', { name: 'Menú principal' });
  await expect(menu.getByRole('button', { name: 'Asistencia' })).toBeHidden();
  const seNiegan = await retener(page, '**/api/asistencia-plantel/**');
  await page.goto('/admin/asistencia-plantel.html');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Esta sección no está disponible para tu cuenta');
  await seNiegan();
  const error = page.getByText('Error al cargar datos del plantel');
  // Waits until the notice is in the page, because isVisible below also answers false for an
  // element that is not there yet.
  await expect(error).toBeAttached();
  expect(await error.isVisible()).toBe(false); // at once: notices go by themselves

  await menu.getByRole('button', { name: 'Cobranza' }).click();
  await menu.getByRole('link', { name: 'Estado cuenta' }).click();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText(/Estados? de cuenta/);
  await menu.getByRole('link', { name: 'Corte caja' }).click();
  const camino = page.locator('header p', { hasText: 'Dashboard' });
  // With useInnerText the rendered text is compared, so parts hidden by styles do not count.
  await expect(camino).toHaveText('Dashboard / Corte de caja', { useInnerText: true });
  await menu.getByRole('link', { name: 'Inicio' }).click();
  await expect(page).toHaveURL(/\/admin\/dashboard\.html$/);
  await expect(page.getByRole('link', { name: /^Finanzas/ })).toBeHidden();
});
