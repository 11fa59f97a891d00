/*
 * Follows the office through the pages that give a school its structure: cycles, periods, grades
 * and groups. What is changed on one page is looked for on another, or in a teacher's gradebook
 * that was opened earlier. Held, failed and lost answers are put in the way, to see that a page
 * neither mixes up two cycles nor passes off missing data as none. The server object serves to
 * arrange these troubles and to read what was sent.
 */
import type { Page } from '@playwright/test';
import { retener } from './comun/retener';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';

const aviso = (page: Page, texto: string | RegExp) => page.locator('.tesmor-toast', { hasText: texto });
const ficha = (page: Page, name: string) => page.getByRole('dialog', { name });

test('a new school year gets its first period, and teachers grade in it until it is closed', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  await page.goto('/admin/ciclos-escolares.html');
  await page.getByRole('button', { name: 'Nuevo ciclo' }).click();
  const ciclo = ficha(page, 'Nuevo ciclo escolar');
  await expect(ciclo.getByLabel('Nombre del Ciclo *')).toHaveValue('');
  await ciclo.getByLabel('Nombre del Ciclo *').fill('ciclo 2026-2027');
  await teclearDia(ciclo.getByLabel('Fecha Inicio *'), '2027-02-01');
  // Start and end on the same day: the end must be later, so a cycle of a single day is refused.
  await teclearDia(ciclo.getByLabel('Fecha Fin *'), '2027-02-01');
  await ciclo.getByRole('button', { name: 'Guardar' }).click();
  await expect(ciclo).toContainText('La fecha de fin debe ser posterior a la fecha de inicio');
  await teclearDia(ciclo.getByLabel('Fecha Fin *'), '2027-07-09');
  await ciclo.getByRole('button', { name: 'Guardar' }).click();
  await expect(ciclo).toContainText('Ya hay un ciclo con ese nombre, del ');
  await ciclo.getByLabel('Nombre del Ciclo *').fill('2027-A');
  await ciclo.getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(page, 'El ciclo 2027-A ha sido creado correctamente')).toBeVisible();
  await page.getByRole('button', { name: 'Activar 2027-A' }).click();
  await expect(page.getByRole('button', { name: 'Desactivar 2027-A' })).toBeVisible();

  // The exact name matters, since the button "Desactivar 2027-A" contains it too.
  await page.getByRole('button', { name: '2027-A', exact: true }).click();
  await page.getByRole('button', { name: 'Editar ciclo' }).click();
  const edicion = ficha(page, 'Editar ciclo escolar');
  await expect(edicion.getByLabel('Fecha Fin *')).toHaveValue('2027-07-09');
  await teclearDia(edicion.getByLabel('Fecha Fin *'), '2027-07-16');
  await edicion.getByRole('button', { name: 'Guardar' }).click();
  await expect(page.locator('#ciclo-fechas')).toContainText('16 de julio de 2027');
  // Opens the form a second time, where the saved end must show and not the one it held at first.
  await page.getByRole('button', { name: 'Editar ciclo' }).click();
  await expect(edicion.getByLabel('Fecha Fin *')).toHaveValue('2027-07-16');
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: 'Agregar período', exact: true }).click();
  const periodo = ficha(page, 'Nuevo período');
  await expect(periodo.getByLabel('Número de período *')).toHaveValue('1');
  await periodo.getByLabel('Nombre del período *').fill('Diagnóstico');
  await teclearDia(periodo.getByLabel('Fecha de inicio *'), '2027-02-01');
  await teclearDia(periodo.getByLabel('Fecha de fin *'), '2027-03-05');
  // The weight is typed over what the field holds, with a decimal comma. It has to leave as the
  // number 33.3, not as 333 or as text.
  await periodo.getByLabel('Peso promedio (%)').click();
  await page.keyboard.press('Control+A');
  await page.keyboard.type('33,3');
  await periodo.getByRole('button', { name: 'Agregar' }).click();
  await expect(page.locator('#periodos')).toContainText('Diagnóstico');
  // Takes the last request to this address, as there may be earlier ones. The weight travels under
  // two names with one value, and a limit that nobody entered goes as null. Fields not listed here
  // are ignored.
  expect(escuela.peticiones.findLast(({ camino }) => camino === '/api/calificaciones/periodos')?.cuerpo).toMatchObject({
    id_tipo_periodo: 1,
    numeroPeriodo: 1,
    pesoProm: 33.3,
    peso_promedio: 33.3,
    fecha_limite_captura: null,
  });

  // The teacher's page stays open with an unpublished grade while the office closes the period.
  const libreta = await entrarComo('docente');
  await libreta.goto('/profesor/captura-calificaciones.html');
  await libreta.getByRole('button', { name: 'Filtros manuales avanzados' }).click();
  await libreta.getByLabel('Periodo escolar').selectOption({ label: 'Diagnóstico' });
  await expect(libreta.locator('#estado-publicacion')).toHaveText('Borrador / pendiente de calificar');
  await libreta
    .getByRole('textbox', { name: /^Calificación de/ })
    .first()
    .fill('9');

  await page.goto('/admin/calificaciones.html');
  const estado = page.getByLabel('Estado de Diagnóstico');
  const fila = page.locator('#periodos tr', { hasText: 'Diagnóstico' });
  // One change of state fails, and the select must return to the state that still holds instead of
  // showing one that was not saved. The second try goes through.
  escuela.fallar({ metodo: 'PUT', ruta: '/api/calificaciones/periodos/:Id_Periodo/estado', estado: 500 });
  await estado.selectOption('Cerrado');
  await expect(aviso(page, 'Error al cambiar estado del período')).toBeVisible();
  await expect(estado).toHaveValue('PLANIFICADO');
  await estado.selectOption('Cerrado');
  await expect(fila.locator('.tesmor-badge')).toHaveText('CERRADO');
  await expect(estado).toHaveValue('CERRADO');

  // This page loaded the period before it was closed and has not been reloaded, so the refusal has
  // to come at publishing.
  await libreta.getByRole('button', { name: 'Guardar y publicar en boletas' }).click();
  await expect(ficha(libreta, 'Error al publicar')).toContainText('El periodo Diagnóstico ya está cerrado.');
});

test('on a slow server the periods of one cycle never stand under the name of another', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  const [anterior, actual] = escuela.escuelas.cuenta('control').tienda.ciclos;
  await page.goto('/admin/ciclos-escolares.html');
  const elegir = (nombre = '') => page.getByRole('button', { name: nombre, exact: true }).click();
  // Holds back the periods of the second cycle until llegan is called. It is set before the click,
  // or the request would be gone already.
  const llegan = await retener(page, `**/api/ciclos-escolares/${actual?.Id_Ciclo}/periodos`);
  await elegir(actual?.Nombre_Ciclo);
  await elegir(anterior?.Nombre_Ciclo);
  await expect(page.locator('#periodos')).toContainText('Sin períodos de evaluación');
  // The late answer arrives now, with the other cycle on show. If it were taken, its periods would
  // fill the wrong table, and the next number offered would follow from them instead of being 1.
  await llegan();
  await page.getByRole('button', { name: 'Agregar período', exact: true }).click();
  await expect(ficha(page, 'Nuevo período').getByLabel('Número de período *')).toHaveValue('1');
  await expect(page.locator('#periodos')).toContainText('Sin períodos de evaluación');
});

test('a group that is renamed has its new name in every filter, and a grade with students stays', async ({
  entrarComo,
}) => {
  const page = await entrarComo('control');
  await page.goto('/admin/gestion-academica.html');
  await page.getByRole('button', { name: 'Eliminar Tercer Semestre' }).click();
  const pregunta = ficha(page, '¿Eliminar este grado?');
  await expect(pregunta).toContainText('Grado Tercer Semestre.');
  await pregunta.getByRole('button', { name: 'Sí, eliminar' }).click();
  // The refusal comes after the confirmation and inside the same dialog, which stays open until it
  // is cancelled.
  await expect(pregunta).toContainText('El grado 3 tiene alumnos: no se puede eliminar.');
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  await expect(page.locator('#grados')).toContainText('Tercer Semestre');

  await page.getByRole('tab', { name: 'Grupos' }).click();
  await page.getByRole('button', { name: 'Editar B' }).click();
  const grupo = ficha(page, 'Editar grupo');
  await expect(grupo.getByLabel('ID del grupo *')).not.toBeEditable();
  await grupo.getByLabel('Nombre del Grupo *').fill('Grupo azul');
  await grupo.getByRole('button', { name: 'Guardar' }).click();
  await expect(aviso(page, 'Grupo actualizado exitosamente')).toBeVisible();
  await page.goto('/admin/tutores.html');
  await expect(page.getByLabel('Todos los grupos')).toContainText('Grupo azul');
});

test('without an answer nothing is said to be missing, and a session that has ended leads to the start', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('control');
  let fuera = true;
  // Loses the requests of these pages while fuera is true; undefined lets a request through. The
  // variable is read at each request, so the loop can switch the trouble on and off without
  // setting it up again.
  escuela.estorbar(({ camino }) =>
    fuera && /ciclos|gestion-academica|calificaciones/.test(camino) ? { perder: 'peticion' } : undefined,
  );
  // Each row gives a page, the place of its list, the words for an empty list and the words that
  // show it filled.
  for (const [pagina, lugar, ninguno, algo] of [
    ['ciclos-escolares', '#ciclos', 'Sin ciclos escolares', 'período(s)'],
    ['gestion-academica', '#grados', 'Sin grados académicos', 'Primer Semestre'],
    ['calificaciones', '#periodos', 'Sin períodos de evaluación', 'Primer parcial'],
  ] as const) {
    fuera = true;
    await page.goto(`/admin/${pagina}.html`);
    const lista = page.locator(lugar);
    // The error is awaited first, because the two denials below would also hold on a page that has
    // drawn nothing yet.
    await expect(lista).toContainText('Error al cargar los datos');
    await expect(page.locator('#cifras')).not.toContainText('0');
    await expect(page.locator('main')).not.toContainText(ninguno);
    fuera = false;
    await lista.getByRole('button', { name: 'Reintentar' }).click();
    await expect(lista).toContainText(algo);
  }
  // Calls to the API now answer 401, as they do for a session that has run out.
  escuela.estorbar(({ camino }) => (camino.startsWith('/api/') ? { estado: 401 } : undefined));
  await page.reload();
  await page.waitForURL(/\/index\.html\?mode=personal/);
});
