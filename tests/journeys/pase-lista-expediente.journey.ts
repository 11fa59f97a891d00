/*
 * Covers what a teacher does from the roll besides marking: finding pupils who are at school but
 * not in class, reading a file, referring a pupil, taking the roll away as spreadsheet or paper,
 * and starting a behaviour entry. The tests work through the page and compare it with the local
 * school's store and recorded requests, which both sides share. Some prepare that store before the
 * page opens, and the referral is followed into a second role's session. Saves and replies are
 * delayed or refused on purpose, to show that neither text nor marks get lost on the way.
 */
import { guardarMarcas } from '../../local-server/tienda/asistencia/clases';
import { estaEvadido } from '../../local-server/tienda/asistencia/evasion';
import { alumnoEnClase } from './comun/aula';
import { contarHojas } from './comun/papel';
import {
  API,
  abrirClase,
  activar,
  descargarExcel,
  elegirDelMenu,
  fila,
  guardadas,
  marcar,
  TELEFONO,
} from './comun/pase-lista';
import { retener } from './comun/retener';
import { expect, test } from './journey';

test('a teacher finds who is at school but not in class, and reads his file', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  await abrirClase(page);
  await page.locator('#btn-banner-ver-evasion').click();
  const radar = page.getByRole('dialog', { name: 'Radar de evasión' });
  await expect(radar.getByRole('link', { name: 'Llamar tutor' }).first()).toHaveAttribute('href', /^tel:/);
  // The name is taken from the radar before the file opens, so the next check proves that the file
  // belongs to the same pupil. It is joined to "Matrícula:" without a space because text content
  // runs neighbouring elements together.
  const nombre = await radar.locator('strong').first().textContent();
  await comprobarAccesibilidad(page);
  await radar.getByRole('button', { name: 'Ver expediente' }).first().click();
  const expediente = page.getByRole('dialog', { name: 'Expediente 360°' });
  await expect(expediente).toContainText(`${nombre}Matrícula:`);
  // Each tab is paired with a text its panel must show. For "Bitácora" the pattern /./ asks only
  // that the panel is not empty, as its entries vary.
  for (const [pestana, texto] of [
    ['Asistencia', 'Clases'],
    ['Notas', 'Periodo 1'],
    ['Riesgo', 'Nivel de riesgo: '],
    ['Bitácora', /./],
    ['Ficha', 'CURP'],
  ] as const) {
    await expediente.getByRole('tab', { name: pestana }).click();
    await expect(expediente.getByRole('tabpanel')).toContainText(texto);
    await comprobarAccesibilidad(page);
  }
  // One Escape closes one dialog: the radar goes first and the file stays, so a second press is
  // needed.
  await page.keyboard.press('Escape');
  await expect(radar).toBeHidden();
  await expect(expediente).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(expediente).toBeHidden();
});

test('whom the teacher marks absent although he came to school is in the radar soon, and no row moves by it', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, leccion } = alumnoEnClase(escuela);
  const fecha = escuela.reloj.hoy();
  // Pupils whom the radar would already report are marked present in the store before the page
  // opens. The count then starts from nobody, and the 1 expected below can only be pupil 3.
  const evadidos = tienda.alumnosEnClase(leccion, fecha).filter((uno) => estaEvadido(tienda, leccion, fecha, uno));
  const presentes = evadidos.map((alumno) => ({ alumno, estado: 'PRESENTE' as const }));
  guardarMarcas(tienda, leccion, fecha, presentes);
  const page = await entrarComo('docente', { viewport: { width: 1200, height: 650 } });
  const guardado = page.getByText('Guardado', { exact: true });
  await page.route('**/pase-lista-herramientas.html', async (ruta) => {
    await guardado.waitFor(); // on a slow line the tools come after the marks
    await ruta.continue();
  });
  await abrirClase(page);
  await activar(page);
  await page.getByRole('button', { name: 'Descartar' }).click();
  await marcar(page, 3, 'Falta');
  await expect(guardado).toBeVisible();
  // Takes the top edge of each row, measured from the window, so both a shifted layout and a
  // scroll would change the list.
  const alturas = () =>
    page.locator('.alumno-row').evaluateAll((filas) => filas.map((fila) => fila.getBoundingClientRect().y));
  // Measured once the mark is saved and before the radar's count is awaited; a banner that pushed
  // the rows down would show as a difference.
  const antes = await alturas();
  await expect(page.locator('#banner-radar-evasion')).toHaveText(/Evasión: 1/);
  expect(await alturas()).toEqual(antes);
});

test('a referral that the server cannot take stays on the screen until it can', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await elegirDelMenu(page, 4, 'CANALIZAR');
  const panel = page.getByRole('dialog', { name: 'Canalizar alumno' });
  await panel.getByLabel('Área').selectOption('Trabajo social');
  await panel.getByLabel('Observaciones').fill('Llega sin desayunar.');
  // With text typed in, Escape brings up a question instead of closing the form, and "Seguir
  // escribiendo" returns to it.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Seguir escribiendo' }).click();
  // Only the first attempt is refused. The form must stay open with its text, and the row must not
  // yet say "Canalizado".
  escuela.fallar({ metodo: 'POST', ruta: `${API}/canalizar`, veces: 1, estado: 503 });
  await panel.getByRole('button', { name: 'Enviar canalización' }).click();
  await expect(page.getByText('No se envió la canalización')).toBeVisible();
  await expect(panel.getByLabel('Observaciones')).toHaveValue('Llega sin desayunar.');
  await expect(fila(page, 4)).not.toContainText('Canalizado');

  // Holds the second attempt's reply until contesta is called, so the panel can be closed and
  // another question opened while the request is under way.
  const contesta = await retener(page, `**${API}/canalizar`);
  await panel.getByRole('button', { name: 'Enviar canalización' }).click();
  await page.keyboard.press('Escape'); // the roll goes on
  await expect(panel).toBeHidden();
  await elegirDelMenu(page, 5, 'HUERFANO');
  const pregunta = page.getByRole('dialog', { name: 'Marcar como alumno huérfano' });
  await expect(pregunta).toBeVisible();
  await contesta();
  // Gives the late reply a second of page time to act. The open question must still take its
  // "Cancelar", and only then is the success message confirmed.
  await page.clock.runFor(1000);
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  await expect(page.getByText('Canalización enviada exitosamente')).toBeVisible();
  await page.getByRole('button', { name: 'Aceptar' }).click();
  await expect(panel).toBeHidden();
  await expect(fila(page, 4)).toContainText('Canalizado');
  // The path has been posted to twice, so the last request is the one that went through. The test
  // never chose a reason; FALTAS_CONSECUTIVAS is what the form sends by itself.
  expect(escuela.peticiones.findLast(({ camino }) => camino === `${API}/canalizar`)?.cuerpo).toMatchObject({
    destinatario: 'TRABAJO_SOCIAL',
    motivo: 'FALTAS_CONSECUTIVAS',
    observaciones: 'Llega sin desayunar.',
  });

  // The default object keeps an empty list from throwing here; the id would be 0 and the checks on
  // the case would fail instead.
  const [{ Id_Alumnado } = { Id_Alumnado: 0 }] = escuela.escuelas.cuenta('docente').tienda.intervenciones;
  const prefectura = await entrarComo('prefectura');
  await prefectura.goto(`/admin/Seguimiento_ABC/perfil-alumno.html?id=${Id_Alumnado}`);
  // The stored codes appear here as readable words, and closing the case must turn it to
  // "RESUELTA".
  const caso = prefectura.getByRole('listitem').filter({ hasText: 'Trabajo social: Faltas consecutivas' });
  await expect(caso).toContainText('Llega sin desayunar.');
  await caso.getByRole('button', { name: 'Cerrar' }).click();
  await prefectura.locator('#btn-confirmar-cierre').click();
  await expect(caso).toContainText('RESUELTA');
});

test('the roll leaves as a spreadsheet and on one sheet of paper, last marks included', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  await marcar(page, 1, 'Falta');
  await marcar(page, 2, 'Presente');
  const { nombre, filas } = await descargarExcel(page);
  // The name carries a fixed day, so this holds only while the school's clock stands on that day.
  expect(nombre).toBe('Pase_Lista_Matemáticas_III_3_A_2026-10-13.xlsx');
  // The last two rows are the headings and the totals: 1 present, 1 absent and 26 unmarked make
  // 28.
  expect(filas.slice(-2)).toEqual([
    ['Presentes', 'Ausentes', 'Retardos', 'Justificados', 'Sin marcar', 'Total'],
    [1, 1, 0, 0, 26, 28],
  ]);
  // Six rows come before the first pupil, and the fourth column holds the mark.
  expect(filas.slice(6, 9).map((celdas) => celdas[3])).toEqual(['AUSENTE', 'PRESENTE', 'SIN MARCAR']); // as in her own list

  expect(await contarHojas(page)).toBe(1);
});

test('a row leads to the behaviour log with an entry begun, and no mark is left behind', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  await abrirClase(page);
  await activar(page);
  // Read before the page is left, for comparison with the name in the new address.
  const nombre = (await fila(page, 5).locator('.alumno-nombre').textContent()) ?? '';
  await marcar(page, 1, 'Falta');
  await elegirDelMenu(page, 5, 'BITACORA');
  await page.waitForURL(/bitacora\.html/);
  expect(Object.fromEntries(new URL(page.url()).searchParams)).toMatchObject({
    nombre,
    clase: 'Matemáticas III (A)',
    autoOpen: '1',
  });
  // The entry concerns pupil 5, but the mark just put on pupil 1 must have been saved on the way
  // out.
  expect(guardadas(escuela)).toHaveLength(1);
});
