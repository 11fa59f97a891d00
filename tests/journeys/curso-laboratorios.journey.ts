/*
 * Walks teachers through the practice labs of the course in a browser and checks that their
 * choices move the gauges, scores and explanations as expected. Each test signs in with
 * entrarAlCurso, opens Unidad 3 of a module and works on from there, so the order of steps
 * matters: figures expected later build on choices made earlier. Locators are kept in constants
 * and looked up afresh at each use, so one constant serves before and after the page redraws.
 * Buttons are pressed with Enter instead of clicked, which shows that the labs work from the
 * keyboard.
 */
import { contestar, entrarAlCurso } from './comun/curso';
import { expect, test } from './journey';

test('a teacher decides for three students, and goes on to the exam', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'curso@tesmor.example');
  await page.goto('/brivanta/modulo1.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');

  // A wrong answer must not lock the question: the second press is expected to reach the same
  // feedback box with the right answer.
  await page.getByRole('button', { name: /Un factor push/ }).press('Enter');
  await expect(page.locator('#clasificacionFb')).toContainText('Revisa con atención:');
  await page.getByRole('button', { name: /Un factor pull/ }).press('Enter');
  await expect(page.locator('#clasificacionFb')).toContainText('¡Exacto!');

  const opciones = page.locator('#simOptionsContainer button');
  // A CSS list matches in page order, not in the order written here, so the arrays given to
  // toHaveText rely on permanencia standing before riesgo. The two figures add up to 100 in each
  // state expected: 65 + 35, 45 + 55, 60 + 40.
  const medidores = page.locator('#lblPermanencia, #lblRiesgo');
  const seguir = page.getByRole('button', { name: 'Continuar' });
  await expect(medidores).toHaveText(['65%', '35%']);
  await expect(seguir).toBeHidden();
  // Two options are pressed before the gauges are read, so 45 and 55 are what must stand after
  // both presses, not after the first alone.
  await opciones.first().press('Enter');
  await opciones.last().press('Enter');
  await expect(medidores).toHaveText(['45%', '55%']);
  await expect(page.locator('#simFeedback')).toContainText('El castigo llegó antes que la pregunta:');

  // Each pair is the state after taking the last option of the next decision: 45 goes up to 60,
  // then to 95, then down to 80. The rows follow the order of the decisions and cannot be swapped.
  // Waiting for the focus on the new title keeps the next press from landing on the options of the
  // decision just left.
  for (const [permanencia, riesgo] of [
    [60, 40],
    [95, 5],
    [80, 20],
  ]) {
    await seguir.press('Enter');
    await expect(page.locator('#simNodeTitle')).toBeFocused();
    await opciones.last().press('Enter');
    await expect(medidores).toHaveText([`${permanencia}%`, `${riesgo}%`]);
  }
  await expect(page.getByRole('button', { name: 'Ximena' })).toHaveAttribute('aria-pressed', 'true');
  // After the fourth decision the same button leads out of the lab to the exam, and Unidad 3 has
  // to be marked as completed by then.
  await seguir.press('Enter');
  await expect(page.getByRole('heading', { name: 'Parte A y examen' })).toBeVisible();
  await expect(page.locator('#pillUnidad3')).toHaveClass(/completed/);
});

test('a teacher weighs risk and chooses the files for the audit', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  await page.goto('/brivanta/modulo2.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');

  const porque = page.locator('#fbPatronSTEM');
  await page.getByRole('button', { name: /Racha de inasistencia:/ }).press('Enter');
  await expect(porque).toContainText('No es una racha de inasistencia');
  await page.getByRole('button', { name: /Retardos por transporte:/ }).press('Enter');
  await expect(porque).toContainText('No es un problema de transporte');

  await expect(page.locator('#calcScoreResult')).toHaveText('31 / 100');
  // End takes a range control to its maximum in one key, here 6 failed subjects. That change alone
  // lifts the score from 31 to 50, which must show as yellow.
  await page.getByLabel('Materias reprobadas en el primer parcial').press('End');
  await expect(page.locator('#lblValReprobadas')).toHaveText('6 mat.');
  await expect(page.locator('#calcScoreResult')).toHaveText('50 / 100');
  await expect(page.locator('#calcBadgeResult')).toHaveText('Semáforo amarillo');

  const filas = page.locator('.sandbox-row');
  const elegidos = page.locator('#lblCasosAuditadosCount');
  // The pattern takes either wording of the button, "de" or "para", so one helper can both add a
  // file and give one back. It starts from filas, so once filters are set it finds only rows that
  // passed them.
  const elegir = (nombre: string) =>
    filas.filter({ hasText: nombre }).getByRole('button', { name: /expediente (de|para) auditoría/ });
  await expect(filas).toHaveCount(30);
  // Five files are already chosen at this point, so a sixth is refused in a dialog, whose text
  // contestar returns. Giving Valeria back frees a place, and only then can Renata be taken.
  expect(await contestar(page, () => elegir('Renata').press('Enter'))).toContain('el máximo de 5 casos');
  await expect(elegidos).toHaveText('5 de 5 seleccionados');
  await elegir('Valeria').press('Enter');
  await elegir('Renata').press('Enter');

  await page.getByRole('button', { name: 'Naranja 5' }).press('Enter');
  await page.getByLabel('Patrón de riesgo').selectOption('Ausentismo o rezago STEM');
  // The word is typed with blanks around it and must still find its row. Level, pattern and text
  // work together and cut 30 rows down to one, which is Renata's and still marked as chosen.
  await page.getByLabel('Buscar expedientes').fill(' PROG ');
  await expect(filas).toHaveCount(1);
  await expect(elegir('Renata')).toHaveAttribute('aria-pressed', 'true');
  // The digit is left open but there may be only one, so "Hace 12 días" would fail.
  await expect(filas.locator('[data-label="Última asistencia"]')).toHaveText(/^Hace \d días$/);

  // This relies on the single row left by the filters: with several, the locator would be
  // ambiguous and Playwright would refuse to press.
  await filas.getByRole('button', { name: 'Ver ficha' }).press('Enter');
  const ficha = page.getByRole('dialog', { name: 'Renata Quiroz Balderas' });
  await expect(ficha).toContainText('69 / 100');
  await expect(ficha.locator('tbody tr')).toHaveCount(5);
  await page.keyboard.press('Escape');
  await expect(ficha).toBeHidden();
  await page.getByLabel('Buscar expedientes').fill('nadie');
  await expect(page.getByText('No se encontraron expedientes')).toBeVisible();
});

test('a teacher sorts ten students into levels of support', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  await page.goto('/brivanta/modulo3.html');
  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');

  // Names match by substring, so the colon is what keeps "Caso 1:" from also matching case 10.
  const caso = (numero: number) => page.getByRole('article', { name: `Caso ${numero}:` });
  const elegir = (numero: number, nivel: number) =>
    caso(numero)
      .getByRole('button', { name: `Nivel ${nivel}` })
      .press('Enter');
  const avance = page.locator('#triageScoreBanner');
  await expect(page.getByText('Pendiente', { exact: true })).toHaveCount(10);
  await expect(avance).toBeHidden();

  // Case 3 belongs on level 3, so level 1 gives 0 of 1, or 0%. The second choice replaces the
  // first instead of counting again: the banner still says 1 of 10, and no button keeps the
  // selected-bad class.
  await elegir(3, 1);
  await expect(caso(3)).toContainText('Ajustar criterio');
  await expect(caso(3).getByRole('status')).toContainText('El nivel adecuado es Nivel 3 (intensivo).');
  await expect(avance).toContainText('0% de precisión (0 de 1 clasificados correctamente)');
  await elegir(3, 3);
  await expect(caso(3).getByRole('status')).toContainText('Triaje certero:');
  await expect(caso(3).locator('.selected-bad')).toHaveCount(0);
  await expect(avance).toContainText('Has evaluado 1 de 10 casos.');

  // Case 3 is already right, and four of these nine belong on level 1, so 1 + 4 = 5 of 10, or 50%.
  // The lab counts as completed once ten cases are answered, even with half of them wrong.
  for (const numero of [1, 2, 4, 5, 6, 7, 8, 9, 10]) await elegir(numero, 1);
  await expect(avance).toContainText('50% de precisión (5 de 10 clasificados correctamente)');
  await expect(avance).toContainText('¡Laboratorio completado!');
  // The less-than sign has to arrive as text; read as markup, it could swallow what follows.
  await expect(caso(10)).toContainText('(<30)');
});

test('a teacher answers three people who are hard to talk to', async ({ page, escuela }) => {
  // The size is set before signing in, so the classroom is laid out for a narrow screen from the
  // start. A ratio of 1 asks for the whole link to be visible without scrolling.
  await page.setViewportSize({ width: 360, height: 640 });
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  const ingresar = page.getByRole('link', { name: 'Ingresar' });
  await expect(ingresar).toBeInViewport({ ratio: 1 });
  await ingresar.click();
  const reactivo = page.getByRole('region', { name: /^Julián no entregó/ });
  // Unlike the sorting of cases, this question takes one answer: its three buttons are disabled
  // afterwards.
  await reactivo.getByRole('button').last().press('Enter');
  await expect(reactivo.getByRole('status')).toContainText('La respuesta restaurativa es la B.');
  await expect(reactivo.getByRole('button', { disabled: true })).toHaveCount(3);

  await page.getByRole('button', { name: 'Unidad 3', exact: true }).press('Enter');
  const medidor = page.locator('#lblRoleplayScore');
  const comentario = page.locator('#roleplayFeedback');
  const responder = (enfoque: RegExp) => page.getByRole('button', { name: enfoque }).press('Enter');
  // The gauge is expected to read 50, then 35 after the permissive answer, 75 after the second
  // scenario and 100 after the third.
  await expect(medidor).toHaveText('Nivel de empatía del orientador: 50%');
  await responder(/Permisivo/);
  await expect(medidor).toContainText('35%');
  await expect(comentario).toContainText('Intervención con alto riesgo de conflicto');
  await expect(page.locator('#roleplayOptionsContainer button:disabled')).toHaveCount(3);

  // No locator names the button here. Tab, from wherever the answer left the focus, has to reach
  // the control that goes on, so a change in tab order breaks this step.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: /^Escenario 2/ })).toBeFocused();
  await expect(comentario).toBeHidden();
  await responder(/Restaurativo/);
  await expect(medidor).toContainText('75%');
  await expect(comentario).toContainText('Excelente intervención dialógica');

  await page.getByRole('button', { name: 'Prof. Arturo' }).press('Enter');
  await responder(/Restaurativo/);
  await expect(medidor).toContainText('100%');
  await expect(comentario).toContainText('Has explorado los 3 escenarios del laboratorio de diálogo.');
  // With the three scenarios explored there is nowhere left to go, so the comment must offer no
  // button.
  await expect(comentario.getByRole('button')).toHaveCount(0);
});
