/*
 * Checks that letters between guardian and teacher arrive once, in order and from the right
 * author, even when the network or the school fails. Tests type into the conversation box, disturb
 * the request with `fallar`, `estorbar` or `retener`, and then compare the bubbles on screen with
 * the letters in the server's store. A letter that cannot be delivered waits on the device and may
 * leave later from another guardian page, while one that the school refuses returns to the box.
 * Waiting letters and drafts outlive a page, so closing, reloading and changing the user are part
 * of the scenarios.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { idPersona } from '../../local-server/tienda/avisos/avisos';
import { alumnoEnClase, pedirComo } from './comun/aula';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { cambiarDePersona, loQueGuarda } from './persona';

/**
 * A refusal that is sent with status 200, so the page has to read `success` in the body and cannot
 * rely on the status.
 */
const NEGADA = { success: false, message: 'El profesor no recibe mensajes hoy.' };
/**
 * A 503 is trouble that may pass: the letter is kept and tried again, whereas a refusal hands the
 * text back to its author.
 */
const EN_APUROS = { estado: 503, cuerpo: { success: false } };
const MENSAJES = '/tutor/mensajes.html';
/**
 * The exact name keeps this apart from other fields whose name merely contains "Mensaje".
 */
const caja = (page: Page) => page.getByRole('textbox', { name: 'Mensaje', exact: true });
const burbujas = (page: Page) => page.locator('.burbuja');
const enLista = (page: Page, nombre: string) => page.locator('#lista-hilos').getByRole('button', { name: nombre });

async function escribir(page: Page, texto: string) {
  await caja(page).fill(texto);
  await caja(page).press('Enter');
}

/** Finds the guardian's child, its teacher of this hour and another one, and the letters that the school has got. */
function familia(escuela: ServidorLocal) {
  const { tienda, persona, leccion } = alumnoEnClase(escuela);
  const profesorDe = (id: string) => tienda.profesores.get(id)?.Nombre_Completo ?? '';
  const { Id_Profesor, Id_Materia } = tienda.asignacionDe(leccion);
  // The other teacher must teach the same grade and group, since the child's guardian can write
  // only to teachers found in the list for that class.
  const otra = [...tienda.asignaciones.values()].find(
    (una) => una.Id_Grado === persona.Id_Grado && una.Id_Grupo === persona.Id_Grupo && una.Id_Profesor !== Id_Profesor,
  );
  return {
    tienda,
    materia: tienda.materiaDe(Id_Materia),
    idAlumnado: persona.Id_Alumnado,
    hijo: persona.Nombre_Completo,
    profesor: profesorDe(Id_Profesor),
    otro: profesorDe(otra?.Id_Profesor ?? ''),
    // Filters the store anew at each call and compares the whole text. A length of 1 therefore
    // proves both arrival and the absence of a duplicate, provided that a test uses each text for
    // one letter.
    recibidos: (texto: string) => tienda.mensajes.filter(({ Mensaje }) => Mensaje === texto),
  };
}

test('guardian and teacher write to each other; without a network a letter goes later, from any page, once', async ({
  entrarComo,
  escuela,
  pasarMinutos,
  comprobarAccesibilidad,
}) => {
  const { materia, profesor, idAlumnado, recibidos } = familia(escuela);
  const page = await entrarComo('tutor', { viewport: { width: 1366, height: 650 } });
  await page.goto(`/tutor/clases.html?idAlumnado=${idAlumnado}`);
  const clase = page.getByRole('article').filter({ hasText: materia });
  await expect(clase).toContainText(profesor);
  await comprobarAccesibilidad(page);
  await clase.getByRole('link', { name: 'Contactar profesor' }).click();
  // The conversation starts empty, so the single bubble expected below can only be the teacher's
  // letter.
  await expect(page.getByText('No hay mensajes previos con este profesor')).toBeVisible();
  await expect(caja(page)).toBeFocused();
  await expect(caja(page)).toBeInViewport({ ratio: 1 });
  await comprobarAccesibilidad(page);
  await pedirComo(escuela, 'docente', '/api/profesor-asistencia/enviar-mensaje-tutor', {
    id_tutor: idPersona(escuela.escuelas.cuenta('tutor').cuenta),
    id_alumnado: String(idAlumnado),
    asunto: 'Tarea',
    mensaje: 'Faltó la maqueta.',
  });
  // 0.07 minutes are 4.2 seconds, within which the open conversation must pick up the letter by
  // itself.
  await pasarMinutos(0.07);
  await expect(burbujas(page)).toHaveText([/Tarea\s+Faltó la maqueta/]);

  const respuesta = 'Mañana la lleva. Ayer se nos hizo tarde, y se quedó en casa de su abuela.';
  // A small phone with large text, and its keyboard open.
  await page.setViewportSize({ width: 360, height: 350 });
  await page.evaluate(() => document.documentElement.style.setProperty('font-size', '150%'));
  // The network goes before the letter is sent, so that it has to be stored on the device first.
  await page.context().setOffline(true);
  await caja(page).fill(respuesta);
  await page.getByRole('button', { name: 'Enviar', exact: true }).click();
  await expect(page.getByText('Mensaje guardado en el dispositivo')).toBeVisible();
  await expect(burbujas(page).last()).toContainText('⏳ offline');
  // The box may empty only because the letter is already stored; the bubble marked as offline now
  // stands for it.
  await expect(caja(page)).toHaveValue('');
  // The school will take the letter but its answer gets lost, so the sender cannot tell delivery
  // from failure and has to try again.
  escuela.fallar({ metodo: 'POST', ruta: '/api/tutor/mensajes', perder: 'respuesta' });
  // The second tab opens before the first one closes and shares its storage. The first is closed
  // while still offline, which leaves only the new page to send the letter.
  const otra = await page.context().newPage();
  await page.close();
  await otra.context().setOffline(false);
  // The listener is set before the navigation, since the failing request may go out while the page
  // is still loading.
  const perdida = otra.waitForEvent('requestfailed', (peticion) => peticion.method() === 'POST');
  await otra.goto('/tutor/dashboard.html');
  await perdida;
  expect(recibidos(respuesta)).toHaveLength(1);
  // The school has the letter by now, but without an answer the device must not let go of it.
  expect(await loQueGuarda(otra)).toContain(respuesta);
  // 0.3 minutes are 18 seconds, enough for the next attempt. That one gets its answer, the device
  // drops the letter, and the count of 1 below shows that the repeat was not stored as a second
  // letter.
  await pasarMinutos(0.3);
  await expect.poll(() => loQueGuarda(otra)).not.toContain(respuesta);
  expect(recibidos(respuesta)).toHaveLength(1);
});

test('a letter is for one teacher and goes once; what the school refuses stays with its author', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { profesor, otro, idAlumnado, hijo, recibidos } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(MENSAJES);
  // The first visit supplies the id for the link, and it also leaves the teacher's name on the
  // device for the slow load that follows.
  const idProfesor = await page.locator('[data-profesor-id]', { hasText: otro }).getAttribute('data-profesor-id');
  const abierto = page.locator('#chat-profesor-nombre');
  // The list of teachers is held back until the returned function is called, which gives time to
  // act before it arrives.
  const llegaLaLista = await retener(page, '**/api/tutor/profesores*');
  await page.goto(`${MENSAJES}?${new URLSearchParams({ idProfesor: idProfesor ?? '' })}`);
  await expect(abierto).toHaveText(otro); // the name comes from the device
  // The guardian moves to another teacher than the one in the link. When the list comes, it must
  // neither jump back to the link's teacher nor touch the text begun here.
  await enLista(page, profesor).click();
  await caja(page).fill('Para la próxima');
  await llegaLaLista();
  await expect(abierto).toHaveText(profesor);
  await page.getByRole('button', { name: 'Agradecer' }).click();
  await expect(caja(page)).toHaveValue(/^Muchas gracias/);
  // A ready-made text replaces what was typed, so undoing it has to bring the draft back whole.
  await page.getByRole('button', { name: 'Deshacer' }).click();
  await expect(caja(page)).toHaveValue('Para la próxima');

  await enLista(page, otro).click();
  // Drafts are kept for each teacher; text meant for one must not appear in the box of another.
  await expect(caja(page)).toHaveValue('');
  escuela.fallar({ metodo: 'POST', ruta: '/api/tutor/mensajes', estado: 200, cuerpo: NEGADA });
  await escribir(page, 'Enterado');
  const aviso = page.getByRole('dialog', { name: 'Error' });
  await expect(aviso).toContainText(NEGADA.message);
  await aviso.getByRole('button', { name: 'Aceptar' }).click();
  // The refused text is back in the box, so it can be sent again without typing it anew.
  await expect(caja(page)).toHaveValue('Enterado');
  // Two quick presses must make one letter: the second one finds the text already on its way.
  await caja(page).press('Enter');
  await caja(page).press('Enter');
  await expect(burbujas(page)).toHaveText([/Enterado/]);
  await expect(caja(page)).toHaveValue('');
  await expect.poll(() => recibidos('Enterado')).toHaveLength(1);
  await page.reload();
  // After a reload the sent text must not return as a draft, while the unsent draft for the first
  // teacher must still be there.
  await expect(caja(page)).toHaveValue('');
  await enLista(page, profesor).click();
  await expect(caja(page)).toHaveValue('Para la próxima');

  await page.setViewportSize({ width: 360, height: 740 });
  await expect(enLista(page, otro)).toBeHidden();
  await page.evaluate(() => scrollTo(0, 0));
  await expect(caja(page)).toBeInViewport({ ratio: 1 });
  // On a narrow screen Escape leads from the conversation back to the list, which then covers it.
  await page.keyboard.press('Escape');
  await pedirComo(escuela, 'docente', '/api/profesor-asistencia/enviar-mensaje-tutor', {
    id_tutor: idPersona(escuela.escuelas.cuenta('tutor').cuenta),
    id_alumnado: String(idAlumnado),
    asunto: 'Aviso',
    mensaje: 'Mañana hay examen.',
  });
  await pasarMinutos(0.07);
  // Another 36 seconds pass on top of the first 4.2, so a page that marked covered letters as read
  // would have had time to do it.
  await pasarMinutos(0.6);
  await expect(enLista(page, profesor)).toContainText('1 sin leer'); // it came while the list covered the conversation
  await page.getByRole('button', { name: '+ Nuevo' }).click();
  const panel = page.getByRole('dialog', { name: 'Nuevo mensaje' });
  await expect(panel).toContainText(`Alumno: ${hijo}`);
  // Choosing by label needs the full text of the option, and the teacher's name is only a part of
  // it. The text is therefore read from the option first.
  await panel
    .getByLabel('Para')
    .selectOption({ label: (await panel.getByRole('option', { name: otro }).textContent()) ?? '' });
  await panel.getByLabel('Mensaje', { exact: true }).fill('Una cosa más');
  // The answer is lost here too, but the guardian must still be told of the delivery, and the
  // school must hold one copy.
  escuela.fallar({ metodo: 'POST', ruta: '/api/tutor/mensajes', perder: 'respuesta' });
  await panel.getByRole('button', { name: 'Enviar mensaje' }).click();
  await expect(page.getByText('Tu mensaje fue entregado al docente.')).toBeVisible();
  await expect(burbujas(page).last()).toContainText('Una cosa más');
  expect(recibidos('Una cosa más')).toHaveLength(1);
});

test('a guardian writes on while the line is slow, and the letters go in their order, also once the page is left', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda, profesor, recibidos } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(MENSAJES);
  await enLista(page, profesor).click();
  escuela.fallar({ metodo: 'POST', ruta: '/api/tutor/mensajes', estado: 200, cuerpo: NEGADA });
  const seNiega = await retener(page, '**/api/tutor/mensajes', 1);
  // Each line break is typed as Enter, so "Gracias." is sent and "Hoy " is begun while the request
  // is still held.
  await caja(page).pressSequentially('Gracias.\nHoy ');
  await seNiega();
  // The refused letter returns in front of the newer text, so neither of the two is lost or
  // overwritten.
  await expect(caja(page)).toHaveValue('Gracias.\nHoy ');
  await page.keyboard.type('no'); // the dialog that says why lets her finish
  await expect(caja(page)).toHaveValue('Gracias.\nHoy no');
  await page.getByRole('dialog', { name: 'Error' }).getByRole('button', { name: 'Aceptar' }).click();
  await caja(page).fill('');

  const llegan = await retener(page, '**/api/tutor/mensajes', 1);
  await caja(page).pressSequentially('Hoy no va.\nTiene fiebre.\nMañ');
  // One letter travels at a time: the second waits until the first is answered, which is what
  // keeps them in order on a slow line.
  await expect(burbujas(page)).toHaveText([/Hoy no va\.\s+Enviando/, /Tiene fiebre\.\s+Por enviar/]);
  await llegan();
  await expect(burbujas(page)).toHaveText([/Hoy no va\.\s+\d.*✓/, /Tiene fiebre\.\s+\d.*✓/]);
  await expect(caja(page)).toHaveValue('Mañ');
  // The bubbles show only the page's own order; the last two entries in the store show the order
  // in which the school took them.
  expect(tienda.mensajes.slice(-2).map(({ Mensaje }) => Mensaje)).toEqual(['Hoy no va.', 'Tiene fiebre.']);

  // The function that releases the request is not kept, so this page never gets an answer and the
  // letters must go out from the next one.
  await retener(page, '**/api/tutor/mensajes', 1);
  // The wait is set up before typing, because the request leaves as soon as Enter is pressed.
  const sale = page.waitForRequest('**/api/tutor/mensajes');
  // The box still holds "Mañ", so the first letter becomes "Mañana tampoco." Two new letters and
  // the two delivered ones make four bubbles.
  await caja(page).pressSequentially('ana tampoco.\n¿Qué tarea hay?\n');
  await expect(burbujas(page)).toHaveCount(4);
  // The page is left only when the first letter is under way and the second still waits, so both
  // states have to survive.
  await sale;
  await page.goto('/tutor/dashboard.html');
  await pasarMinutos(0.3);
  // The later letter is polled for first. As letters go in order, its arrival means that the
  // earlier one is there too, and the next line need not wait.
  await expect.poll(() => recibidos('¿Qué tarea hay?')).toHaveLength(1);
  expect(recibidos('Mañana tampoco.')).toHaveLength(1);
});

test('who comes back on a slow line to a teacher who has written meanwhile isn’t told that there is no letter', async ({
  entrarComo,
  escuela,
}) => {
  const { profesor, idAlumnado } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(MENSAJES);
  await enLista(page, profesor).click();
  const ninguno = page.getByText('No hay mensajes previos con este profesor');
  // This visit sees the conversation empty, so the device may remember it so. That memory is out
  // of date once the teacher writes.
  await expect(ninguno).toBeVisible();
  await page.goto('/tutor/dashboard.html');
  await pedirComo(escuela, 'docente', '/api/profesor-asistencia/enviar-mensaje-tutor', {
    id_tutor: idPersona(escuela.escuelas.cuenta('tutor').cuenta),
    id_alumnado: String(idAlumnado),
    asunto: 'Tarea',
    mensaje: 'Faltó la maqueta.',
  });
  // With the conversation held back, the page must leave open whether there are letters, and may
  // not repeat the old empty state as if it were current.
  const llega = await retener(page, '**/api/tutor/mensajes/conversacion/**');
  await page.goto(MENSAJES);
  await enLista(page, profesor).click();
  // The conversation must be open before the next check, or the missing text would only mean that
  // nothing has been drawn.
  await expect(page.locator('#chat-profesor-nombre')).toHaveText(profesor);
  await expect(ninguno).toBeHidden();
  await llega();
  await expect(burbujas(page)).toContainText(['Faltó la maqueta.']);
});

test('who already types into the search as the teacher of a link comes on a slow line goes on typing there', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, profesor } = familia(escuela);
  // The link needs the teacher's id while the helper gives the name, so the store is searched in
  // reverse.
  const [idProfesor] = [...tienda.profesores].find(([, { Nombre_Completo }]) => Nombre_Completo === profesor) ?? [];
  const page = await entrarComo('tutor');
  const llegan = await retener(page, '**/api/tutor/profesores?*');
  await page.goto(`${MENSAJES}?idProfesor=${idProfesor}`);
  const buscador = page.locator('#input-buscar-profesor');
  // The cursor is in the search before the list arrives and the linked conversation opens.
  await buscador.click();
  await page.keyboard.type('Mar');
  await llegan();
  await expect(page.locator('#chat-profesor-nombre')).toHaveText(profesor);
  // "Mar" and "tha" make "Martha" only if the focus has stayed. Had the opening conversation taken
  // it, the last three letters would have landed in the message box.
  await page.keyboard.type('tha');
  await expect(buscador).toHaveValue('Martha');
});

test('who signs out over a letter is told, and nobody else on the phone sees or sends it', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { tienda, profesor, recibidos } = familia(escuela);
  const page = await entrarComo('tutor');
  await page.goto(MENSAJES);
  await enLista(page, profesor).click();
  // Only the sending of letters fails; reading them and signing in or out go on as usual.
  escuela.estorbar(({ metodo, camino }) =>
    metodo === 'POST' && camino === '/api/tutor/mensajes' ? EN_APUROS : undefined,
  );
  await escribir(page, 'Asunto privado');
  await expect(page.getByText('Guardado localmente')).toBeVisible();
  const salir = async () => {
    await page.getByTitle('Opciones de cuenta y sistema').click();
    await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  };
  await salir();
  const pregunta = page.getByRole('dialog', { name: 'Tienes 1 mensaje sin enviar' });
  // Cancelling must keep the session, and the next attempt to sign out must ask again since the
  // letter is still waiting.
  await pregunta.getByRole('button', { name: 'Cancelar' }).click();
  await salir();
  await pregunta.getByRole('button', { name: 'Cerrar sesión' }).click();
  await page.waitForURL('**/index.html?mode=tutor&logout=true');

  // The school takes letters again before the next person signs in, so a letter sent under the
  // wrong account would arrive and be noticed.
  escuela.estorbar(() => undefined);
  // A different guardian of the same school, using the same browser and its storage.
  const otra = tienda.cuentas.find(({ portal, usuario }) => portal === 'tutor' && usuario !== 'tutor');
  await cambiarDePersona(page, escuela, otra?.usuario ?? '');
  await page.goto(MENSAJES);
  // The list has to be on screen first, so that the page has started and had its chance to show or
  // send what the device holds.
  await expect(enLista(page, '').first()).toBeVisible();
  // These 18 seconds are the span in which other waiting letters are sent again, so the silence
  // afterwards means something.
  await pasarMinutos(0.3);
  await expect(page.locator('body')).not.toContainText('Asunto privado');
  expect(recibidos('Asunto privado')).toHaveLength(0);
  await cambiarDePersona(page, escuela, 'tutor');
  await page.goto('/tutor/dashboard.html');
  // Signing out has kept the letter for its author: it goes out when the same guardian is back,
  // from a page other than the one it was written on.
  await expect.poll(() => recibidos('Asunto privado')).toHaveLength(1);
});
