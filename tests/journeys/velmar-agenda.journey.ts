/*
 * Drives the agenda at /velmar/ in a browser and checks both what the page shows and what escuela
 * ends up holding. Each test enters with entrarComo; those that call valeriaCon(escuela, …) do so
 * beforehand, and several keep the returned persona to read its tareas at the end. Order matters
 * throughout: routes and faults are put in place before the press they are meant for, and waits
 * for requests or popups begin before the click that causes them. The final lists are polled where
 * the server may still be catching up with the page.
 */
import type { Locator, Page } from '@playwright/test';
import { soloEnChromium } from './comun/firefox';
import { acompanar } from './comun/recorrido';
import { retener } from './comun/retener';
import { valeriaCon } from './comun/valeria';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

/**
 * Finds whatever dialog is open at the moment of use, so the same call works before a form opens
 * and after it closes. It names no particular dialog, so two open at once would make an action on
 * it ambiguous and fail.
 */
const form = (page: Page) => page.getByRole('dialog');

/**
 * Expects the form to be open already. It waits for the dialog to go, so callers can press things
 * on the page behind it, and a refused task fails here; tests that want a refusal press the button
 * themselves.
 */
async function save(page: Page, title: string) {
  await form(page).getByLabel('Título').fill(title);
  await form(page).getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(form(page)).toBeHidden();
}

test('somebody plans an empty month: by the hour, with the mouse and with the keyboard', async ({
  entrarComo,
  escuela,
}) => {
  valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  // The week view moves the selected day by seven: today is 13 October, so the next period
  // followed by the day view gives Tuesday the 20th.
  await page.getByRole('tab', { name: 'Semana' }).click();
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await page.getByRole('tab', { name: 'Día' }).click();
  const title = page.getByRole('heading', { level: 1 });
  await expect(title).toHaveText('martes, 20 de octubre de 2026');

  // Has to stand before the next press, since that press asks for the new day's list. listComes()
  // is awaited after a title has been typed, so the save and the heading check below would fail if
  // the late list closed the form or moved the day away from the 21st.
  const listComes = await retener(page, '**/api/velmar/tareas?*');
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await page.getByRole('button', { name: '+ Agendar bloque fijo a las 16:00' }).click();
  // A block opened at 16:00 proposes one hour, so its end reads 17:00 without anybody typing it.
  await expect(form(page).getByLabel('Hora de fin')).toHaveValue('17:00');
  await form(page).getByLabel('Título').fill('Clase de inglés');
  await listComes();
  await save(page, 'Clase de inglés');
  await expect(title).toHaveText('miércoles, 21 de octubre de 2026');
  const hour = (time: string) => page.getByRole('listitem').filter({ hasText: time });
  await expect(hour('16:00').getByRole('heading', { name: 'Clase de inglés' })).toBeVisible();

  await page.getByRole('button', { name: 'Hoy' }).click();
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  const day = form(page).locator('#task-date');
  // An emptied date is put right when the field loses focus, which is why the title is focused
  // next. The value returns to 2026-10-13, the day that "Hoy" selected.
  await day.fill('');
  await form(page).getByLabel('Título').focus();
  await expect(day).toHaveValue('2026-10-13');
  await save(page, 'Leer el capítulo 4');
  // The steps above need no dragging, so they stand before this call. New steps that work in both
  // browsers belong above it too.
  soloEnChromium(); // Firefox drags nothing where it has no screen
  // The task was saved with a title alone, and the drop turns it into a fixed one: 14:00 plus its
  // 30 minutes gives 14:30. The longer text "a las 14:00" aims at the row that offers that hour,
  // where "14:00" alone could match other items.
  await page.getByRole('article').filter({ hasText: 'Leer' }).dragTo(hour('a las 14:00'));
  await expect(page.getByText('«Leer el capítulo 4» quedó fijada de 14:00 a 14:30 (30 min).')).toBeVisible();

  await page.getByRole('tab', { name: 'Semana' }).click();
  // The name must match exactly because other buttons carry the title within a longer name, as in
  // "Completar tarea: Correr". From here the task is moved by key presses alone: one day on from
  // the 13th is the 14th, and the hours stay 14:00 to 14:30.
  await page.getByRole('button', { name: 'Leer el capítulo 4', exact: true }).press('Enter');
  await page.getByRole('button', { name: '+1 día' }).press('Enter');
  await expect(page.getByText('«Leer el capítulo 4» se reprogramó al 2026-10-14.')).toBeVisible();
  await page.keyboard.press('Escape');
  const wednesday = page.getByRole('listitem').filter({ hasText: 'Mié 14' });
  await expect(wednesday.getByText('14:00 a 14:30')).toBeVisible();
});

test('a refused task stays in its form, which is dropped only after a question', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await form(page).getByLabel('Título').fill('Ensayo');
  // The route answers in the browser, so the refusal does not depend on what escuela would say.
  // Its pattern ends at "tareas", which leaves list requests with a query string untouched.
  const answer = { success: false, message: 'Ese día ya está lleno.' };
  await page.route('**/api/velmar/tareas', (route) => route.fulfill({ status: 422, json: answer }));
  await form(page).getByRole('button', { name: 'Guardar tarea' }).click();
  const notes = form(page).getByLabel('Descripción'); // stands beside the reason
  // Both boxes are read once the reason is on screen. The click lands 30 pixels inside the right
  // edge of the description, at the height of the reason: with x 400 and width 500 that is 870.
  // Focus in the field then proves that the message does not cover it. A box that cannot be
  // measured counts as 0, which sends the click astray.
  const [reason, field] = [await page.getByText(answer.message).boundingBox(), await notes.boundingBox()];
  await page.mouse.click((field?.x ?? 0) + (field?.width ?? 0) - 30, reason?.y ?? 0);
  await expect(notes).toBeFocused();
  // Pressed while the form holds unsaved text. The title checked further down must still be there,
  // so this key may not take the user away from the form.
  await page.keyboard.press('Alt+Digit1');
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Seguir editando' }).click();
  await expect(form(page).getByLabel('Título')).toHaveValue('Ensayo');
  // The same key asks the same question a second time, so having chosen to go on editing does not
  // count as leave to drop the text later.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Sí, cerrar' }).click();
  await expect(form(page)).toBeHidden();
});

test('a dead line that calls itself online holds nobody: what was pressed says so, a form can be left, and its text stays', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela, { titulo: 'Correr' });
  const page = await entrarComo('velmar');
  // Replaces AbortSignal.timeout before the app's own scripts run, so it has to be registered
  // before goto; it is applied again on reload. The signals ignore the milliseconds asked for and
  // abort when "end" is dispatched, with the TimeoutError name that a real timeout carries, so the
  // app takes its usual path for a request that took too long.
  await page.addInitScript(() => {
    const patience = new EventTarget();
    AbortSignal.timeout = () => {
      const request = new AbortController();
      patience.addEventListener('end', () => request.abort(new DOMException('', 'TimeoutError')));
      return request.signal;
    };
    // The event target is local to this script, so a function on window is the way for
    // page.evaluate to reach it from outside.
    Object.assign(window, { giveUp: () => patience.dispatchEvent(new Event('end')) });
  });
  const giveUp = () => page.evaluate('giveUp()'); // nobody here waits for 15 seconds
  // Starts waiting before it clicks, so a request sent at once is not missed. It resolves when a
  // request other than GET has gone out, not when it is answered, so a following giveUp() has
  // something to abort.
  const pressInVain = (button: Locator) =>
    Promise.all([page.waitForRequest((request) => request.method() !== 'GET'), button.click()]);
  await page.goto('/velmar/');
  const tick = page.getByRole('button', { name: 'Completar tarea: Correr' });
  await expect(tick).toBeVisible();
  // GET requests pass; for the others the handler does nothing at all, so they hang without answer
  // or error. The page is not set offline, which is what makes the line look alive. It comes after
  // the first list has loaded, and the trailing ** also covers addresses of single tasks.
  await page.route('**/api/velmar/tareas**', (route) => route.request().method() === 'GET' && route.continue());
  const message = page.getByText('No se pudo conectar con el servidor.');
  const closeMessage = page.getByRole('alert').getByRole('button', { name: 'Cerrar' });
  await pressInVain(tick);
  await expect(tick).toHaveAttribute('aria-busy', 'true');
  await giveUp();
  await expect(message).toBeVisible();
  await expect(tick).not.toHaveAttribute('aria-busy');
  // The same sentence is awaited again after the second giveUp(). Left open, this one would
  // satisfy that check before the save had failed.
  await closeMessage.click();

  const openForm = () => page.getByRole('button', { name: 'Nueva tarea' }).click();
  const title = form(page).getByLabel('Título');
  await openForm();
  await title.fill('Ensayo');
  await pressInVain(form(page).getByRole('button', { name: 'Guardar tarea' }));
  await expect(form(page).getByRole('button', { name: 'Guardando...' })).toBeVisible();
  // Cancelling while the save hangs closes the form at once, without the question that Escape
  // raised in the test above. The request is still pending and is aborted afterwards, with the
  // form already gone.
  await form(page).getByRole('button', { name: 'Cancelar' }).click();
  await expect(form(page)).toBeHidden();
  await giveUp();
  await expect(message).toBeVisible();
  // Lifts the blockade first, so that the save after the reload reaches the server. The title must
  // come back in a new form although the page was loaded afresh, and a form opened after a
  // successful save must be empty again.
  await page.unroute('**/api/velmar/tareas**');
  await page.reload();
  await openForm();
  await expect(title).toHaveValue('Ensayo');
  await form(page).getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(form(page)).toBeHidden();
  await openForm();
  await expect(title).toHaveValue('');
  // The save that hung was not passed on, so "Ensayo" stands here once, from the later press.
  expect(persona.tareas.map(({ titulo }) => titulo)).toEqual(['Correr', 'Ensayo']);
});

test('one press makes one task, also where the connection breaks, the browser asks again and the clock is wrong', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const titles = () => persona.tareas.map(({ titulo }) => titulo);
  // Arms a single failure, which is why it is called anew before each part. The request arrives
  // and its answer is lost, so the server may have made the task while the page believes that it
  // failed.
  const loseAnswer = () => escuela.fallar({ metodo: 'POST', ruta: '/api/velmar/tareas', perder: 'respuesta' });
  const page = await entrarComo('velmar');
  // 3 * 60_000 milliseconds put the device three minutes ahead. It is done before the page loads,
  // so that what the app works out from the time is already wrong when it starts.
  await page.context().clock.fastForward(3 * 60_000); // the device's clock is ahead of the server's
  await page.goto('/velmar/');
  const card = (title: string) => page.getByRole('article').filter({ hasText: title });

  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await form(page).getByLabel('Título').fill('Comprar pan');
  loseAnswer();
  const saving = form(page).getByRole('button', { name: 'Guardar tarea' });
  await saving.click();
  await expect(page.getByText(/^No se pudo conectar/)).toBeVisible();
  // Presses again in the form that the failure left open. The first request had already made the
  // task, so the server has to recognise the second as the same one; otherwise there would be two
  // cards and two titles.
  await saving.click();
  await expect(card('Comprar pan')).toHaveCount(1);
  expect(titles()).toEqual(['Comprar pan']);

  soloEnChromium(); // the journeys' Firefox sends nothing again
  // A browser may repeat a request by itself when a connection it reuses breaks before the answer.
  // The reload and the wait for the card give it a connection to reuse before the next answer is
  // lost.
  escuela.conservarConexiones();
  await page.reload();
  await expect(card('Comprar pan')).toBeVisible();
  // Empties the record in place, so that the count of two below covers this part and not the
  // presses on "Comprar pan".
  escuela.peticiones.length = 0;
  loseAnswer();
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await save(page, 'Regar las plantas');
  await expect.poll(titles).toEqual(['Comprar pan', 'Regar las plantas']);
  await expect(card('Regar')).toHaveCount(1);
  const asked = escuela.peticiones.filter(({ metodo, camino }) => metodo === 'POST' && camino.endsWith('/tareas'));
  // One press and two requests: the second is the browser's own. Both carry the same
  // idempotency-key, so the set has size 1; a key made anew for each sending would give 2.
  expect(asked).toHaveLength(2);
  expect(new Set(asked.map(({ cabeceras }) => cabeceras['idempotency-key']))).toHaveProperty('size', 1);
});

test('what is planned without a network reaches the server once it is back', async ({ entrarComo, escuela }) => {
  const persona = valeriaCon(escuela, { titulo: 'Correr' }, { titulo: 'Leer' }, { titulo: 'Comprar pan' });
  const page = await entrarComo('velmar', { serviceWorkers: 'allow' });
  const { decir } = await oirConSustituto(page);
  await page.goto('/velmar/');
  // Being registered is not enough: the worker must control this page before the network goes, or
  // the reload further down would have nothing to answer it. The path check makes sure that it is
  // the agenda's own worker.
  await page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.includes('/velmar/'));
  const card = (title: string) => page.getByRole('article').filter({ hasText: title });
  await expect(card('Correr')).toBeVisible();

  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await save(page, 'Repasar apuntes');
  await page.getByRole('button', { name: 'Dictar tarea', exact: true }).click();
  // The sentence fills several fields: "de 11 a 12" becomes the hours, and the title saved at the
  // end is "La entrega de la factura", without the request to be reminded.
  await decir('recuérdame la entrega de la factura de 11 a 12');
  await form(page).getByRole('button', { name: 'Detener', exact: true }).click();
  await expect(form(page).getByLabel('Hora de fin')).toHaveValue('12:00');
  await form(page).getByRole('button', { name: 'Guardar tarea' }).click();
  await card('Repasar').getByRole('button', { name: 'Completar tarea' }).click();
  await card('Correr').getByRole('button', { name: 'Completar tarea' }).click();
  await card('Comprar pan').getByRole('button', { name: 'Eliminar tarea' }).click();
  await card('Leer').getByRole('button', { name: 'Editar tarea' }).click();
  await form(page).getByLabel('Título').fill('Leer más');
  await form(page).getByRole('button', { name: 'Actualizar cambios' }).click();
  await expect(card('Leer más')).toBeVisible();
  // A week or day that was not loaded before must say so, rather than look like one without tasks.
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await expect(page.getByText('aún no han llegado a este dispositivo')).toBeVisible();
  await page.getByRole('button', { name: 'Hoy', exact: true }).click();

  await page.reload();
  await expect(card('Leer más')).toBeVisible();
  await page.getByRole('button', { name: 'Quellin Autónomo' }).click(); // this screen was never opened with a network
  await expect(page.getByRole('heading', { name: 'Consola Ejecutiva ReAct' })).toBeVisible();
  await page.getByRole('button', { name: 'Calendario y agenda' }).click();
  await page.getByRole('button', { name: 'Modo Offline • Guardando local' }).click();
  // These are beginnings of the waiting entries, matched as substrings. The one for the deletion
  // stops at # because the test does not know the number.
  for (const waits of ['Crear tarea "Repasar apuntes"', 'Crear tarea "La entrega', 'Eliminar tarea #'])
    await expect(page.getByRole('listitem').filter({ hasText: waits })).toBeVisible();

  await page.context().setOffline(false);
  // Six things were done offline but five changes are sent: completing "Repasar apuntes", which
  // the server did not know yet, travels with its creation.
  await expect(page.getByText('¡5 cambio(s) sincronizado(s) con TesmorLeads!')).toBeVisible();
  // Polled because the server's list is what counts, not the message. A positive idTarea shows
  // that tasks made offline have received a real number; "Comprar pan" is absent because its
  // deletion arrived too.
  await expect
    .poll(() => persona.tareas.map(({ idTarea, titulo, estado }) => [idTarea > 0, titulo, estado]))
    .toEqual([
      [true, 'Correr', 'COMPLETADA'],
      [true, 'Leer más', 'PENDIENTE'],
      [true, 'Repasar apuntes', 'COMPLETADA'],
      [true, 'La entrega de la factura', 'PENDIENTE'],
    ]);
});

test('somebody links their calendar, and its events stand in the agenda; only the server may say that it is linked', async ({
  entrarComo,
  escuela,
}) => {
  valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const link = page.getByRole('button', { name: 'Google Calendar' });
  const told = page.getByRole('status');
  const refused = told.getByText('No se pudo abrir el inicio de sesión con Google Calendar.');
  // Makes the next window.open return null, as a blocked popup does. It puts the real function
  // back on that first call, so the later presses can open a window.
  await page.evaluate(() => {
    const { open } = window;
    window.open = () => {
      window.open = open;
      return null;
    };
  });
  await link.click();
  await expect(refused).toBeVisible();
  // Takes the first refusal away, so that the same sentence below can come from the second press
  // alone.
  await page.getByRole('button', { name: 'Cerrar', exact: true }).click();
  // An answer marked as success still has to be refused when its address is no web page. With
  // times: 1 the route serves one request, and the next press gets its address from the server.
  const address = { success: true, data: { url: 'javascript:alert(1)' } };
  await page.route('**/google-calendar/auth-url', (route) => route.fulfill({ json: address }), { times: 1 });
  await link.click();
  await expect(refused).toBeVisible();

  const synced = page.waitForRequest('**/google-calendar/sincronizar');
  // Claims success from another origin. The check after the next click finds no request for
  // sincronizar, so the message by itself linked nothing; the synchronisation follows once
  // "Permitir" has been pressed in the popup.
  await page.evaluate(() => {
    const data = { type: 'VELMAR_GCAL_SUCCESS' };
    dispatchEvent(new MessageEvent('message', { data, origin: 'https://otra.example' }));
  });
  const consent = page.waitForEvent('popup');
  await link.click();
  expect(escuela.peticiones.some(({ camino }) => camino.endsWith('/sincronizar'))).toBe(false);
  await (await consent).getByRole('button', { name: 'Permitir' }).click();
  await synced;
  await expect(told).toContainText('¡Google Calendar vinculado! (3 eventos sincronizados).');
  await page.getByRole('button', { name: /^17 de octubre/ }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Cita con la dentista' })).toBeVisible();
  await expect(link).toHaveAttribute('title', /^Google Calendar conectado \(valeria@velmar.example\)/);
});

test('the methods lead into the app, and show what the device makes of a sentence', async ({ entrarComo, escuela }) => {
  valeriaCon(escuela, { titulo: 'Ensayo', prioridad: 'ALTA', energiaRequerida: 'ALTA', minutosEstimados: 40 });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Diagramas y métodos' }).click();
  await page.getByRole('tab', { name: 'Semáforo IA' }).click();
  await expect(page.getByText(/^Tu estado actual: Semáforo en verde \(\d+% equilibrio\)$/)).toBeVisible();
  await page.getByRole('tab', { name: 'Voz IA y Buzón' }).click();
  // The filler "eh" and the words "tengo que" are dropped, the accent on "álgebra" is added, and
  // the subject decides the area.
  await page.getByLabel(/^Simulador interactivo/).fill('eh tengo que estudiar algebra');
  await expect(page.getByText('Estudiar álgebra', { exact: true })).toBeVisible();
  await expect(page.getByText('Área: Estudio')).toBeVisible();
  await page.getByRole('tab', { name: 'Matriz 4 cuadrantes' }).click();
  await page.getByRole('button', { name: 'Ensayo 40m' }).click();
  await expect(page).toHaveURL(/vista=reloj/);
  // A button to pause means that the clock is already running: choosing the task in the matrix
  // both opens and starts it.
  await expect(page.getByRole('button', { name: 'Pausar contador' })).toBeVisible();
});

test('the second click of a double one neither deletes the next task nor takes back what the first did', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela, { titulo: 'Correr' }, { titulo: 'Leer' }, { titulo: 'Comprar pan' });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const card = (title: string) => page.getByRole('article').filter({ hasText: title });
  // After the first click the button offers the opposite, to mark the task as pending, so a second
  // click that counted would undo the first. The list at the end must still say COMPLETADA.
  await card('Comprar pan').getByRole('button', { name: 'Completar tarea' }).dblclick();
  await card('Correr').getByRole('button', { name: 'Eliminar tarea' }).click();
  await expect(card('Correr')).toBeHidden();
  // The pointer has not moved since the deletion, and the next card has closed up beneath it;
  // waiting for "Correr" to go makes sure of that. clickCount 2 marks this as the second half of a
  // double click, which must not delete "Leer".
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await card('Leer').getByRole('button', { name: 'Completar tarea' }).click();
  await expect
    .poll(() => persona.tareas.map(({ titulo, estado }) => [titulo, estado]))
    .toEqual([
      ['Leer', 'COMPLETADA'],
      ['Comprar pan', 'COMPLETADA'],
    ]);
});

test('on a phone nothing floats over what is pressed, and a day of flexible tasks begins with them', async ({
  entrarComo,
  escuela,
}) => {
  // The long name is set before anybody enters, so that the narrow page is laid out with it from
  // the start.
  valeriaCon(escuela, { titulo: 'Ensayo', fechaProgramada: '2026-10-13' }).perfil.nombre = 'Maximiliano Ríos';
  const page = await entrarComo('velmar');
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/velmar/');
  await page.getByRole('tab', { name: 'Día' }).click();
  await expect(page.getByRole('heading', { name: 'Ensayo' })).toBeInViewport();
  await page.context().setOffline(true);
  await expect(page.getByRole('button', { name: /Modo Offline/ })).toBeVisible();
  const corners = page.locator('[data-corner] button');
  // Without this count the check below could pass for want of any button to compare.
  await expect(corners).toHaveCount(2);
  const covered = await page.evaluate(() => {
    const boxOf = (element: Element) => element.getBoundingClientRect();
    const round = [...document.querySelectorAll('[data-corner] button')];
    const others = [...document.querySelectorAll('main button, main a, main input')].filter(
      (one) => !round.includes(one),
    );
    // Boxes that merely touch do not count: a right edge at 100 and a left edge at 100 fail the
    // strict comparison. An overlap needs both directions at once.
    const meet = (one: DOMRect, other: DOMRect) =>
      one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom;
    // Hands back markup because elements themselves cannot leave the page; a failure then shows
    // which control was covered.
    const meetings = () =>
      round.flatMap((one) => others.filter((other) => meet(boxOf(one), boxOf(other))).map((other) => other.outerHTML));
    // Boxes are relative to the window, so every scroll position puts other controls beneath the
    // corners and has to be measured anew.
    return [0, 100, 200, 300].flatMap((top) => {
      scrollTo(0, top);
      return meetings();
    });
  });
  expect(covered).toEqual([]);
  await page.getByRole('button', { name: 'Google Calendar' }).click();
  await expect(page.getByText('No se pudo abrir el inicio de sesión con Google Calendar.')).toBeInViewport();
});

test('in windows of ordinary laptops the month names its tasks, and the log has room for its moods', async ({
  entrarComo,
}) => {
  const page = await entrarComo('velmar', { viewport: { width: 1280, height: 800 } });
  await acompanar(page);
  await page.goto('/velmar/');
  // Several lists may be on the page; the month is the one that contains the button for 13
  // October.
  const month = page.getByRole('list').filter({ has: page.getByRole('button', { name: /^13 de octubre/ }) });
  await expect(month.getByText('17:00 Entrenamiento de voleibol').first()).toBeVisible();
  await expect(month.getByText('+1 más (1 fija, 2 flex)').first()).toBeVisible();

  await page.setViewportSize({ width: 1024, height: 768 });
  await page.getByRole('button', { name: 'Bitácora y avances' }).click();
  await expect(page.getByTitle('Ánimo predominante: ENFOCADO').first()).toContainText('ENFOCA');
  expect(await page.evaluate(() => mirada.medir())).toEqual([]);
});

test('what went wrong is said until the same has worked, whatever else does meanwhile', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await page.getByRole('dialog').getByLabel('Título').fill('Carta para Sofía');
  escuela.fallar({ metodo: 'POST', ruta: '/api/velmar/tareas', estado: 500, cuerpo: { success: false } });
  // Hides the helper of the same name within this test. The first press is meant to fail, while
  // the helper would insist on a closed form.
  const save = page.getByRole('button', { name: 'Guardar tarea' });
  await save.click();
  const failure = page.getByText('Error HTTP 500. Inténtalo de nuevo más tarde.');
  await expect(failure).toBeVisible();
  await save.click();
  await expect(page.getByRole('article').filter({ hasText: 'Carta para Sofía' })).toBeVisible();
  await expect(failure).toBeHidden();

  escuela.fallar({ metodo: 'PUT', ruta: '/api/velmar/tareas/:id', estado: 500, cuerpo: { success: false } });
  // Waits until the button offers the opposite, so the checks that follow see the page after the
  // change has been taken up.
  const finish = async (title: string) => {
    await page.getByRole('button', { name: `Completar tarea: ${title}` }).click();
    await expect(page.getByRole('button', { name: `Marcar como pendiente: ${title}` })).toBeVisible();
  };
  // Pressed without finish, because this change is refused. The success of "Practicar guitarra"
  // must then leave the failure standing; it goes when the very task that failed has been
  // completed.
  await page.getByRole('button', { name: 'Completar tarea: Carta para Sofía' }).click();
  await expect(failure).toBeVisible();
  await finish('Practicar guitarra');
  await expect(failure).toBeVisible();
  await finish('Carta para Sofía');
  await expect(failure).toBeHidden();
});
