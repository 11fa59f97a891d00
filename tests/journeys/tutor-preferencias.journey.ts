/*
 * Checks the guardian's settings page by comparing its messages with what the store holds, which
 * suyas, preferenciasDe and avisosDe read directly. Failures are staged in two ways: fallar
 * prepares a failing answer, and estorbar sets a rule that is asked about requests until another
 * takes its place. Both have to be in place before the click or load they are meant for. The last
 * test replaces the browser's own permission question and collects the pages on which it is asked.
 */
import type { Page } from '@playwright/test';
import { avisosDe } from '../../local-server/tienda/avisos/avisos';
import { guardarPreferencias, preferenciasDe } from '../../local-server/tienda/avisos/preferencias';
import { CLAVE } from '../../src/runtime/sesion/claves';
import { ponerEnTelefono } from './comun/apps';
import { soloEnChromium } from './comun/firefox';
import { retener } from './comun/retener';
import { teclearHora } from './comun/teclas';
import { expect, test } from './journey';

const PREFERENCIAS = '/tutor/preferences.html';
const DIRECCION = '/api/notifications/preferences';

test('a save changes what this guardian touched, and nothing that another device or a failed load left behind', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, cuenta } = escuela.escuelas.cuenta('tutor', 'orvic318');
  const suyas = () => preferenciasDe(tienda, cuenta);
  // These values can be told from what the form may show when loading fails; the 21:30, for
  // instance, differs from the 22:00 that the next test saves without typing it.
  guardarPreferencias(tienda, cuenta, {
    ...suyas(),
    notifEntrada: false,
    notifClases: true,
    horaSilencioInicio: '21:30',
    horaSilencioFin: '06:45',
  });
  const antes = suyas();
  const page = await entrarComo('tutor');
  const guardar = page.getByRole('button', { name: 'Guardar preferencias' });
  escuela.fallar({ metodo: 'GET', ruta: DIRECCION, estado: 500, cuerpo: {} });
  await page.goto(PREFERENCIAS);
  await expect(page.getByText('No se pudieron cargar sus ajustes actuales.')).toBeVisible();
  // Nothing was touched, so this save must not write the form's own values over the stored ones.
  // Afterwards the form has to show the stored 21:30.
  await guardar.click();
  await expect(page.getByText('Configuración guardada correctamente.')).toBeVisible();
  expect(suyas()).toEqual(antes);
  await expect(page.getByLabel('Desde')).toHaveValue('21:30');

  guardarPreferencias(tienda, cuenta, { ...antes, notifSalida: false }); // changed on another device
  await page.getByLabel('Faltas').uncheck();
  // The refused save must keep the unchecked Faltas as a pending change, since the later save is
  // expected to carry it.
  escuela.fallar({ metodo: 'PUT', ruta: DIRECCION, estado: 500, cuerpo: {} });
  await guardar.click();
  await expect(page.getByText('No se pudo guardar la configuración.')).toBeVisible();
  // The listener has to be there before the selection, as the dialog opens during it and holds up
  // the page until it is answered.
  page.once('dialog', (pregunta) => pregunta.dismiss()); // the guardian stays, as a change is not saved
  await page.getByRole('combobox', { name: 'Cambiar alumno' }).selectOption({ index: 1 });
  await page.getByLabel('No avisar a ciertas horas').uncheck();
  // Holds the save back, so that there is time to press a switch while it is under way.
  const contesta = await retener(page, `**${DIRECCION}`);
  await guardar.click();
  // Without force, Playwright would wait for the resting switch to become enabled and click it
  // after the save.
  await page.getByLabel('Entradas').click({ force: true }); // it rests: nothing is changed that would not be saved
  await contesta();
  await expect(page.getByText('No se pudo guardar la configuración.')).toBeHidden();
  await expect(page.getByLabel('Entradas')).not.toBeChecked();
  // Three sources meet here: notifSalida comes from the other device, notifFalta and the two null
  // hours from this form, and the rest is as before. Sending the whole form as first loaded would
  // have turned notifSalida back.
  await expect.poll(suyas).toEqual({
    ...antes,
    notifSalida: false,
    notifFalta: false,
    horaSilencioInicio: null,
    horaSilencioFin: null,
  });
});

test('quiet hours without one of their times are not saved; who is signed out reads where to sign in again', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, cuenta } = escuela.escuelas.cuenta('tutor', 'orvic318');
  const page = await entrarComo('tutor');
  await page.goto(PREFERENCIAS);
  await page.getByLabel('No avisar a ciertas horas').check();
  // Leaves a start without an end; the save has to stop at the form and put the focus on the empty
  // field.
  await page.getByLabel('Hasta').fill('');
  await page.getByRole('button', { name: 'Guardar preferencias' }).click();
  await expect(page.getByText('Escribe hasta qué hora.')).toBeVisible();
  await expect(page.getByLabel('Hasta')).toBeFocused();
  await teclearHora(page.getByLabel('Hasta'), '06:30');
  await page.getByRole('button', { name: 'Guardar preferencias' }).click();
  await expect(page.getByText('Configuración guardada correctamente.')).toBeVisible();
  // The start was never typed: 22:00 is what stands in the form once quiet hours are switched on.
  expect(preferenciasDe(tienda, cuenta)).toMatchObject({ horaSilencioInicio: '22:00', horaSilencioFin: '06:30' });

  // Refuses this address whatever the method; undefined lets other requests pass. The expired
  // session has to show as a link to sign in and not just as a failed load.
  escuela.estorbar(({ camino }) => (camino === DIRECCION ? { estado: 401, cuerpo: { success: false } } : undefined));
  await page.reload();
  const aviso = page.getByRole('alert').filter({ hasText: 'No se pudieron cargar sus ajustes actuales.' });
  await expect(aviso.getByRole('link', { name: 'Iniciar sesión' })).toHaveAttribute('href', /mode=tutor&reauth=true$/);
});

test('the school learns that a guardian wants to leave, or the guardian that it did not', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('tutor');
  await page.goto(PREFERENCIAS);
  // Starts from the page's button, so a dialog left over from an earlier attempt has to be closed
  // before it is called again.
  async function pedirBaja(palabra: string) {
    await page.getByRole('button', { name: 'Solicitar baja', exact: true }).click();
    await page.getByLabel(/^Escribe "ELIMINAR"/).fill(palabra);
    await page.getByRole('button', { name: 'Sí, solicitar baja' }).click();
  }
  // One letter short, the word is refused and the form stays open, hence the Cancelar below.
  await pedirBaja('ELIMINA');
  await expect(page.getByText('Debes escribir exactamente la palabra ELIMINAR.')).toBeVisible();
  await page.getByRole('button', { name: 'Cancelar' }).click();

  await page.context().setOffline(true);
  // Spaces around the word and small letters are accepted: the attempt gets as far as the
  // connection error and not the message about the word.
  await pedirBaja(' eliminar ');
  await expect(page.getByRole('dialog', { name: 'Error de conexión' })).toBeVisible();
  await page.getByRole('dialog').getByRole('button').first().click();
  await page.context().setOffline(false);
  await pedirBaja(' eliminar ');
  await expect(page.getByRole('dialog', { name: 'Solicitud registrada' })).toBeVisible();
  // Reads the notices of the head's account at the same school. Exactly one request may be there
  // after three attempts, so neither the misspelt word nor the offline attempt left any.
  const { tienda, cuenta } = escuela.escuelas.cuenta('direccion', 'orvic318');
  const solicitudes = avisosDe(tienda, cuenta).filter(({ Tipo }) => Tipo === 'SOLICITUD_BAJA_CUENTA');
  expect(solicitudes).toHaveLength(1);
});

test('a phone is said to get the messages once the school knows it', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('tutor');
  // The phone answers that permission has not been decided yet, which leaves the page something to
  // activate.
  await ponerEnTelefono(page, { respuestas: { 'PushNotifications.checkPermissions': { receive: 'prompt' } } });
  const rechazar = (rechaza: boolean) =>
    escuela.estorbar(({ camino }) =>
      rechaza && camino.endsWith('register-device') ? { estado: 500, cuerpo: {} } : undefined,
    );
  rechazar(true);
  await page.goto(PREFERENCIAS);
  await expect(page.getByText('Las notificaciones móviles aún no están activadas.')).toBeVisible();
  const activar = page.getByRole('button', { name: 'Activar notificaciones' });
  await activar.click();
  await expect(page.getByText('Error al activar notificaciones push.')).toBeVisible();
  // Sets a new rule that lets registration pass. The same button must still be usable after the
  // failure, and success may be announced only now.
  rechazar(false);
  await activar.click();
  await expect(page.getByText('¡Notificaciones nativas activadas con éxito!')).toBeVisible();
});

test('the browser asks a mother about notices once a day, after the tour, and whenever she presses for it', async ({
  entrarComo,
}) => {
  soloEnChromium(); // Firefox waits for a press
  const conGuia = await entrarComo('tutor');
  const context = conGuia.context();
  const preguntas: string[] = [];
  // Exposed on the context, so that both tabs report into the one list held by the test.
  await context.exposeFunction('preguntado', (ruta: string) => preguntas.push(ruta));
  // Runs before the page's own scripts on each load. The session storage belongs to one tab, so
  // the mark of the tour is removed on a tab's first load and kept on later ones.
  await context.addInitScript((recorrido) => {
    if (!location.host) return; // a new tab, still empty
    if (!sessionStorage.getItem(recorrido)) localStorage.removeItem(recorrido);
    sessionStorage.setItem(recorrido, 'olvidado');
    // The permission stays undecided whatever is answered, so it is the page itself that has to
    // remember that it already asked today.
    Object.defineProperty(Notification, 'permission', { value: 'default' });
    Notification.requestPermission = async () => {
      await Reflect.get(window, 'preguntado')(location.pathname);
      return 'default';
    };
  }, CLAVE.recorridoTutor);
  // Moves the page's clock on by ten seconds, in steps, so that an answer arriving between two of
  // them can still set a timer that a later one fires.
  const descansar = async (page: Page) => {
    await expect(page.locator('.tesmor-loading')).toHaveCount(0);
    for (let i = 0; i < 10; i++) await page.clock.runFor(1000);
  };
  await conGuia.goto('/tutor/dashboard.html');
  const guia = conGuia.locator('.driver-popover');
  await expect(guia).toBeVisible();
  await conGuia.keyboard.press('Escape');
  await expect(guia).toBeHidden();
  await descansar(conGuia);
  // The tour was shown on this page, so the question has to wait for another one.
  expect(preguntas).toEqual([]);

  const page = await context.newPage(); // the first tab stays open
  for (const ruta of ['/tutor/estado-cuenta.html', '/tutor/clases.html', PREFERENCIAS]) {
    await page.goto(ruta);
    await descansar(page);
  }
  // Three pages were opened and the first one asked; the other two fall on the same day. The
  // button below asks again regardless.
  expect(preguntas).toEqual(['/tutor/estado-cuenta.html']);
  await page.getByRole('button', { name: 'Activar notificaciones' }).click();
  await expect.poll(() => preguntas).toEqual(['/tutor/estado-cuenta.html', PREFERENCIAS]);
});
