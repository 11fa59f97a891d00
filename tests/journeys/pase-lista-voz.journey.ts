import { abrirClase, activar, fila, guardadas } from './comun/pase-lista';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

test('a teacher says who is missing', async ({ entrarComo, escuela, comprobarAccesibilidad }) => {
  const page = await entrarComo('docente');
  const { decir, fallar } = await oirConSustituto(page);
  await abrirClase(page);
  const herramientas = page.getByLabel('Herramientas', { exact: true });
  await herramientas.selectOption('Pase por voz');
  await expect(page.getByRole('dialog')).toContainText('Activación de clase requerida');
  await page.getByRole('button', { name: 'Cerrar', exact: true }).click();
  await activar(page);

  const nombres = await page.locator('.alumno-nombre').allTextContents();
  await herramientas.selectOption('Pase por voz');
  const panel = page.getByRole('dialog', { name: 'Pase por voz' });
  await panel.getByRole('button', { name: 'Dictar' }).click();
  await expect(panel).toContainText('Escuchando... Dicta los nombres y su asistencia');
  await decir(`${nombres[0]}`, 'y', `${nombres[6]} faltaron`);
  await comprobarAccesibilidad(page);
  await panel.getByRole('button', { name: 'Marcar alumnos' }).click();
  await expect(panel).toContainText('2 alumnos identificados con IA:');
  await fallar();
  await expect(panel).toContainText('Micrófono inactivo o no autorizado. Escribe manualmente.');
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();

  for (const numero of [1, 7])
    await expect(fila(page, numero).getByRole('button', { name: 'Falta' })).toHaveAttribute('aria-pressed', 'true');
  expect(guardadas(escuela)).toEqual([]);
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  expect(guardadas(escuela)[0]?.cuerpo).toMatchObject({ asistencias: [{ estado: 'AUSENTE' }, { estado: 'AUSENTE' }] });
});
