/*
 * Follows a teacher's conversations with guardians through good and bad conditions: answering,
 * summoning, slow or refusing servers, reloads, a closed app and an ended session. The guardian's
 * side is played through the API or by writing messages into the store, while the teacher's side
 * goes through the page. What the tests guard most is that no text is lost and none is sent twice.
 * To get there they hold back requests, make them fail or move the clock, and then compare
 * bubbles, message box and store. A bubble that is waiting says Por enviar, one on its way says
 * Enviando, and one that arrived shows a time.
 */
import type { Page } from '@playwright/test';
import { nombreDeTutor } from '../../local-server/modelo/tipos';
import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { escribirMensaje } from '../../local-server/tienda/avisos/mensajes';
import { ponerEnTelefono } from './comun/apps';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { terminarEnServidor } from './persona';

const caja = (page: Page) => page.getByRole('textbox', { name: 'Mensaje', exact: true });
const burbujas = (page: Page) => page.locator('.burbuja');

test('an alert leads a teacher to a guardian, who is answered; another one is summoned, and the answer comes by itself', async ({
  entrarComo,
  escuela,
  pasarMinutos,
  comprobarAccesibilidad,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  const Id_Profesor = String(idPersona(escuela.escuelas.cuenta('docente').cuenta));
  const Id_Tutor = Number(idPersona(escuela.escuelas.cuenta('tutor').cuenta));
  const conTutor = { Id_Profesor, Id_Tutor, Id_Alumnado: persona.Id_Alumnado };
  // Thirty messages make the conversation taller than the window, which the scrolling check
  // further down needs.
  for (let vez = 1; vez <= 30; vez++)
    escribirMensaje(tienda, { ...conTutor, Remitente: 'Tutor', Mensaje: `Recado ${vez}` });
  // Looks in the same class for another student who has a guardian, so that the teacher has a
  // second conversation to switch to.
  const otro = tienda
    .alumnosDe(tienda.asignacionDe(alumnoEnClase(escuela).leccion))
    .find(({ Id_Alumnado }) => tienda.tutoresDe(Id_Alumnado)[0] && Id_Alumnado !== persona.Id_Alumnado);
  const [otroTutor] = tienda.tutoresDe(otro?.Id_Alumnado ?? 0);
  // Stops with a clear reason if the school's data has no such student, and lets the code below
  // use both without null checks.
  if (!otro || !otroTutor) throw new Error('nobody else has a guardian');
  escribirMensaje(tienda, {
    Id_Profesor,
    Id_Tutor: otroTutor.Id,
    Id_Alumnado: otro.Id_Alumnado,
    Remitente: 'Tutor',
    Mensaje: 'Otro asunto',
  });

  const page = await entrarComo('docente', { viewport: { width: 1366, height: 650 } });
  await page.goto('/profesor/notificaciones.html');
  const alerta = page.getByRole('article').filter({ hasText: 'Otro asunto' });
  await expect(alerta).toContainText(`sobre ${otro.Nombre_Completo}`);
  await alerta.getByRole('link').click();
  // An array of one pattern also demands exactly one bubble, so the thirty messages of the other
  // conversation must not show here.
  await expect(burbujas(page)).toHaveText([/Otro asunto/]);
  await expect(caja(page)).toBeFocused();
  await expect(caja(page)).toBeInViewport({ ratio: 1 });
  await expect(page.locator('#chat-alumno-nombre')).toHaveText(otro.Nombre_Completo);
  await comprobarAccesibilidad(page);
  await page.getByRole('button', { name: 'Ver al alumno' }).click();
  await expect(page.getByRole('dialog', { name: otro.Nombre_Completo })).toContainText(otro.Nro_de_Control);
  await page.goBack();

  await page.getByRole('button', { name: '+ Nuevo' }).click();
  const panel = page.getByRole('dialog', { name: 'Nuevo mensaje' });
  await panel.getByRole('button', { name: 'Enviar mensaje' }).click();
  await expect(page.getByText('Selecciona un tutor y escribe un mensaje')).toBeVisible();
  // The option's value joins both ids, guardian first: guardian 7 and student 12 would be '7/12'.
  // The guardian alone would not say which child the message is about.
  await panel.getByLabel('Para').selectOption(`${Id_Tutor}/${persona.Id_Alumnado}`);
  await panel.getByLabel('Tipo de mensaje').selectOption('Citatorio');
  await panel.getByLabel('Mensaje', { exact: true }).fill('Lo espero el jueves a las 11.');
  await panel.getByRole('button', { name: 'Enviar mensaje' }).click();
  await expect(page.getByText('Mensaje enviado exitosamente')).toBeVisible();
  await expect(burbujas(page).last()).toContainText('Citatorio');
  await expect(page.locator('#chat-tutor-nombre')).toHaveText(nombreDeTutor(tienda.tutores.get(Id_Tutor)));

  const leidos = await pedirComo(
    escuela,
    'tutor',
    `/api/tutor/mensajes/conversacion/${Id_Profesor}?idAlumnado=${persona.Id_Alumnado}`,
  );
  expect(JSON.stringify(leidos)).toContain('Lo espero el jueves a las 11.');
  // The teacher scrolls up to the oldest message. The answer that comes next must be added at the
  // end without pulling the view away from 'Recado 1'.
  await page.locator('#chat-mensajes-area').evaluate((area) => area.scrollTo(0, 0));
  await pedirComo(escuela, 'tutor', '/api/tutor/mensajes', {
    idProfesor: Id_Profesor,
    idAlumnado: persona.Id_Alumnado,
    mensaje: 'Ahí estaré.',
  });
  // A quarter of a minute is 15 seconds, time enough for the page to fetch the answer without a
  // reload.
  await pasarMinutos(0.25);
  await expect(burbujas(page).last()).toContainText('Ahí estaré.');
  await expect(page.getByText('Recado 1', { exact: true })).toBeInViewport();

  // This draft is left unsent on purpose: it must not show up in the other conversation, and must
  // be back on returning to this one.
  await caja(page).fill('Para la próxima');
  await page.getByRole('button', { name: /Otro asunto/ }).click();
  await expect(burbujas(page)).toHaveText([/Otro asunto/]);
  await expect(caja(page)).toHaveValue('');
  await caja(page).fill('Enterado');
  await caja(page).press('Enter');
  // The second Enter must send nothing, neither a copy nor an empty message. The store is checked
  // for exactly one 'Enterado' at the end.
  await caja(page).press('Enter');
  await expect(burbujas(page)).toHaveText([/^\s+Otro asunto/, /^\s+Tú:\s+Enterado/]);
  await expect(caja(page)).toHaveValue('');
  await page.getByRole('button', { name: /Ahí estaré/ }).click();
  await expect(caja(page)).toHaveValue('Para la próxima');
  expect(tienda.mensajes.filter(({ Mensaje }) => Mensaje === 'Enterado')).toHaveLength(1);
});

test('a teacher writes on while the line is slow; what the school refuses comes back', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const idTutor = idPersona(escuela.escuelas.cuenta('tutor').cuenta);
  const page = await entrarComo('docente');
  await page.goto(`/profesor/mensajes.html?tutorId=${idTutor}&alumnoId=${alumnoEnClase(escuela).persona.Id_Alumnado}`);
  const llegan = await retener(page, '**/api/profesor-mensajes', 1);
  // Each line break is typed as Enter and sends what is in the box. Two messages go off, the
  // second queued behind the first, and 'Lle' remains as the start of a third.
  await caja(page).pressSequentially('Mañana hay junta.\nA las ocho.\nLle');
  await expect(caja(page)).toHaveValue('Lle');
  await expect(burbujas(page)).toHaveText([/Mañana hay junta\.\s+Enviando/, /A las ocho\.\s+Por enviar/]);
  // Dispatching a cancelable event gives false when a listener prevented it. So false means that
  // the page would hold the teacher back from leaving, and true that nothing is pending.
  const seIria = () => page.evaluate(() => dispatchEvent(new Event('beforeunload', { cancelable: true })));
  expect(await seIria()).toBe(false);
  await llegan();
  await expect(burbujas(page)).toHaveText([/Mañana hay junta\.\s+\d.*✓/, /A las ocho\.\s+\d.*✓/]);
  expect(await seIria()).toBe(true);
  await caja(page).pressSequentially('ven acta.');
  // Carries on from 'Lle': the arrival of the two messages must not have touched the half-written
  // text.
  await expect(caja(page)).toHaveValue('Lleven acta.');

  escuela.fallar({
    metodo: 'POST',
    ruta: '/api/profesor-mensajes',
    estado: 400,
    cuerpo: { success: false, message: 'Hoy no.' },
  });
  const seNiega = await retener(page, '**/api/profesor-mensajes', 1);
  // Enter sends 'Lleven acta.' and 'Gracias' is typed while the answer is held back. After the
  // refusal the returned text has to go in front of the newer one, on a line of its own, and its
  // bubble disappears.
  await caja(page).pressSequentially('\nGracias');
  await seNiega();
  await expect(page.getByText('Hoy no.')).toBeVisible();
  await caja(page).pressSequentially('.');
  await expect(caja(page)).toHaveValue('Lleven acta.\nGracias.');
  await expect(burbujas(page)).toHaveCount(2);
  await caja(page).press('Enter');
  // The box held two lines and they come out as two bubbles: each line is sent as its own message.
  await expect(burbujas(page)).toHaveText([/junta/, /ocho/, /Lleven acta\.\s+\d/, /Gracias\.\s+\d/]);

  // The release function is ignored, so this request is never answered and the reload catches the
  // message in mid-sending.
  await retener(page, '**/api/profesor-mensajes', 1);
  await caja(page).pressSequentially('Los espero.\n');
  await expect(burbujas(page).last()).toContainText('Enviando');
  await page.reload();
  await expect(burbujas(page)).toHaveText([/junta/, /ocho/, /acta/, /Gracias/, /Los espero\.\s+Por enviar/]);
  expect(await seIria()).toBe(false);
  // After half a minute the page has sent the kept message by itself; the teacher presses nothing.
  await pasarMinutos(0.5);
  await expect(burbujas(page).last()).toContainText(/Los espero\.\s+\d/);
  await expect(caja(page)).toHaveValue('');

  await retener(page, '**/api/profesor-mensajes', 1);
  await caja(page).pressSequentially('Hasta el lunes.\n');
  await expect(burbujas(page).last()).toContainText('Enviando');
  const conversacion = { metodo: 'GET', ruta: '/api/profesor-mensajes/conversacion/:idTutor' };
  // Repeated losses keep the conversation from loading after the reload. With no conversation to
  // show the message in, it must return to the box and not wait in an unseen queue.
  escuela.fallar({ ...conversacion, perder: 'peticion', veces: 9 });
  await page.reload();
  await expect(caja(page)).toHaveValue('Hasta el lunes.');
  await expect(page.getByText('Por enviar')).toHaveCount(0);
});

test('the phone closes the app over two messages: the one that arrived stays one, the other is back in the box', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda, persona } = alumnoEnClase(escuela);
  const page = await entrarComo('docente');
  await ponerEnTelefono(page);
  const Id_Tutor = Number(idPersona(escuela.escuelas.cuenta('tutor').cuenta));
  const conversacion = `/profesor/mensajes.html?tutorId=${Id_Tutor}&alumnoId=${persona.Id_Alumnado}`;
  await page.goto(conversacion);
  await expect(page.getByText('Inicio de la conversación')).toBeVisible();
  await retener(page, '**/api/profesor-mensajes', 1);
  await caja(page).pressSequentially('Hoy salen a las doce.\nLleven agua.\n');
  await expect(burbujas(page)).toHaveText([/doce\.\s+Enviando/, /agua\.\s+Por enviar/]);
  const Id_Profesor = String(idPersona(escuela.escuelas.cuenta('docente').cuenta));
  const llegado = { Remitente: 'Profesor', Mensaje: 'Hoy salen a las doce.' } as const; // its answer never comes
  // Puts the first message in the store as if the request had got through, while the page still
  // believes it is on its way.
  escribirMensaje(tienda, { Id_Profesor, Id_Tutor, Id_Alumnado: persona.Id_Alumnado, ...llegado });

  // Closing an app ends its session storage, which a plain reload would keep. Whatever brings the
  // messages back must therefore be stored elsewhere.
  await page.evaluate(() => sessionStorage.clear());
  await page.goto('about:blank');
  await pasarMinutos(75);
  await page.goto(conversacion);
  // After 75 minutes the second message is not sent by itself, as it was after the short reload,
  // but offered again in the box.
  await expect(caja(page)).toHaveValue('Lleven agua.');
  await expect(burbujas(page)).toHaveText([/Hoy salen a las doce\.\s+\d/]);
  // The pattern fits both texts, so a length of one proves two things: the first was not sent
  // again, and the second has not gone out.
  expect(tienda.mensajes.filter(({ Mensaje }) => /doce|agua/.test(Mensaje))).toHaveLength(1);
});

test('a teacher whose session has ended reads so in each tab of the messages', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  const idTutor = idPersona(escuela.escuelas.cuenta('tutor').cuenta);
  await page.goto(`/profesor/mensajes.html?tutorId=${idTutor}&alumnoId=${alumnoEnClase(escuela).persona.Id_Alumnado}`);
  await expect(caja(page)).toBeVisible();
  // The session ends on the server only, so the page learns of it from the answers after the
  // reload.
  await terminarEnServidor(page, escuela);
  await page.reload();
  await expect(page.locator('#notificaciones-lista')).toContainText('Tu sesión expiró');
  const entrada = page.getByRole('link', { name: 'Iniciar sesión' });
  // Role queries skip hidden elements, so this counts the links a user can reach: one in each tab,
  // not one for each request that failed.
  await expect(entrada).toHaveCount(1);
  await page.getByRole('tab', { name: 'Notificaciones' }).click();
  await expect(page.locator('#notificaciones-lista').getByRole('link', { name: 'Iniciar sesión' })).toBeVisible();
  await expect(entrada).toHaveCount(1);
  await page.getByRole('tab', { name: 'Mensajes' }).click();
  await expect(entrada).toHaveCount(1);
});

test('a teacher whose guardians did not load finds them when one is to be written to', async ({
  entrarComo,
  escuela,
}) => {
  const { persona } = alumnoEnClase(escuela);
  const idTutor = idPersona(escuela.escuelas.cuenta('tutor').cuenta);
  const page = await entrarComo('docente');
  // Two losses, so that the list is still missing when the panel is first opened. Opening it again
  // has to ask once more, with no reload of the page.
  escuela.fallar({ metodo: 'GET', ruta: '/api/profesor-mensajes/tutores', perder: 'peticion', veces: 2 });
  await page.goto(`/profesor/mensajes.html?tutorId=${idTutor}`);
  const nuevo = page.getByRole('button', { name: '+ Nuevo' });
  await nuevo.click();
  await expect(page.getByText('No se pudieron cargar los tutores')).toBeVisible();
  await page.keyboard.press('Escape');
  await nuevo.click();
  await page.getByLabel('Para').selectOption(`${idTutor}/${persona.Id_Alumnado}`);
});
