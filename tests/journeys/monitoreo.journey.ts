/*
 * Goes through the monitoring page as those who run the school see it: its filters, its view
 * without a network, its printed form, its views by role and the messages sent from it. Each test
 * begins with its own session, but the steps inside a test build on one another, so a step puts
 * back the network, the media and the window size that it changed. Whether messages went out is
 * read from the store and the outbox of the local server, or seen from the teacher's own session.
 */
import { abrirCaja } from '../../local-server/tienda/cobranza/caja';
import { alumnoEnClase } from './comun/aula';
import { retener } from './comun/retener';
import { TELEFONO_CON_TECLADO } from './comun/teclado';
import { expect, test } from './journey';

test('the administrator looks at the school through other eyes, classroom by classroom, also when the network goes', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  // The till is opened before the page is loaded and is only seen at the end, as the open row of
  // the finance view.
  abrirCaja(tienda, { Nombre_Completo: 'Ventanilla' }, { Id_Caja: 1, Fondo_Inicial: 500 });
  const page = await entrarComo('admin');
  await page.goto('/admin/dashboard.html');
  await page.getByRole('link', { name: 'Monitoreo', exact: true }).click();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Monitoreo directivo');
  const matricula = page.locator('#label-matricula-resumen');
  // Three digits stand for the whole school, against the 28 students of one classroom below.
  await expect(matricula).toContainText(/\d{3} alumnos en el filtro/);

  await test.step('of two classrooms chosen one after the other the second one stays', async () => {
    const aulas = page.getByRole('group', { name: 'Aulas' }).getByRole('button');
    const primero = aulas.filter({ hasText: 'Primer Semestre "A"' });
    const tercero = aulas.filter({ hasText: 'Tercer Semestre "B"' });
    // The figures for the first classroom are held back, so they arrive after those of the second.
    // If the page took them, the total and the pressed button would no longer agree.
    const llegaElPrimero = await retener(page, '**/api/monitoreo/adaptativo?*', 1);
    await primero.click();
    await tercero.click();
    // All 28 students are in the morning shift, so the two parts add up to the total: 28 + 0.
    await expect(matricula).toHaveText('28 alumnos en el filtro (28 mat. / 0 vesp.)');
    await llegaElPrimero();
    await expect(page.getByText('1 filtro activo')).toBeVisible();
    await expect(tercero).toHaveAttribute('aria-pressed', 'true');
    // Pressing the chosen classroom again takes the filter away, and the total is back to three
    // digits.
    await tercero.click();
    await expect(page.getByText('Todos los datos')).toBeVisible();
    await expect(matricula).toContainText(/\d{3} alumnos/);
  });

  await test.step('without a network the last figures stay, and say of when they are', async () => {
    await page.context().setOffline(true);
    await page.getByRole('button', { name: 'Actualizar' }).click();
    await expect(page.getByText('Ves las cifras de las 10:20.')).toBeVisible();
    // The figures must still be there, not emptied or set to zero by the update that failed.
    await expect(matricula).toContainText(/\d{3} alumnos/);
    await page.context().setOffline(false);
    await expect(page.getByText('Ves las cifras de las')).toBeHidden();
  });

  await test.step('on paper there is the view alone, with the fronts of its cards', async () => {
    // The card is turned over first, so that printing has a back to hide.
    await page.getByRole('checkbox', { name: 'Ver el reverso de Docentes aula' }).check();
    const reverso = page.getByRole('link', { name: 'Plantilla y asignaciones' });
    await expect(reverso).toBeVisible();
    // The real print dialog cannot be seen from the test. The replacement leaves a mark on the
    // body, which shows that the button did ask to print.
    await page.evaluate(() => {
      window.print = () => document.body.setAttribute('data-impreso', '');
    });
    await page.getByRole('button', { name: 'Imprimir reporte' }).click();
    await expect(page.locator('[data-impreso]')).toBeVisible();
    await page.emulateMedia({ media: 'print' });
    // The box is still checked, so it is the print styles that show the front again.
    await expect(reverso).toBeHidden();
    await expect(page.getByText('Supervisión docente')).toBeVisible();
    await expect(page.getByRole('heading', { level: 1 })).toBeHidden();
    // Null ends the emulation. Without it the next step would look for its tab in the print
    // layout.
    await page.emulateMedia({ media: null });
  });

  await test.step('a letter sheet has room for all columns of the students at risk', async () => {
    await page.getByRole('tab', { name: 'Alumnos riesgo' }).click();
    const tabla = page.getByRole('tabpanel', { name: 'Alumnos riesgo' }).getByRole('table');
    await expect(tabla).toBeVisible();
    // The size is kept to be put back after the step, because the steps that follow use the same
    // page.
    const antes = page.viewportSize();
    await page.setViewportSize({ width: 726, height: 935 });
    await page.emulateMedia({ media: 'print' });
    const lugar = await tabla.boundingBox();
    // The right edge of the table is its left edge plus its width. A table without a box counts as
    // 0 + 999, which is over 726, so a missing table fails instead of passing.
    expect((lugar?.x ?? 0) + (lugar?.width ?? 999)).toBeLessThanOrEqual(726);
    await page.emulateMedia({ media: null });
    if (antes) await page.setViewportSize(antes);
  });

  await page.getByLabel('Vista rol:').selectOption('Finanzas');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Finanzas escolares');
  await expect(page.getByRole('heading', { name: 'Cortes caja' })).toBeVisible();
  // This is the till opened at the start of the test, shown with the day first.
  await expect(page.getByRole('row', { name: /ABIERTO/ })).toContainText('13/10/2026');
  // The view changes what can be done as well as what is shown: finance has no button to summon a
  // teacher.
  await expect(page.getByRole('button', { name: 'Citar docente' })).toBeHidden();
});

test('on a phone the filters open where they are pressed, however far down', async ({ entrarComo }) => {
  const page = await entrarComo('direccion', TELEFONO_CON_TECLADO);
  await page.goto('/admin/monitoreo.html');
  // The rows make the page longer. Scrolling before they are there would stop short of the real
  // end.
  await expect(page.getByRole('row', { name: /Matemáticas III/ }).first()).toBeVisible();
  await page.evaluate(() => scrollTo(0, document.body.scrollHeight));
  await page.getByText('Filtros', { exact: true }).click();
  // A ratio of 1 asks for the whole field, so a panel that opens partly outside the screen fails.
  await expect(page.getByLabel('Turno:')).toBeInViewport({ ratio: 1 });
});

test('the headmaster reminds a teacher who has not begun, and writes to the guardians of one class', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const page = await entrarComo('direccion');
  await page.goto('/admin/monitoreo.html');
  const { tienda, leccion } = alumnoEnClase(escuela);
  const clase = page.getByRole('row', { name: /Matemáticas III 10:20 - 11:10/ }).filter({ hasText: leccion.Aula });
  // The lesson starts at 10:20 and is 0 minutes late, so the clock of the test stands at 10:20.
  // After 12 minutes it is 10:32 and the row has to follow without a reload.
  await expect(clase).toContainText('Retraso (0 min)');
  await pasarMinutos(12);
  await expect(clase).toContainText('Retraso (12 min)');
  await clase.getByRole('button', { name: /^Avisar a/ }).click();
  await expect(page.getByRole('dialog', { name: '¡Enviado!' })).toBeVisible();
  await page.getByRole('button', { name: 'Aceptar' }).click();

  await page.getByRole('button', { name: 'Alerta a tutores' }).click();
  const alerta = page.getByRole('dialog', { name: 'Despacho de alerta preventiva a tutores' });
  await alerta.getByRole('button', { name: 'Despachar alerta masiva' }).click();
  // The group is asked for first. With a group chosen, a message of three spaces still counts as
  // empty.
  await expect(alerta.getByText('Selecciona un grupo')).toBeVisible();
  await alerta.getByLabel('Seleccionar grupo destino:').selectOption('Tercer Semestre - A (Matutino)');
  await alerta.getByLabel('Mensaje oficial de Dirección:').fill('   ');
  await alerta.getByRole('button', { name: 'Despachar alerta masiva' }).click();
  await expect(alerta.getByText('El mensaje no puede estar vacío')).toBeVisible();
  await alerta.getByLabel('Mensaje oficial de Dirección:').fill('Mañana hay junta de padres.');
  // Escape closes the dialog but must keep the draft, both the group and the text.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Alerta a tutores' }).click();
  await expect(alerta.getByLabel('Seleccionar grupo destino:')).toHaveValue('3-A-MAT');
  await expect(alerta.getByLabel('Mensaje oficial de Dirección:')).toHaveValue('Mañana hay junta de padres.');
  await alerta.getByRole('button', { name: 'Despachar alerta masiva' }).click();
  await expect(page.getByRole('dialog', { name: '¡Alerta despachada!' })).toBeVisible();

  // The phones come from the class of the lesson above, while the alert goes to the group picked
  // by hand. The two have to stay the same class, or this comparison fails.
  const telefonos = tienda
    .alumnosDe(tienda.asignacionDe(leccion))
    .flatMap(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado).map(({ Telefono }) => Telefono));
  const avisados = escuela.bandeja.mensajes.filter(({ medio }) => medio === 'whatsapp').map(({ para }) => para);
  // Sets ignore order and let a guardian with two children in the class count once. Being equal,
  // they also show that no other number got a message.
  expect(new Set(avisados)).toEqual(new Set(telefonos));

  const docente = await entrarComo('docente');
  await docente.goto('/profesor/notificaciones.html');
  await expect(docente.getByText('Recordatorio de pase de lista')).toBeVisible();
});

test('a summons and a reminder whose answers get lost reach the teacher once', async ({ entrarComo, escuela }) => {
  const { tienda } = escuela.escuelas.cuenta('direccion');
  // Counts anew at each call, so the same function can be used before and after a second attempt.
  const avisos = (titulo: string) => tienda.avisos.filter(({ Titulo }) => Titulo === titulo).length;
  const page = await entrarComo('direccion');
  await page.goto('/admin/monitoreo.html');
  const otraVez = page.getByRole('dialog', { name: '¿Enviarlo otra vez?' });

  const citar = page.getByRole('button', { name: 'Citar docente' });
  await citar.click();
  const citatorio = page.getByRole('dialog', { name: 'Citar docente a dirección institucional' });
  await citatorio.getByLabel('Docente:').selectOption({ index: 1 });
  await citatorio.getByLabel('Motivo del citatorio:').fill('Faltan tres pases de lista.');
  // The summons is delivered and only its answer is lost. The page cannot tell this from a summons
  // that never left, so it says that it does not know.
  escuela.fallar({ metodo: 'POST', ruta: '/api/monitoreo/acciones/directiva', perder: 'respuesta' });
  const enviar = citatorio.getByRole('button', { name: 'Enviar citatorio formal' });
  await enviar.click();
  await expect(citatorio).toContainText('Fallo de conexión al enviar el citatorio. No se sabe si salió.');
  // A second press asks before it sends. The answer is no, so the count of 1 is the first attempt,
  // which did arrive.
  await enviar.click();
  await otraVez.getByRole('button', { name: 'No enviar' }).click();
  expect(avisos('Citatorio de Dirección')).toBe(1);

  const avisar = page.getByRole('button', { name: /^Avisar a/ }).first();
  escuela.fallar({ metodo: 'POST', ruta: '/api/monitoreo/recordatorio-docente', perder: 'respuesta' });
  await avisar.click();
  const fallo = page.getByRole('dialog', { name: 'Error' });
  await expect(fallo).toContainText('Error de red al despachar el recordatorio. No se sabe si salió.');
  await fallo.getByRole('button', { name: 'Aceptar' }).click();
  // The reminder keeps the same rule outside a form: after an unknown result the next press has to
  // ask first.
  await avisar.click();
  await otraVez.getByRole('button', { name: 'No enviar' }).click();
  expect(avisos('Recordatorio de pase de lista')).toBe(1);
  // Declining does not settle the matter, so the question comes again. Only a yes sends, which
  // takes the count from 1 to 2.
  await avisar.click();
  await otraVez.getByRole('button', { name: 'Sí, enviar otra vez' }).click();
  await expect(page.getByRole('dialog', { name: '¡Enviado!' })).toBeVisible();
  expect(avisos('Recordatorio de pase de lista')).toBe(2);
});
