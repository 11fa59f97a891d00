/*
 * Dictates marks to the voice panel through a substitute for speech recognition and follows them
 * from the text to the rows and on to the server. The panel is refused until the class is active,
 * and what it marks is sent only when the teacher saves.
 */
import { abrirClase, activar, fila, guardadas } from './comun/pase-lista';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

test('a teacher says who is missing, and who came late', async ({ entrarComo, escuela, comprobarAccesibilidad }) => {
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
  const marcar = panel.getByRole('button', { name: 'Marcar alumnos' });
  // The mark comes before the first name here, and then nobody is marked, not even the seventh
  // student, whose own phrase is complete.
  await decir('faltó', `${nombres[0]}`, `${nombres[6]} llegó tarde`);
  await marcar.click();
  await expect(panel).toContainText('No se marcó a nadie');
  await comprobarAccesibilidad(page);
  // With the mark after the name both are understood: nombres[0] is number 1 on the list and
  // nombres[6] is number 7.
  await decir(`${nombres[0]}`, 'falta', `${nombres[6]} llegó tarde`);
  await marcar.click();
  await expect(panel).toContainText('2 alumnos identificados con IA:');
  await fallar();
  await expect(panel).toContainText('Micrófono inactivo o no autorizado. Escribe manualmente.');
  await page.keyboard.press('Escape');
  await expect(panel).toBeHidden();

  for (const [numero, marca] of [
    [1, 'Falta'],
    [7, 'Retardo'],
  ] as const)
    await expect(fila(page, numero).getByRole('button', { name: marca })).toHaveAttribute('aria-pressed', 'true');
  // The rows already show both marks, yet nothing has been sent.
  expect(guardadas(escuela)).toEqual([]);
  await page.getByRole('button', { name: 'Guardar cambios' }).click();
  await expect(page.getByText('Guardado', { exact: true })).toBeVisible();
  expect(guardadas(escuela)[0]?.cuerpo).toMatchObject({ asistencias: [{ estado: 'AUSENTE' }, { estado: 'RETARDO' }] });
});
