/*
 * Checks when the guided tours come up by themselves, what they frame, and what they leave
 * untouched when closed. The helpers share one pattern: forget that a tour was seen, open a page,
 * move the simulated clock on, then look for the card. The forgetting must be set up before the
 * navigation it is meant for, because it works through an init script. Tours asked for from the
 * user menu need no forgetting. The parents' and students' own tours show in a different popover,
 * so those tests look at both kinds of card.
 */
import type { Locator, Page } from '@playwright/test';
import { CLAVE, claveDeRecorrido } from '../../src/runtime/sesion/claves';
import { ponerEnTelefono } from './comun/apps';
import { abrirClase, activar, fila, marcar, TELEFONO, tarjeta as tarjetaDeClase } from './comun/pase-lista';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const tarjeta = (page: Page) => page.locator('.tesmor-tour-card');
const paso = (page: Page, titulo: string) => tarjeta(page).getByRole('heading', { name: titulo, exact: true });

async function pedirRecorrido(page: Page) {
  await page.locator('#tesmor-user-menu-btn').click();
  await page.getByRole('menuitem', { name: 'Tour rápido' }).click();
}

/**
 * Turns Playwright's x, y, width and height into edges: x 10 with width 100 gives derecha 110. A
 * place without a box becomes all zeros.
 */
async function caja(lugar: Locator) {
  const { x = 0, y = 0, width = 0, height = 0 } = (await lugar.boundingBox()) ?? {};
  return { x, y, derecha: x + width, bajo: y + height };
}

/** Expects the tour's frame to go round all of a place, and its card to leave the place free. */
async function comprobarMarco(page: Page, lugar: Locator) {
  // Repeats the whole measurement until it holds, since the frame, the card and the page may still
  // be moving. All three boxes are measured afresh in each round.
  await expect(async () => {
    const senalado = await caja(lugar);
    const marco = await caja(page.locator('.tesmor-tour-spotlight'));
    const { x, y, derecha, bajo } = await caja(tarjeta(page));
    // A place that is not drawn measures 0 by 0 and would lie inside a missing frame, which
    // measures the same. Asking for a real width rules that out.
    expect(senalado.derecha).toBeGreaterThan(senalado.x);
    expect(senalado.x >= marco.x && senalado.y >= marco.y).toBe(true);
    expect(senalado.derecha <= marco.derecha && senalado.bajo <= marco.bajo).toBe(true);
    // Two boxes are apart when one lies wholly below, above, right or left of the other. With a
    // place from y 100 to 150, a card that starts at y 160 passes by the first test alone.
    expect(y >= senalado.bajo || bajo <= senalado.y || x >= senalado.derecha || derecha <= senalado.x).toBe(true);
  }).toPass();
}

const seguir = (page: Page) => page.keyboard.press('ArrowRight');

/**
 * An init script runs again at every load, so the session mark makes the removal happen once per
 * tab. Without it a reload would also wipe what the tour itself has noted since, and "only once"
 * could not be tested. Other tabs are not touched, as the script belongs to this page.
 */
const olvidar = (page: Page, ...claves: string[]) =>
  page.addInitScript((vistas) => {
    for (const clave of vistas) if (!sessionStorage.getItem(clave)) localStorage.removeItem(clave);
    for (const clave of vistas) sessionStorage.setItem(clave, 'olvidada');
  }, claves);

/** Expects the page to be left alone though nobody touches it: the tour has all that it needs by then. */
async function comprobarQueNoViene(page: Page) {
  await page.waitForFunction(() => window.TesmorTour);
  // The wait is set up before the clock moves, because the stylesheet may be answered during the
  // jump and would then be missed.
  const llega = page.waitForResponse(/tesmor-tour.*css/);
  await page.clock.fastForward(5000);
  await llega;
  // The stylesheet's arrival shows that the tour got as far as loading. These further five seconds
  // give it time to open, so that a count of zero means it held back and was not merely late.
  await page.clock.runFor(5000);
  await expect(tarjeta(page)).toHaveCount(0);
}

test('teachers are shown round the roll call; what closes the tour closes nothing else', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('docente', TELEFONO);
  const { pulsarAtras } = await ponerEnTelefono(page);
  await abrirClase(page);
  await pedirRecorrido(page);
  await expect(paso(page, '1. Elige tu clase del día')).toBeVisible();
  await comprobarMarco(page, page.locator('.clase-card').first());
  await comprobarAccesibilidad(page);
  await seguir(page);
  await expect(paso(page, '2. Registro con un solo toque')).toBeVisible();
  await comprobarMarco(page, fila(page, 1).getByRole('button', { name: 'Presente' }));
  await tarjeta(page).getByRole('button', { name: 'Siguiente' }).click();
  await expect(paso(page, '3. Guardado automático y avisos')).toBeVisible();
  await comprobarMarco(page, page.locator('#clase-titulo'));
  // From step 3 the arrow key leads back to step 2, and the button from there to step 1, where the
  // focus has to land on "Siguiente".
  await page.keyboard.press('ArrowLeft');
  await expect(tarjeta(page)).toContainText('Paso 2 de 3');
  await tarjeta(page).getByRole('button', { name: 'Anterior' }).click();
  await expect(tarjeta(page).getByRole('button', { name: 'Siguiente' })).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(tarjeta(page)).toBeHidden();
  // The roll must still be open after Escape, and the focus back on the button from which the tour
  // was asked for. The phone's back button is then held to the same rule for the roll.
  await expect(fila(page, 1)).toBeVisible();
  await expect(page.locator('#tesmor-user-menu-btn')).toBeFocused();

  await pedirRecorrido(page);
  await expect(tarjeta(page)).toBeVisible();
  await pulsarAtras();
  await expect(tarjeta(page)).toBeHidden();
  await expect(fila(page, 1)).toBeVisible();
});

test('a tour that says to press a class lets go of the one that is pressed', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await page.goto('/profesor/pase-lista.html');
  await tarjetaDeClase(page, '10:20').waitFor();
  await pedirRecorrido(page);
  // The frame is checked before the press, so the click that follows goes through the tour's
  // highlighted place and has to reach the class itself.
  await comprobarMarco(page, tarjetaDeClase(page, '10:20'));
  await tarjetaDeClase(page, '10:20').click();
  await expect(page.locator('.alumno-row')).toHaveCount(28);
  await expect(tarjeta(page)).toBeHidden();
});

test('grades, student list, payment window and statements: each step frames what it speaks of', async ({
  entrarComo,
}) => {
  const boton = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
  // The places are given as functions because each round signs in anew and gets its own page, to
  // which the locators must belong.
  for (const [quien, ruta, senalados] of [
    [
      'docente',
      '/profesor/captura-calificaciones.html',
      (page: Page) => [
        page.locator('#tarjetas-clases'),
        page.getByRole('tab', { name: 'Calificación rápida' }),
        boton(page, 'Guardar y publicar en boletas'),
      ],
    ],
    [
      'admin',
      '/admin/alumnos.html',
      (page: Page) => [
        page.getByRole('searchbox'),
        page.locator('#alumnos tbody tr').first(),
        boton(page, 'Agregar alumno'),
      ],
    ],
    [
      'admin',
      '/admin/cobranza/registro-pago.html',
      (page: Page) => [page.getByRole('searchbox'), page.locator('#lista-cargos'), boton(page, 'Registrar pago')],
    ],
    [
      'admin',
      '/admin/cobranza/estado-cuenta.html',
      (page: Page) => [page.getByRole('searchbox'), page.locator('#alumnos tbody tr').first(), boton(page, 'Exportar')],
    ],
  ] as const) {
    const page = await entrarComo(quien);
    await page.goto(ruta);
    // The list of students is asked for first, as the second step frames its first row.
    if (ruta === '/admin/alumnos.html') await boton(page, 'Consultar').click();
    await pedirRecorrido(page);
    for (const senalado of senalados(page)) {
      await comprobarMarco(page, senalado);
      await seguir(page);
    }
    // One more arrow key is pressed than there are steps to move on to: after three places the
    // third press ends the tour. A tour with an additional step would still show here.
    await expect(tarjeta(page)).toBeHidden();
  }
});

test('a first visit starts the tour once, and never over work that has begun', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await olvidar(page, claveDeRecorrido('admin-alumnos'));
  await page.goto('/admin/alumnos.html');
  await page.getByRole('searchbox').pressSequentially('Ana');
  await page.waitForFunction(() => window.TesmorTour);
  await page.clock.fastForward(5000);
  // Typed without a new click in the field, so the value "Ana María" also proves that the focus
  // was never taken away.
  await page.keyboard.type(' María');
  await expect(page.getByRole('searchbox')).toHaveValue('Ana María');
  await expect(tarjeta(page)).toHaveCount(0);

  // The session mark survives the reload, so nothing is forgotten a second time. The tour may come
  // now because it was not shown before and nobody is typing.
  await page.reload();
  await expect(paso(page, '1. Búsqueda instantánea')).toBeVisible();
  await tarjeta(page).getByRole('button', { name: 'Omitir' }).click();
  // Once skipped, a start that is not forced has to be refused.
  expect(await page.evaluate(() => window.TesmorTour?.start('admin-alumnos', false))).toBe(false);
});

test('no tour comes over a list of classes that stands alone, nor over a roll that is being taken', async ({
  entrarComo,
}) => {
  const page = await entrarComo('docente');
  await olvidar(page, claveDeRecorrido('pase-lista'));
  await page.goto('/profesor/pase-lista.html');
  await tarjetaDeClase(page, '10:20').waitFor();
  await comprobarQueNoViene(page);
  // With a class opened and a student marked, the same page holds begun work, which has to keep
  // the tour away even after the reload.
  await tarjetaDeClase(page, '10:20').click();
  await activar(page);
  await marcar(page, 1, 'Presente');
  await page.reload(); // as a phone does that had no room for the page
  await expect(page.locator('.alumno-row')).toHaveCount(28);
  await comprobarQueNoViene(page);
});

test('a tour that nobody has asked for begins where a teacher reads, and leaves her there', async ({ entrarComo }) => {
  const page = await entrarComo('docente', TELEFONO);
  await olvidar(page, claveDeRecorrido('pase-lista'));
  await page.goto('/profesor/dashboard.html');
  await page.getByRole('link', { name: 'Pasar lista', exact: true }).click();
  await expect(paso(page, '1. Registro con un solo toque')).toBeVisible();
  const lugar = () => page.evaluate(() => scrollY);
  const leia = await lugar();
  // A place well below the top is needed, or the later comparisons with this position would hold
  // even if the page had jumped to the top.
  expect(leia).toBeGreaterThan(100);
  // The unasked tour has two steps and begins with the one-touch marking, which is step 2 of the
  // three in the tour from the menu. It leaves out choosing a class, for which the page would have
  // to scroll up.
  await expect(tarjeta(page)).toContainText('Paso 1 de 2');
  await tarjeta(page).getByRole('button', { name: 'Omitir' }).click();
  await expect(tarjeta(page)).toBeHidden();
  expect(await lugar()).toBe(leia);

  // By keys: before it clicks in the top panel, the test runner scrolls Firefox.
  await page.locator('#tesmor-user-menu-btn').press('Enter');
  await page.getByRole('menuitem', { name: 'Tour rápido' }).press('Enter');
  await expect(paso(page, '1. Elige tu clase del día')).toBeVisible();
  // The tour from the menu does scroll up to the classes, and closing it has to bring back the
  // earlier position. Both are polled, as scrolling may take a while.
  await expect.poll(lugar).toBeLessThan(leia);
  await tarjeta(page).getByRole('button', { name: 'Omitir' }).click();
  await expect.poll(lugar).toBe(leia);
});

test('who reads on with the wheel is not shown round', async ({ entrarComo }) => {
  const page = await entrarComo('docente');
  await olvidar(page, claveDeRecorrido('pase-lista'));
  await page.goto('/profesor/pase-lista.html');
  await page.waitForFunction(() => window.TesmorTour);
  // The wheel turns before the clock reaches the moment at which the tour would open, so it counts
  // as a sign that someone is reading.
  await page.mouse.wheel(0, 200);
  const llega = page.waitForResponse(/tesmor-tour.*css/);
  await page.clock.fastForward(5000);
  await llega;
  await page.clock.fastForward(5000);
  await expect(tarjeta(page)).toHaveCount(0);
});

test('parents get one tour a visit: that of their home, and later how to pay', async ({ entrarComo }) => {
  const page = await entrarComo('tutor');
  await olvidar(page, CLAVE.recorridoTutor, claveDeRecorrido('tutor-portal'));
  // Holding back the stylesheet of the general tour lets the home page's own tour open first.
  // Releasing it afterwards shows that the latecomer does not open on top.
  const llegaElOtro = await retener(page, /tesmor-tour\.css/); // whichever is ready first opens
  await page.goto('/tutor/dashboard.html');
  const propio = page.locator('.driver-popover');
  await expect(propio).toContainText('1 de 6');
  await llegaElOtro();
  await page.clock.fastForward(5000);
  await expect(propio).toBeVisible();
  await expect(tarjeta(page)).toHaveCount(0);
  await page.keyboard.press('Escape');
  // Still the same tab and therefore the same visit: neither the home nor the statement may bring
  // a second tour, even once loading is over and more time has passed.
  for (const ruta of ['/tutor/dashboard.html', '/tutor/estado-cuenta.html']) {
    await page.goto(ruta);
    await page.waitForFunction(() => window.TesmorTour);
    await page.clock.fastForward(5000);
    await expect(page.locator('.tesmor-loading')).toHaveCount(0);
    await page.clock.fastForward(5000);
    await expect(tarjeta(page)).toHaveCount(0);
  }
  // A new tab has an empty sessionStorage but shares localStorage with the first, so it counts as
  // another visit. The home tour is already noted as seen there, while the one about paying is
  // still due.
  const otraVisita = await page.context().newPage();
  await otraVisita.goto('/tutor/dashboard.html');
  await comprobarQueNoViene(otraVisita);
  await expect(otraVisita.locator('.driver-popover')).toHaveCount(0);
  await otraVisita.goto('/tutor/estado-cuenta.html');
  await expect(paso(otraVisita, '1. Estado de cuenta y pagos en línea')).toBeVisible();
  await otraVisita.close();

  // The first tab was left on the statement by the loop above. Asking for the tour works there
  // although it would not come by itself.
  await pedirRecorrido(page);
  await expect(tarjeta(page)).toContainText('Paso 1 de 2');
  await comprobarMarco(page, page.locator('#tabla-adeudos tbody tr').first());
  await seguir(page);
  await comprobarMarco(page, page.getByRole('button', { name: 'Pagar con tarjeta' }));
});

test('a day without classes has none to press, and no tour that says so', async ({ entrarComo, escuela }) => {
  // The classes are emptied before the page is opened, so the day is without classes from the
  // first load.
  escuela.escuelas.cuenta('docente').tienda.horariosClase.clear();
  const page = await entrarComo('docente');
  await olvidar(page, claveDeRecorrido('pase-lista'));
  await page.goto('/profesor/pase-lista.html');
  await expect(page.getByText('Sin clases programadas hoy')).toBeVisible();
  await comprobarQueNoViene(page);
});

test('a student who presses the assistant that the tour points at goes on with it', async ({ entrarComo }) => {
  const page = await entrarComo('alumno', TELEFONO);
  await olvidar(page, CLAVE.recorridoAlumno);
  await page.goto('/alumnos/dashboard.html');
  const guia = page.locator('.driver-popover');
  // Presses on until the step about the assistant shows, so the test does not depend on how many
  // steps come before it.
  while (!(await guia.getByText('Pregúntale a la IA').isVisible()))
    await guia.getByRole('button', { name: 'Siguiente' }).click();
  await page.locator('#header-chat-btn').click();
  await expect(guia).toBeHidden();
  // A real click in the text field fails if any part of the tour still lies over it.
  await page.getByRole('textbox', { name: 'Pregunta' }).click();
});

test('a tour waits for a page that still loads, and never lies over what went wrong', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('tutor');
  await olvidar(page, CLAVE.recorridoTutor);
  const panel = { metodo: 'GET', ruta: '/api/tutor/dashboard' };
  escuela.fallar({ ...panel, estado: 500, cuerpo: { success: false, message: 'Hoy no' } });
  await page.goto('/tutor/dashboard.html');
  await expect(page.getByRole('alert')).toContainText('Hoy no');
  // Set up before the clock moves for the same reason as with the other tour: the script may
  // arrive during the jump. The further two seconds then give it the chance to open.
  const guia = page.waitForResponse(/driver/);
  await page.clock.fastForward(2000);
  await guia;
  await page.clock.fastForward(2000);
  await expect(page.locator('.driver-popover')).toHaveCount(0);

  const llega = await retener(page, /api\/tutor\/dashboard/);
  await page.reload();
  // Four seconds pass while the panel's answer is held back. The tour may appear only after the
  // answer is released, so it has to follow the data and not the clock alone.
  await page.clock.fastForward(4000);
  await expect(page.locator('.driver-popover')).toHaveCount(0);
  await llega();
  await expect(page.locator('.driver-popover')).toContainText('1 de 6');
});
