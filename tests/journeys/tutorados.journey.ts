/*
 * Follows a teacher who chooses groups from the catalogue, and then one who reads their figures.
 * The tests work through the page, and use the store for what a colleague does meanwhile. The
 * first goes from no group to two and back to none, so its steps depend on each other. The second
 * switches between two groups while answers fail or come late, and checks that selector, list and
 * level filter agree.
 */
import type { Page } from '@playwright/test';
import { dejarGrupo, tomarGrupo, tutoriasDe } from '../../local-server/tienda/personas/tutorias';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const TUTORADOS = '/profesor/tutorados.html';
const DE_LA_TARDE = 'Quinto Semestre A Vespertino';
const renglon = (page: Page, grupo: string) => page.locator('#catalogo li').filter({ hasText: grupo });

test('a teacher takes a free group, takes one over from a colleague, and gives both up', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente.nuevo');
  const dialogo = (titulo: string) => page.getByRole('dialog', { name: titulo });
  // Filters the recorded requests anew at each call, so it counts the attempts made up to that
  // moment, refused ones included.
  const nuevas = () => escuela.peticiones.filter(({ camino }) => camino === '/api/tutorados/seleccionar-grupo');
  await page.goto(TUTORADOS);
  await expect(page.getByLabel('Grupo', { exact: true })).toHaveText('Sin grupos asignados');
  await page.getByRole('button', { name: 'Elegir un grupo' }).click();
  // A click needs a single match, so the catalogue must offer just one free group, Quinto Semestre
  // B.
  const libre = page.getByRole('button', { name: 'Seleccionar como mi grupo' });
  await expect(libre).toBeVisible();

  await test.step('a colleague who was faster has it, and the list says so', async () => {
    const { tienda, cuenta } = escuela.escuelas.cuenta('docente');
    // Also narrows the type: persona is used below as that of a teacher.
    if (cuenta.portal !== 'profesor') throw new Error('docente is no teacher');
    // The colleague takes the group in the store after the list was loaded, so the page still
    // offers a group that is gone.
    tomarGrupo(tienda, cuenta.persona, { Id_Grado: '5', Id_Grupo: 'B', Id_Turno: 'MAT' });
    await libre.click();
    await expect(dialogo('No se pudo asignar el grupo')).toContainText('Este grupo ya tiene tutor');
    await page.getByRole('button', { name: 'Aceptar' }).click();
    await expect(renglon(page, 'Quinto Semestre B')).toContainText('Reasignar a mí');
    // Gives back the colleague's last group, the one just taken, so that the steps below find it
    // free again.
    dejarGrupo(tienda, cuenta.persona, tutoriasDe(tienda, cuenta.persona).at(-1)?.Id_Asignacion ?? '');
    // Closing and reopening the catalogue brings up a list in which the group is free; the open
    // one still names the colleague.
    await page.keyboard.press('Escape');
    await page.getByRole('button', { name: 'Elegir un grupo' }).click();
  });

  await libre.click();
  await expect(page.getByLabel('Grupo', { exact: true })).toContainText('Quinto Semestre B');
  await expect(page.getByText(/^No\. \d+$/).first()).toBeVisible();

  await page.getByRole('button', { name: 'Elegir grupos' }).click();
  // The two words don't stand side by side in 'Quinto Semestre A Vespertino', so they have to be
  // looked for separately.
  await page.getByPlaceholder('Grado, grupo, turno o tutor').fill('quinto vespertino');
  await expect(page.locator('#catalogo li')).toHaveCount(1);
  const colega = await renglon(page, DE_LA_TARDE).locator('.tesmor-badge').innerText();
  await page.getByRole('button', { name: 'Reasignar a mí' }).click();
  await expect(dialogo('Reasignar grupo tutorado')).toContainText(
    `El grupo Quinto Semestre A (Vespertino) se encuentra asignado actualmente al docente ${colega.trim()}.`,
  );
  await page.getByRole('button', { name: 'Cancelar' }).click();
  // The two are the refused attempt and the successful one; a cancelled reassignment must send
  // nothing.
  expect(nuevas()).toHaveLength(2);
  await page.getByRole('button', { name: 'Reasignar a mí' }).click();
  await page.getByRole('button', { name: 'Sí, reasignar a mi cuenta' }).click();
  await expect(page.getByLabel('Grupo', { exact: true }).locator('option')).toHaveCount(2);

  await page.getByRole('button', { name: 'Elegir grupos' }).click();
  for (const grupo of [DE_LA_TARDE, 'Quinto Semestre B']) {
    await renglon(page, grupo).getByRole('button', { name: 'Desvincular' }).click();
    await page.getByRole('button', { name: 'Sí, desvincular' }).click();
    await expect(renglon(page, grupo)).toContainText('Sin tutor asignado');
  }
  await page.keyboard.press('Escape');
  await expect(page.getByRole('heading', { name: 'Aún no acompañas a ningún grupo' })).toBeVisible();
});

test('figures, students and selector always speak of the same group', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente', { viewport: { width: 360, height: 740 } });
  await page.goto(TUTORADOS);
  const grupo = page.getByLabel('Grupo', { exact: true });
  const alumno = page.getByText('Juan Carlos Peña Bautista');
  await expect(alumno).toBeVisible();
  // He is not at this level, so his being visible later also tells that the filter was reset.
  await page.getByLabel('Todos los niveles').selectOption('Crítico');
  await expect(alumno).toBeHidden();

  const cuerpo = { success: false, message: 'Servidor en mantenimiento.' };
  escuela.fallar({ metodo: 'GET', ruta: '/api/tutorados/metricas', estado: 500, cuerpo });
  const [primero = '', segundo = ''] = await grupo.locator('option').allInnerTexts();
  await grupo.selectOption(segundo);
  await expect(page.locator('.tesmor-toast')).toContainText(['Error al procesar métricas']);
  // Without figures for the second group the selector has to go back to the first, whose students
  // are still listed.
  await expect(grupo.locator('option:checked')).toHaveText(primero);

  // The answer for the second group comes after the teacher has gone back to the first one.
  const llegaTarde = await retener(page, /tutorados\/metricas.*idGrupo=C/, 1);
  // The request for the second group is held, the teacher returns to the first, and then the old
  // answer arrives. Were it not dropped, the list would show group C under the name of the first.
  await grupo.selectOption(segundo);
  await grupo.selectOption(primero);
  await llegaTarde();
  await expect(alumno).toBeVisible();
  await expect(page.getByLabel('Todos los niveles')).toHaveValue('');
  // Nothing is held this time, so the switch has to succeed; it shows that he really is missing
  // from the second group.
  await grupo.selectOption(segundo);
  await expect(alumno).toBeHidden();

  await page
    .getByRole('button', { name: /^Ver ficha de/ })
    .first()
    .click();
  await expect(page.getByRole('dialog', { name: 'Ficha del alumno' })).toContainText('Tendencia:');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: 'Ficha del alumno' })).toBeHidden();

  const chat = page.getByRole('link', { name: /^Chat con el tutor de/ }).first();
  // Splitting 'Chat con el tutor de ' plus a name at 'tutor de ' leaves the name as the second
  // part, which the chat must then show.
  const [, suyo = ''] = (await chat.getAttribute('aria-label'))?.split('tutor de ') ?? [];
  await chat.click();
  await expect(page.locator('#chat-alumno-nombre')).toHaveText(suyo);
  await expect(page.getByRole('textbox', { name: 'Mensaje', exact: true })).toBeVisible();
});
