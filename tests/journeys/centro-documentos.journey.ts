import { readFile } from 'node:fs/promises';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

test('an official paper is about the student or the class that was chosen, and a refusal keeps what was filled in', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('control');
  const [ana, otro] = tienda.alumnosDe({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  if (!ana || !otro) throw new Error('the class is empty');
  const page = await entrarComo('control');
  await page.goto('/admin/centro-documentos.html');
  await page.getByRole('button', { name: /Constancia de estudios/ }).click();

  const caja = page.getByLabel('Alumno');
  const generar = page.getByRole('button', { name: 'Generar PDF' });
  const elegir = async (control: string) => {
    await caja.fill(control);
    await page.locator('#alumno-results').getByRole('button', { name: control }).click();
  };
  /** Closes the list of who was found: on a slow machine it is open by now, over the button. */
  const salir = () => caja.press('Tab');
  await elegir(otro.Nro_de_Control);
  await caja.fill(ana.Nombre_Completo);
  await salir();
  await generar.click();
  await expect(page.locator('.tesmor-toast')).toContainText('Complete el campo "Alumno"');

  await expect(page.locator('#alumno-results').getByRole('button')).toHaveText(new RegExp(ana.Nro_de_Control));
  await caja.press('Escape');
  await expect(page.locator('#alumno-results')).toBeHidden();
  await expect(caja).toHaveValue(ana.Nombre_Completo);

  await caja.fill('');
  await caja.pressSequentially(ana.Nro_de_Control);
  await salir();
  escuela.fallar({ metodo: 'POST', ruta: '/api/documentos/generar', estado: 503, cuerpo: { message: 'Sin papel.' } });
  await generar.click();
  await expect(page.locator('.tesmor-toast').filter({ hasText: 'Sin papel.' })).toBeVisible();
  await expect(caja).toHaveValue(new RegExp(ana.Nro_de_Control));

  const bajada = page.waitForEvent('download');
  await generar.click();
  const archivo = await bajada;
  expect(archivo.suggestedFilename()).toBe('Constancia de estudios 2026-10-13.pdf');
  expect(await readFile(await archivo.path(), 'latin1')).toContain(ana.Nro_de_Control);
  await teclear(caja, otro.Nro_de_Control); // the next student's paper
  await expect(caja).toHaveValue(otro.Nro_de_Control);
  await page.reload();
  await expect(page.locator('#historial')).toContainText('Constancia de estudios');

  await page.getByRole('button', { name: /Lista de grupo/ }).click();
  await page.getByLabel('Grupo', { exact: true }).selectOption('A');
  await generar.click();
  await expect(page.locator('.tesmor-toast').last()).toContainText('Complete el campo "Grado"');
  await page.getByLabel('Grado', { exact: true }).selectOption('1');
  await page.getByLabel('Turno', { exact: true }).selectOption('MAT');
  const lista = page.waitForEvent('download');
  await generar.click();
  const nombres = await readFile(await (await lista).path(), 'latin1');
  const [deTercero] = tienda.alumnosDe({ Id_Grado: '3', Id_Grupo: 'A', Id_Turno: 'MAT' });
  expect([ana, otro, deTercero].map((uno) => nombres.includes(uno?.Nro_de_Control ?? ''))).toEqual([true, true, false]);
});
