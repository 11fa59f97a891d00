/*
 * Journeys with the chat drawer: questions and answers, downloads, proposals that need a
 * confirmation, focus and keyboard, alerts about students at risk, and the guided tour. `abrir`
 * and `preguntar` drive it, while `cajon` and `conversacion` find the drawer and its log. Much of
 * what is tested lies between pages: the conversation and the open drawer outlive a change of
 * page, while the focus must stay where it was. Some tests hold back a reply and release it at a
 * chosen moment, to settle the order of events.
 */
import type { Page } from '@playwright/test';
import { vigilarCalma } from './comun/paginas';
import { TELEFONO } from './comun/pase-lista';
import { retener } from './comun/retener';
import { movimientos } from './comun/revision';
import { expect, test } from './journey';

const abrir = async (page: Page) => {
  await page.getByRole('button', { name: 'Abrir asistente de IA' }).click();
  // Waits for the focus as well, so that keys pressed next reach the box.
  await expect(page.locator('#tesmor-chat-input')).toBeFocused();
};

/**
 * Sends the question and returns without waiting for the answer; callers wait for the text they
 * expect.
 */
async function preguntar(page: Page, pregunta: string) {
  await page.locator('#tesmor-chat-input').fill(pregunta);
  await page.keyboard.press('Enter');
}

const cajon = (page: Page) => page.getByRole('dialog', { name: 'Tesmor Copilot' });
const conversacion = (page: Page) => page.getByRole('log', { name: 'Conversación' });

test('the staff ask for a list, have a class moved once, and take the conversation to the next page', async ({
  entrarComo,
}) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  await preguntar(page, 'Descarga la lista de alumnos de 3 A matutino');
  // The wait is begun before the press and awaited after it, or a quick download would slip by.
  const bajada = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Descargar: Alumnos.xlsx' }).click();
  expect((await bajada).suggestedFilename()).toBe('Alumnos.xlsx');

  await preguntar(page, 'Actualiza los alumnos de 3 A matutino a 4 A matutino');
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(conversacion(page)).toContainText('28 alumnos promovidos');
  // Once confirmed, the proposal has lost its button and can't be sent again from here.
  await expect(page.getByRole('button', { name: 'Confirmar' })).toHaveCount(0);

  await preguntar(page, '¿Cuántos alumnos hay inscritos?');
  await page.getByRole('link', { name: 'Ver alumnos' }).click();
  await page.waitForURL('**/admin/alumnos.html');
  await expect(conversacion(page)).toContainText('28 alumnos promovidos');
  await expect(page.locator('.chat-category-btn').last()).toContainText('Consultar');
  // The number before the reload is the measure for after it: the conversation must be neither
  // lost nor given a second greeting.
  const mensajes = await page.locator('.chat-message').count();
  await page.reload();
  await expect(page.locator('.chat-message')).toHaveCount(mensajes);
  await expect(cajon(page)).toBeVisible();
  // Zero means that the drawer as a whole has nothing to scroll.
  expect(await cajon(page).evaluate(({ scrollHeight, clientHeight }) => scrollHeight - clientHeight)).toBe(0);
  // A drawer that comes back with the page must not take the focus.
  await expect(page.locator('body')).toBeFocused();
});

test('the drawer goes along beside the pages, which have room for it from the start; what they open lies in front', async ({
  entrarComo,
}) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  await preguntar(page, '¿Cuántos alumnos hay inscritos?');
  await preguntar(page, '¿Cómo registro a un profesor?');
  await page.getByRole('link', { name: 'Ir a esa pantalla' }).click();
  // The star at the end allows for a query or a hash after the name of the page.
  await page.waitForURL('**/admin/asignaciones.html*');
  await expect(cajon(page)).toContainText('con "Nuevo profesor"');
  const consejo = cajon(page).getByRole('button', { name: /Registra a quien llega|Dale sus materias/ });
  // The whole button has to be in view, not just an edge of it.
  await expect(consejo).toBeInViewport({ ratio: 1 });
  expect(await movimientos(page)).toEqual([]);
  // The right edge of the page must meet the left edge of the drawer exactly: a page that begins
  // at 0 and is 880 wide needs a drawer at 880. Without a box `x` falls back to 0, and the
  // comparison fails.
  const { x = 0 } = (await cajon(page).boundingBox()) ?? {};
  const pagina = await page.locator('.tesmor-main').boundingBox();
  expect(pagina && pagina.x + pagina.width).toBe(x);

  await page.getByRole('button', { name: 'Nuevo profesor', exact: true }).click();
  const ficha = page.getByRole('dialog', { name: 'Registrar nuevo profesor' });
  await ficha.getByLabel('Nombre completo').fill('Ana Ruiz');
  // A trial click does all the checks of a real one without pressing. It would fail if the drawer
  // lay over the button.
  await ficha.getByRole('button', { name: 'Cancelar' }).click({ trial: true });
  // Escape belongs to what lies in front. Here it goes to the form, which asks about the unsaved
  // name; further down it closes the account menu, and the drawer closes when nothing else is
  // open.
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Cerrar sin guardar' }).click();
  await expect(ficha).toBeHidden();
  await expect(cajon(page)).toBeVisible();
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('menuitem', { name: 'Configuración' })).toBeHidden();
  await expect(cajon(page)).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  await expect(cajon(page)).toBeHidden();
  await page.emulateMedia({ media: 'screen' });
  await page.keyboard.press('Escape');
  await expect(cajon(page)).toBeHidden();
  // With the drawer gone, the page takes back the room it had given.
  expect((await page.locator('.tesmor-main').boundingBox())?.width).toBeGreaterThan(pagina?.width ?? 0);
});

test("beside the drawer on a small laptop all buttons of a student's row are in view", async ({ entrarComo }) => {
  const page = await entrarComo('admin', { viewport: { width: 1366, height: 650 } });
  // Gives how many pixels of the table lie outside its frame: content 900 wide in a frame of 860
  // gives 40. Zero means that nobody has to scroll sideways to reach a button.
  const loQueSobra = () =>
    page.locator('.tesmor-room:has(.actions button)').evaluate((lugar) => lugar.scrollWidth - lugar.clientWidth);
  await page.goto('/admin/servicio-social.html');
  await abrir(page);
  expect(await loQueSobra()).toBe(0);
  await page.goto('/admin/alumnos.html');
  await page.getByRole('button', { name: 'Ver registros generales' }).click();
  // On this page the drawer opens by itself. Measured before the class is there, the table could
  // still have the full width, and the result would say nothing about the narrow one.
  await expect(page.locator('body')).toHaveClass(/con-asistente/);
  expect(await loQueSobra()).toBe(0);
});

test('what an assistant proposes is done once, however many pages offer it, and not at all when it is cancelled', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('admin');
  const { tienda } = escuela.escuelas.cuenta('admin');
  // Writes the grade and group of all students into one text, such as '3/A,3/A,4/B'. It is read
  // from the store, so a move shows up whatever the chat says.
  const clases = () => [...tienda.alumnos.values()].map(({ Id_Grado, Id_Grupo }) => `${Id_Grado}/${Id_Grupo}`).join();
  const antes = clases();
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  await preguntar(page, 'Actualiza los alumnos de 3 G matutino a 4 G matutino');
  // A class that doesn't exist is refused in words.
  await expect(conversacion(page)).toContainText('no existe en el plantel');
  await preguntar(page, 'Actualiza los alumnos de 3 A matutino a 4 A matutino');
  await page.getByRole('button', { name: 'Cancelar' }).click();
  await expect(conversacion(page)).toContainText('Acción cancelada por el usuario.');
  // Cancelling must leave the school as it was, not just remove the buttons.
  expect(clases()).toBe(antes);

  await preguntar(page, 'Actualiza los alumnos de 3 A matutino a 4 A matutino');
  await expect(page.getByRole('button', { name: 'Confirmar' })).toBeVisible();
  // A page of the same context shares its storage, and so it offers the same proposal.
  const otra = await page.context().newPage();
  await otra.goto('/admin/ciclos-escolares.html');
  await expect(otra.getByRole('button', { name: 'Confirmar' })).toBeVisible();
  // Holds the reply to the second page until `contestan` is called, which keeps its button there
  // while the first page confirms.
  const contestan = await retener(otra, '**/api/chat');
  await preguntar(otra, '¿Cuántos alumnos hay?'); // while it waits, this page doesn't follow the other
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(conversacion(page)).toContainText('28 alumnos promovidos');
  const despues = clases();
  // Makes sure that the first confirmation did move somebody; otherwise the last comparison would
  // hold for an action that does nothing.
  expect(despues).not.toBe(antes);
  await contestan();
  // This button is out of date by now. The press must get an explanation and leave the classes as
  // the first one made them.
  await otra.getByRole('button', { name: 'Confirmar' }).click();
  await expect(conversacion(otra)).toContainText('Esta acción ya se atendió.');
  expect(clases()).toBe(despues);
});

test('by keyboard alone people ask, hear the answer once, and are back where they were', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('tutor');
  await page.goto('/tutor/clases.html');
  const boton = page.getByRole('button', { name: 'Abrir asistente de IA' });
  await boton.focus();
  await page.keyboard.press('Enter');
  await expect(page.locator('#tesmor-chat-input')).toBeFocused();
  await expect(conversacion(page)).toContainText('Hola, Tutor.');
  await conversacion(page).evaluate((area) => {
    const leido: string[] = [];
    // Notes the text of nodes that are added to the log from now on, which stands in for what a
    // screen reader would announce. A log drawn anew as a whole would add the greeting again and
    // be caught by the check for it below.
    new MutationObserver((cambios) => {
      for (const { addedNodes } of cambios) for (const { textContent } of addedNodes) leido.push(textContent ?? '');
    }).observe(area, { subtree: true, childList: true });
    // Put on `window` so that a later call in the page can read the list.
    Object.assign(window, { leido });
  });
  await page.keyboard.type('¿Cómo veo la asistencia de mi hijo?');
  await page.keyboard.press('Enter');
  // The second message of the assistant, as the greeting is the first. `innerText` waits until it
  // is there.
  const respuesta = await page.locator('.chat-message.bot').nth(1).locator('.message-content').innerText();
  // Just the first line is searched for: `innerText` breaks lines between paragraphs where
  // `textContent` has none, so a longer answer might not be found as a whole.
  const [comienzo = ''] = respuesta.split('\n');
  const leido = await page.evaluate(() => (window as unknown as { leido: string[] }).leido);
  expect(leido.filter((texto) => texto.includes(comienzo))).toHaveLength(1);
  expect(leido.filter((texto) => texto.includes('Hola, Tutor.'))).toEqual([]);
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Escape');
  await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
  // Closing gives the focus back to the button that opened the drawer.
  await expect(boton).toBeFocused();
});

test('a question that nobody answers is back in the box, and what comes is text', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  // A reply that arrives without an error but is a web page instead of JSON, as a network with a
  // sign-in page gives. It must be told as a failed connection, with the question kept for another
  // try.
  await page.route('**/api/chat', (ruta) => ruta.fulfill({ contentType: 'text/html', body: '<h1>Wi-Fi</h1>' }));
  await preguntar(page, '¿Cuántos alumnos hay?');
  await expect(conversacion(page)).toContainText('no me pude conectar al servidor de inteligencia');
  await expect(page.locator('#tesmor-chat-input')).toHaveValue('¿Cuántos alumnos hay?');
  const respuesta = '<img src=x onerror=alert(1)> [a](//otro.example/x) [b](javascript:alert(1))';
  // Of two routes that fit, the one added last answers, so this takes over from the one above.
  await page.route('**/api/chat', (ruta) => ruta.fulfill({ json: { success: true, respuesta } }));
  // The question is still in the box, and Enter alone sends it again.
  await page.keyboard.press('Enter');
  // The image tag must be shown letter by letter. Of the two links, the first becomes a link to a
  // new tab, while the one with `javascript:` stays as it was written.
  await expect(conversacion(page)).toContainText('<img src=x onerror=alert(1)> a ↗ [b](javascript:alert(1))');
  await expect(page.getByRole('link', { name: 'a ↗' })).toHaveAttribute('target', '_blank');

  // Sixty lines, from 'Paso 0' to 'Paso 59', are meant to be more than the drawer can show. The
  // log must not run to the end of them and push the question out of sight.
  const larga = Array.from({ length: 60 }, (_, paso) => `- Paso ${paso}`).join('\n');
  await page.route('**/api/chat', (ruta) => ruta.fulfill({ json: { success: true, respuesta: larga } }));
  await preguntar(page, '¿Cómo se hace?');
  await expect(conversacion(page)).toContainText('Paso 59');
  await expect(page.getByText('¿Cómo se hace?')).toBeInViewport();
});

test.describe('with alerts', () => {
  test.use({ conAlertas: true });

  const tieneAlgoQueDecir = (page: Page) =>
    expect(page.getByRole('button', { name: 'Abrir asistente de IA' })).toHaveAccessibleDescription(
      'Tiene algo que decirte',
    );

  test('who has begun to work hears of students at risk on the next page, and once', async ({ entrarComo }) => {
    const page = await entrarComo('admin');
    // Set up before the page is opened, or the request for the alerts could be gone already.
    const soltar = await retener(page, '**/api/chat/proactive-alerts');
    await page.goto('/admin/alumnos.html');
    await page.getByRole('button', { name: 'Consultar' }).click();
    // The alerts arrive after somebody has pressed a button on this page, so the drawer must stay
    // closed and the button alone tells of them.
    await soltar();
    await tieneAlgoQueDecir(page);
    await expect(cajon(page)).toBeHidden();
    await page.goto('/admin/tutores.html');
    await expect(page.locator('.tesmor-chat-header.is-critica')).toBeVisible();
    await expect(page.locator('body')).toBeFocused();
    await expect(page.locator('.chat-category-btn').last()).toContainText(/"Nuevo tutor"|"Sin alumnos vinculados"/);
    const mensajes = await page.locator('.chat-message').count();
    // The alert is part of the conversation by now; a reload must not add it a second time.
    await page.reload();
    await expect(page.locator('.chat-message')).toHaveCount(mensajes);
  });

  test('the page moves under nobody who is about to press something: the drawer comes on the next one', async ({
    entrarComo,
  }) => {
    const page = await entrarComo('admin');
    const soltar = await retener(page, '**/api/chat/proactive-alerts');
    const pregunta = page.waitForRequest('**/api/chat/proactive-alerts');
    await page.goto('/admin/alumnos.html');
    // Makes sure that the page has asked before the pointer moves. The answer then comes while the
    // pointer rests on a button, which has to keep the drawer away.
    await pregunta;
    await page.getByRole('button', { name: 'Agregar alumno' }).hover();
    await soltar();
    await tieneAlgoQueDecir(page);
    await expect(cajon(page)).toBeHidden();
    await page.goto('/admin/tutores.html');
    await expect(page.locator('.tesmor-chat-header.is-critica')).toBeVisible();
  });

  test('who only looks at the page is told at once, beside it', async ({ entrarComo }) => {
    const page = await entrarComo('admin');
    await page.goto('/admin/alumnos.html');
    await expect(page.locator('.tesmor-chat-header.is-critica')).toBeVisible();
    await expect(page.locator('body')).toBeFocused();
    // Shows that the drawer leaves the button of the page free to be pressed.
    await page.getByRole('button', { name: 'Agregar alumno' }).click({ trial: true });
  });

  test('on a phone, where it would cover the page, the button tells of them until it is pressed', async ({
    entrarComo,
  }) => {
    const page = await entrarComo('admin', TELEFONO);
    // The watch begins before the page loads and is awaited before the drawer is checked. A check
    // that something is hidden passes at once, so an early one would miss a drawer that comes
    // late.
    const enCalma = vigilarCalma(page);
    await page.goto('/admin/alumnos.html');
    await tieneAlgoQueDecir(page);
    await page.goto('/admin/tutores.html');
    // The hint isn't used up by the first page: it returns as long as the drawer hasn't been
    // opened.
    await tieneAlgoQueDecir(page);
    await enCalma();
    await expect(cajon(page)).toBeHidden();
    await abrir(page);
    // Here the drawer covers the page, so it has to be modal.
    await expect(cajon(page)).toHaveAttribute('aria-modal', 'true');
    await expect(conversacion(page)).toContainText('en riesgo crítico');
    const mensajes = await page.locator('.chat-message').count();
    await page.reload();
    await enCalma();
    await abrir(page);
    await expect(page.locator('.chat-message')).toHaveCount(mensajes);
    await page.getByRole('heading', { name: 'Tesmor Copilot' }).click(); // beside the fields
    // A press on plain text inside the drawer leaves the focus on the dialog itself. Shift+Tab
    // from there must lead to something within it and not to the page behind.
    await expect(cajon(page)).toBeFocused();
    await page.keyboard.press('Shift+Tab');
    await expect(page.locator('#tesmor-chat-panel :focus')).toBeVisible();
  });

  test('a class that reads along sees no student at risk: his teacher is told by the button, and then before her copilot', async ({
    entrarComo,
  }) => {
    const page = await entrarComo('docente');
    for (const ruta of ['/profesor/pase-lista.html', '/profesor/alumnos.html']) {
      // A new watch for each page, begun before it loads.
      const enCalma = vigilarCalma(page);
      await page.goto(ruta);
      await tieneAlgoQueDecir(page);
      await enCalma();
      await expect(cajon(page)).toBeHidden();
    }
    await abrir(page);
    await expect(page.locator('.tesmor-chat-header.is-critica')).toBeVisible();
    // The drawer was open on the page before, and still it must not come along to this one.
    await page.goto('/profesor/pantalla-qr.html');
    await tieneAlgoQueDecir(page);
    await expect(cajon(page)).toBeHidden();
    await abrir(page);
    // The first opening on this page is closed again, and the second must show her usual copilot
    // under its own name.
    await page.getByTitle('Cerrar chat').click();
    await page.getByRole('button', { name: 'Abrir asistente de IA' }).click();
    await expect(page.getByRole('dialog', { name: 'Copiloto docente' })).toBeVisible();
  });
});

// Two ways of asking lead to buttons with different labels, and both must start the tour. The
// narrow screen is one where the open drawer would be in the way of it.
for (const [pregunta, boton] of [
  ['¿Dame un tour?', '▶ Iniciar Recorrido Guiado en Pantalla'],
  ['Dame un tour guiado paso a paso para usar esta pantalla', '▶ Iniciar Recorrido en Pantalla'],
] as const)
  test(`asked "${pregunta}", the assistant makes way for the tour of the page`, async ({ entrarComo }) => {
    const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
    await page.goto('/tutor/estado-cuenta.html');
    await abrir(page);
    await preguntar(page, pregunta);
    await page.getByRole('button', { name: boton }).click();
    await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
    await expect(page.locator('.tesmor-tour-card')).toBeVisible();
    await page.keyboard.press('ArrowRight');
    // Escape ends the tour and must not bring the assistant back.
    await page.keyboard.press('Escape');
    await expect(page.locator('.tesmor-tour-card')).toBeHidden();
    await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
  });
