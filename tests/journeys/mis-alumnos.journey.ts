/*
 * Follows a teacher through the page of their students: finding one, explaining an absence,
 * writing to a guardian and reporting an incident. The first test does this with a network that
 * loses or refuses some answers, the second without a network on a phone, and the third with
 * answers that arrive out of order. What the page claims is compared with the store of the local
 * server, which the tests read directly. Such reads do not wait by themselves, so they come after
 * a sign on the page or are polled.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { avisosDe } from '../../local-server/tienda/avisos/avisos';
import { ponerEnTelefono } from './comun/apps';
import { retener } from './comun/retener';
import { teclearDia } from './comun/teclas';
import { expect, test } from './journey';

const MIS_ALUMNOS = '/profesor/alumnos.html';
const TELEFONO = { width: 360, height: 740 };

/**
 * The name matches on a part, so the button is found although it also carries the subjects taught
 * in the group.
 */
const grupo = (page: Page, nombre: string) => page.getByRole('button', { name: nombre });
const lista = (page: Page) => page.locator('#lista-alumnos');
const expediente = (page: Page) => page.locator('#panel-expediente');
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });

/** Gives the students of a class, in the order of its list. */
const alumnosDe = ({ escuelas }: ServidorLocal, Id_Grado: string, Id_Grupo: string) =>
  escuelas.cuenta('docente').tienda.alumnosDe({ Id_Grado, Id_Grupo, Id_Turno: 'MAT' });

test('between classes a teacher looks a student up, explains an absence, writes home and reports what happened', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('docente.nuevo');
  // The store is searched with the accent and the capital, while the page is later given
  // 'alvarez', so the search there has to ignore both.
  const alumno = alumnosDe(escuela, '3', 'A').find(({ Nombre_Completo }) => Nombre_Completo.includes('Álvarez'));
  if (!alumno) throw new Error('nobody is called so');
  const page = await entrarComo('docente.nuevo');
  await page.goto('/profesor/dashboard.html');
  await page.getByRole('link', { name: 'Mis alumnos' }).click();
  await expect(grupo(page, 'Tercer Semestre - A')).toContainText(
    'Lengua y comunicación III, Formación para el trabajo I',
  );
  await expect(page.getByText('5 grupos')).toBeVisible();
  // The line break presses Enter. With no group chosen there is nothing to search, and the hint
  // has to stay instead of the page reloading or showing an empty result.
  await page.getByPlaceholder('Buscar alumno...').pressSequentially('alvarez\n');
  await expect(lista(page)).toContainText('Selecciona un grupo para ver sus alumnos');
  await grupo(page, 'Segundo Semestre - B').click();
  await expect(lista(page)).toContainText('No hay alumnos activos');

  await grupo(page, 'Tercer Semestre - A').click();
  await expect(lista(page).locator('tbody tr')).toHaveCount(28);
  // The spaces around the word must not count: of the 28 rows exactly one is left.
  await page.getByPlaceholder('Buscar alumno...').fill(' alvarez ');
  await expect(lista(page).locator('tbody tr')).toHaveCount(1);
  // Without exact the name would also match the button 'Contactar tutor: ' followed by the same
  // name.
  await lista(page).getByRole('button', { name: alumno.Nombre_Completo, exact: true }).click();
  await expect(expediente(page)).toContainText(alumno.CURP);
  await expect(expediente(page)).toContainText('Sin justificaciones registradas');

  await page.getByRole('button', { name: 'Justificar falta' }).click();
  await page.getByLabel('Motivo principal').selectOption('Cita médica');
  await teclearDia(page.getByLabel('Fecha a justificar'), '2026-10-12');
  await page.getByRole('button', { name: 'Guardar justificación' }).click();
  await expect(aviso(page, 'Justificación registrada')).toBeVisible();
  // The entries are looked up by the title of their section, so an absence cannot be taken for an
  // incident.
  const apunteDe = (titulo: string) =>
    page.locator('#expediente section').filter({ hasText: titulo }).getByRole('listitem');
  // The day typed as 2026-10-12 is shown with the day first, as 12/10/2026.
  await expect(apunteDe('Historial de justificaciones')).toHaveText(/Cita médica\s*Pendiente\s*Fecha: 12\/10\/2026/);

  const tutorElegido = page.getByRole('radio', { checked: true });
  await expediente(page).getByRole('button', { name: 'Contactar tutor' }).click();
  // The guardians arrive after the panel opens. Writing begins once one of them is chosen, so the
  // message has somebody to go to.
  await expect(tutorElegido).toBeVisible();
  await page.getByLabel('Asunto').fill('Tareas');
  await page.getByLabel('Mensaje').fill('Faltan dos.');
  const ruta = '/api/profesor-asistencia/enviar-mensaje-tutor';
  // Only the answer is lost, the message itself arrives. The page has to end with 'Mensaje
  // enviado' all the same, and the store below shows that the guardian has it.
  escuela.fallar({ metodo: 'POST', ruta, perder: 'respuesta' });
  await page.getByRole('button', { name: 'Enviar mensaje' }).click();
  await expect(aviso(page, 'Mensaje enviado')).toBeVisible();
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  const cuentaDelTutor = tienda.cuentas.find(({ persona }) => persona === tutor);
  if (!cuentaDelTutor) throw new Error('the guardian has no account');
  // The newest notice comes first, which is why the same index gives 'Tareas' here and 'Junta'
  // after the second message.
  expect(avisosDe(tienda, cuentaDelTutor)[0]).toMatchObject({ Titulo: 'Tareas', Mensaje: 'Faltan dos.' });

  await expediente(page).getByRole('button', { name: 'Contactar tutor' }).click();
  await expect(tutorElegido).toBeVisible();
  await page.getByLabel('Asunto').fill('Junta');
  await page.getByLabel('Mensaje').fill('Es el lunes.');
  // Reading the threads fails, which must not keep the message from being sent.
  escuela.fallar({ metodo: 'GET', ruta: '/api/mensajes-profesor/hilos', estado: 500 });
  await page.getByRole('button', { name: 'Enviar mensaje' }).click();
  // No toast is awaited this time, so the store is asked again and again until the message is
  // there.
  await expect.poll(() => avisosDe(tienda, cuentaDelTutor)[0]?.Titulo).toBe('Junta');

  await expediente(page).getByRole('button', { name: 'Registrar incidencia' }).click();
  await page.getByLabel('Descripción').fill('Sin uniforme.');
  // Two buttons have this name: the one in the record opens the form, the one inside the form
  // sends it.
  await page.locator('#incidencia').getByRole('button', { name: 'Registrar incidencia' }).click();
  // Neither the category nor the severity was chosen, so these two words are what the form starts
  // with.
  await expect(apunteDe('Incidencias')).toHaveText(/Conducta\s*Moderada\s*Sin uniforme\./);
});

test('on a phone without a network an absence is explained once, an incident reported once, and one press of back closes one thing', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente', { viewport: TELEFONO });
  const telefono = await ponerEnTelefono(page);
  // Counts the side panels that are open, since a closed one stays in the page with the class
  // hidden.
  const abiertos = page.locator('.tesmor-sidepanel-overlay:not(.hidden)');
  const [alumno] = alumnosDe(escuela, '3', 'B');
  if (!alumno) throw new Error('nobody is in class');
  const abrirGrupo = async () => {
    await grupo(page, 'Tercer Semestre - B').click();
    await expect(lista(page)).toContainText(alumno.Nombre_Completo);
  };
  await page.goto(MIS_ALUMNOS);
  // The group has to be opened once with a network, so that there is a copy to show without one.
  await abrirGrupo();
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Elegir grupo' }).click();
  await abrirGrupo();
  await expect(page.locator('#aviso-copia')).toBeVisible();

  await lista(page).getByRole('button', { name: alumno.Nombre_Completo, exact: true }).click();
  await expect(expediente(page)).toContainText('Modo offline.');
  // The risk is a dash without a network, so no figure is shown that could be taken for a real
  // one.
  await expect(expediente(page)).toContainText(/Riesgo EWS\s*—/);
  await page.getByRole('button', { name: 'Justificar falta' }).click();
  await page.getByLabel('Motivo principal').selectOption('Enfermedad');
  await teclearDia(page.getByLabel('Fecha a justificar'), '2026-10-12');
  await page.getByRole('button', { name: 'Guardar justificación' }).click();
  await expect(page.locator('.tesmor-toast')).toContainText(
    'Justificación guardada en el dispositivo (modo offline). Se sincronizará al volver la conexión.',
  );
  // The badge counts what waits to be sent: 1 after the absence, 2 after the incident.
  await expect(page.locator('#tesmor-tabbar-asistencia-badge')).toHaveText('1');
  await expediente(page).getByRole('button', { name: 'Registrar incidencia' }).click();
  await page.getByLabel('Severidad').selectOption('Grave (+10 pts EWS)');
  await page.getByLabel('Descripción').fill('Rompió un vidrio.');
  await page.locator('#incidencia').getByRole('button', { name: 'Registrar incidencia' }).click();
  await expect(page.locator('#tesmor-tabbar-asistencia-badge')).toHaveText('2');

  await expediente(page).getByRole('button', { name: 'Contactar tutor' }).click();
  // The form to write to the guardian lies over the record. Back closes the form alone, Escape
  // then closes the record, and the address shows that back did not leave the page.
  await expect(abiertos).toHaveCount(2);
  await telefono.pulsarAtras();
  await expect(abiertos).toHaveCount(1);
  await page.keyboard.press('Escape');
  await expect(abiertos).toHaveCount(0);
  expect(page.url()).toContain(MIS_ALUMNOS);

  // A function and not a value, because the store has to be read after the network is back.
  const suyas = () =>
    escuela.escuelas
      .cuenta('docente')
      .tienda.justificaciones.filter(
        ({ Id_Alumnado, Tipo }) => Id_Alumnado === alumno.Id_Alumnado && Tipo === 'Enfermedad',
      );
  await page.context().setOffline(false);
  // The badge goes once nothing waits any more. Reading the store earlier could find it without
  // the two entries.
  await expect(page.locator('#tesmor-tabbar-asistencia-badge')).toBeHidden();
  // An array is matched with its length too, so a second copy of the absence would fail, and so
  // would one of the incident below.
  expect(suyas()).toMatchObject([{ Fecha_Inicio: '2026-10-12', Estado: 'Pendiente' }]);
  const { bitacora } = escuela.escuelas.cuenta('docente').tienda;
  expect(bitacora.filter(({ Descripcion }) => Descripcion === 'Rompió un vidrio.')).toMatchObject([
    { Id_Alumnado: alumno.Id_Alumnado, Categoria: 'Conducta', Severidad: 'GRAVE', firma: 'pendiente' },
  ]);
});

test('a late answer never shows another group, student or guardian than the one that was asked for last', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('docente');
  const [uno, otro] = alumnosDe(escuela, '3', 'B');
  const [ajeno] = alumnosDe(escuela, '3', 'A');
  if (!uno || !otro || !ajeno) throw new Error('too few students');
  await page.goto(MIS_ALUMNOS);
  // The hold has to be in place before the click. Then A is asked for first and B last, but the
  // answer for A arrives after B is already shown.
  const llegaGrupo = await retener(page, '**/alumnos-grupo/3-A*');
  await grupo(page, 'Tercer Semestre - A').click();
  await grupo(page, 'Tercer Semestre - B').click();
  await expect(lista(page)).toContainText(uno.Nombre_Completo);
  await llegaGrupo();
  // The same check as before the late answer, now to see that it has replaced nothing.
  await expect(lista(page)).toContainText(uno.Nombre_Completo);
  await expect(lista(page)).not.toContainText(ajeno.Nombre_Completo);

  const llegaExpediente = await retener(page, `**/alumno-detalle/${uno.Id_Alumnado}`);
  await lista(page).getByRole('button', { name: uno.Nombre_Completo, exact: true }).click();
  // Closing the record does not answer its request, so the details of the first student are still
  // on their way when the second is opened.
  await page.keyboard.press('Escape');
  await lista(page).getByRole('button', { name: otro.Nombre_Completo, exact: true }).click();
  await expect(expediente(page)).toContainText(otro.CURP);
  await llegaExpediente();
  await expect(expediente(page)).toContainText(otro.CURP);
  await expect(expediente(page)).not.toContainText(uno.CURP);
  await page.keyboard.press('Escape');

  const escribirA = ({ Nombre_Completo }: typeof uno) =>
    lista(page)
      .getByRole('button', { name: `Contactar tutor: ${Nombre_Completo}` })
      .click();
  const llegaTutor = await retener(page, `**/tutores/${uno.Id_Alumnado}`);
  await escribirA(uno);
  await page.keyboard.press('Escape');
  await escribirA(otro);
  // The guardian of the second student has to be there before the held answer is let go, or that
  // answer would not be the later one.
  await expect(page.locator('#tutores input')).toBeChecked();
  await llegaTutor();
  await page.getByLabel('Asunto').fill('Junta');
  await page.getByLabel('Mensaje').fill('El viernes.');
  await page.getByRole('button', { name: 'Enviar mensaje' }).click();
  await expect(aviso(page, 'Mensaje enviado')).toBeVisible();
  const { tienda } = escuela.escuelas.cuenta('docente');
  const [tutor] = tienda.tutoresDe(otro.Id_Alumnado);
  // The store holds one single message, about the second student and to their guardian. Had the
  // late answer changed the choice, the wrong family would have been written to.
  expect(tienda.mensajes).toMatchObject([{ Id_Alumnado: otro.Id_Alumnado, Id_Tutor: tutor?.Id }]);
});
