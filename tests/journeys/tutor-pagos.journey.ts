/*
 * Drives the parent's account page in a browser while the same test reads and changes the local
 * server's store directly, so that what is shown can be held against what is owed. The tests start
 * from endeudar, which gives the address of the account and, through debe, the charges still open.
 * Examen (500.10), Material (850.70) and Seguro (95.00) come in that order, and the expected
 * totals are built on them. A payment goes from a checked charge to the dialog and on to
 * confirmarPago, whose optional text picks an outcome other than success.
 */
import type { Locator, Page } from '@playwright/test';
import { cobrarSesion, sesionDePago } from '../../local-server/tienda/cobranza/en-linea';
import { registrarPago } from '../../local-server/tienda/cobranza/pagos';
import { ponerEnTelefono } from './comun/apps';
import { cargo, cargos, confirmarPago, DEUDAS, dialogoDePago, endeudar, pagarConTarjeta } from './comun/cobranza';
import { retener } from './comun/retener';
import { expect, test } from './journey';
import { ocultar } from './persona';

/**
 * Part of the text is enough, so '¡Pago exitoso!' also finds the longer toast that goes on about
 * the balance.
 */
const aviso = (page: Page, texto: string) => page.locator('.tesmor-toast', { hasText: texto });

/**
 * Unlike a toast, this notice sits in the page's own #aviso-pago: it is still expected after a
 * reload, and has to be gone after the next successful payment.
 */
const avisoDePago = (page: Page) => page.locator('#aviso-pago').getByRole('alert');

test('a parent pays two charges of three with the second card, and the cash desk knows', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { hijo, cuenta } = endeudar(escuela, DEUDAS);
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  await page.goto(cuenta);
  await expect(page.locator('#alumno-info')).toHaveText(`Alumno: ${hijo.Nombre_Completo} | ID: ${hijo.Id_Alumnado}`);
  await expect(page.locator('#saldo-vencido')).toHaveText('$500.10');
  await expect(cargo(page, 'Material')).not.toContainText('Vencido'); // it is due today
  await expect(pagarConTarjeta(page)).toBeDisabled();
  await cargo(page, 'Examen').getByRole('checkbox').check();
  // The text of the card is clicked instead of its checkbox, and the total proves that this
  // selects the charge too: 500.10 + 850.70 = 1,350.80.
  await cargo(page, 'Material').getByText('Cargo ordinario').click();
  await expect(page.locator('#selected-total')).toHaveText('$1,350.80');

  await pagarConTarjeta(page).click();
  await expect(dialogoDePago(page)).toContainText(hijo.Nombre_Completo);
  await expect(dialogoDePago(page)).toContainText('$1,350.80');
  await comprobarAccesibilidad(page);
  // A refusal has to leave the dialog open, because the next confirmarPago pays from it without
  // the page's button being pressed again.
  await confirmarPago(page, 'Es rechazada');
  await expect(dialogoDePago(page).getByRole('alert')).toHaveText('Tu tarjeta fue rechazada.');
  await confirmarPago(page);
  await expect(aviso(page, '¡Pago exitoso! Su saldo se actualizará en breve')).toBeVisible();
  await expect(page).toHaveURL(cuenta);
  await expect(cargos(page)).toHaveCount(1);
  await expect(cargo(page, 'Seguro')).toBeVisible();

  const ventanilla = await entrarComo('finanzas');
  await ventanilla.goto(`/admin/cobranza/registro-pago.html?alumno=${hijo.Id_Alumnado}`);
  // The desk names its checkboxes by amount: the 95.00 of Seguro is still offered, the paid 500.10
  // must have no box.
  await expect(ventanilla.getByRole('checkbox', { name: '$95.00' })).toBeVisible();
  await expect(ventanilla.getByRole('checkbox', { name: '$500.10' })).toHaveCount(0);
});

test('a phone with large text shows all absences and the whole balance, and its offer of a new version leaves the ways to pay and to write free', async ({
  entrarComo,
  escuela,
}) => {
  // The fourth charge brings the debt to 500.10 + 850.70 + 95.00 + 112,850.70 = 114,296.50, which
  // puts long figures on a narrow screen.
  const { cuenta } = endeudar(escuela, [...DEUDAS, ['EXA', 112_850.7, '2026-10-12']]);
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  await ponerEnTelefono(page);
  await page.goto(cuenta);
  await expect(cargos(page)).toHaveCount(4);
  // Sets the font size of the root element, then compares the width of the content with that of
  // its box; 0 means that nothing sticks out sideways. The locator must match a single element,
  // since evaluate refuses several, hence the first() in the last call.
  const cabenConLetra = async (letra: string, cifras: Locator) => {
    await page.evaluate((tamano) => document.documentElement.style.setProperty('font-size', tamano), letra);
    expect(await cifras.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0);
  };
  await cabenConLetra('130%', page.locator('#cuenta .tesmor-figures'));
  const oferta = page.getByRole('status').filter({ hasText: 'Actualización TESMOR' });
  await expect(oferta).toBeVisible();
  const borde = async (lugar: Locator) => (await lugar.boundingBox()) ?? { y: 0, height: 0 };
  // Measures both boxes again until the lower edge of the button lies above the upper edge of the
  // offer, as either may still be moving. If the offer has no box yet, borde puts it at 0, and a
  // button on the screen cannot end above that, so the check goes on trying.
  const quedaLibre = (lugar: Locator) =>
    expect(async () => {
      const { y, height } = await borde(lugar);
      expect(y + height).toBeLessThan((await borde(oferta)).y);
    }).toPass();
  await quedaLibre(pagarConTarjeta(page));
  await page.goto('/tutor/mensajes.html');
  await page.locator('#lista-hilos').getByRole('button').first().click();
  await expect(oferta).toBeVisible();
  await quedaLibre(page.getByRole('button', { name: 'Enviar', exact: true }));
  await page.goto('/tutor/dashboard.html');
  // The dash stands there until the figures have come; measured earlier, it would fit at any font
  // size.
  await expect(page.locator('#stat-faltas')).not.toHaveText('—');
  await cabenConLetra('150%', page.locator('#attendance-stats .tesmor-figures').first());
});

test('the card is charged what the dialog says, and once, although the bank is heard of at the second attempt', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, hijo, cuenta, debe } = endeudar(escuela, DEUDAS);
  const page = await entrarComo('tutor');
  await page.goto(cuenta);
  await expect(cargos(page)).toHaveCount(3);
  // A late refusal doesn't take away what a newer answer has brought.
  const ruta = `/api/cobranza/estado-cuenta/${hijo.Id_Alumnado}`;
  const llegaTarde = await retener(page, `**${ruta}*`, 1);
  // The wait is set up before the page is shown again, otherwise a quick answer could pass
  // unnoticed.
  const nueva = page.waitForResponse(`**${ruta}*`);
  // Showing the page twice makes it ask twice: the first request is held back, the second brings
  // the newer answer.
  await ocultar(page, false);
  await ocultar(page, false);
  await nueva;
  // Set after the newer answer is in, so that the 503 falls on the held request once llegaTarde
  // lets it go.
  escuela.fallar({ metodo: 'GET', ruta, estado: 503, cuerpo: { success: false } });
  await llegaTarde();
  await cargo(page, 'Material').getByRole('checkbox').check();
  // Pays 400 of Material in the store, without a reload of the page. The dialog must then ask for
  // the rest, 850.70 - 400 = 450.70, and not for the amount of the card that was checked.
  const enCaja = debe().filter(({ Monto }) => Monto === 850.7);
  registrarPago(
    tienda,
    enCaja.map((uno) => ({ cargo: uno, Monto: 400 })),
    { Id_Metodo: 1 },
  );
  await pagarConTarjeta(page).click();
  await expect(page.locator('#modal-total-amount')).toHaveText('$450.70');
  // Charges the session, whose id is the last part of the address, and then cuts the connection:
  // the money is taken, but the browser hears nothing of it. Inside the handler, ruta is the
  // intercepted request and not the address above.
  await page.route(
    '**/__local/tarjeta/*',
    async (ruta) => {
      const sesion = sesionDePago(tienda, ruta.request().url().split('/').at(-1) ?? '');
      if (sesion) cobrarSesion(tienda, sesion, 'succeeded');
      await ruta.abort();
    },
    { times: 2 }, // the payment, and the page's question whether it went through
  );
  await confirmarPago(page);
  await expect(dialogoDePago(page).getByRole('alert')).toContainText('No hay conexión');
  await confirmarPago(page);
  await expect(aviso(page, '¡Pago exitoso!')).toBeVisible();
  // The second confirmation gets through, as the interception has been used up by then. Material
  // is settled and the other two charges are untouched.
  expect(debe().map(({ pendiente }) => pendiente)).toEqual([500.1, 95]);
});

test('what is paid at the window while the card is typed is not paid again, and the parent reads why', async ({
  entrarComo,
  escuela,
}) => {
  const { tienda, cuenta, debe } = endeudar(escuela, DEUDAS);
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  await page.goto(cuenta);
  for (const uno of ['Examen', 'Material']) await cargo(page, uno).getByRole('checkbox').check();
  await pagarConTarjeta(page).click();
  await expect(dialogoDePago(page)).toContainText('$1,350.80');
  // Examen is settled after the dialog has shown 1,350.80, so the confirmation that follows
  // carries a total that no longer holds.
  const enCaja = debe().filter(({ Monto }) => Monto === 500.1);
  registrarPago(
    tienda,
    enCaja.map((uno) => ({ cargo: uno, Monto: 500.1 })),
    { Id_Metodo: 1 },
  );
  await confirmarPago(page);
  await expect(avisoDePago(page)).toContainText(/^\s*Examen.* ya está pagado. No se cobró nada a tu tarjeta./);
  // The screen is small, and a reason that is out of sight would leave the parent without an
  // explanation.
  await expect(avisoDePago(page)).toBeInViewport();
  await expect(dialogoDePago(page)).toBeHidden();
  expect(debe().map(({ pendiente }) => pendiente)).toEqual([850.7, 95]);

  // Material stays selected without another click: 1,350.80 - 500.10 = 850.70.
  await expect(page.locator('#selected-total')).toHaveText('$850.70');
  await pagarConTarjeta(page).click();
  await confirmarPago(page);
  await expect(aviso(page, '¡Pago exitoso!')).toBeVisible();
  await expect(avisoDePago(page)).toHaveCount(0);
  expect(debe().map(({ pendiente }) => pendiente)).toEqual([95]);
});

test('how a payment ended is asked until it is known, every tab waits for it, and a refusal stays', async ({
  entrarComo,
  escuela,
}) => {
  const { cuenta } = endeudar(escuela, DEUDAS);
  const page = await entrarComo('tutor');
  await page.goto(cuenta);
  // A second tab of the same context shares cookies and local storage with the first. Both select
  // Seguro, so a charge under way in one could be paid again from the other.
  const otra = await page.context().newPage();
  await otra.goto(cuenta);
  await cargo(otra, 'Seguro').getByRole('checkbox').check();
  await cargo(page, 'Seguro').getByRole('checkbox').check();
  await pagarConTarjeta(page).click();
  // Must come after the dialog is open and before the confirmation: the page then cannot find out
  // how the payment ended, and has to treat it as pending.
  escuela.fallar({ metodo: 'GET', ruta: '/api/cobranza/stripe-config', estado: 503 });
  await confirmarPago(page, 'El banco no la autoriza');
  await expect(aviso(page, 'No se pudo verificar el estado del pago')).toBeVisible();
  for (const una of [page, otra]) {
    await expect(cargo(una, 'Seguro')).toContainText('Pago en proceso');
    await expect(una.locator('#selected-count')).toHaveText('0');
  }
  // The failure was meant for one request, so the reloaded page can ask again. This time it learns
  // of the refusal, and both tabs release the charge.
  await page.reload();
  await expect(avisoDePago(page)).toContainText('Tu banco no autorizó el pago. No se te cobró nada.');
  for (const una of [page, otra]) await expect(cargo(una, 'Seguro').getByRole('checkbox')).toBeEnabled();
});

test.describe('with the pages that the device keeps', () => {
  // The offline reload further down needs the pages kept by the service worker, so workers have to
  // be allowed for this group.
  test.use({ serviceWorkers: 'allow' });

  test('what the bank still looks at is not paid again, and nothing until the network is back', async ({
    entrarComo,
    escuela,
  }) => {
    const { cuenta } = endeudar(escuela, DEUDAS);
    const page = await entrarComo('tutor');
    await page.goto(cuenta);
    await cargo(page, 'Seguro').getByRole('checkbox').check();
    await pagarConTarjeta(page).click();
    await confirmarPago(page, 'Queda en proceso');
    await expect(aviso(page, 'Su pago está en proceso de validación')).toBeVisible();
    // A worker has to be active before the reload, so that this load can already go through it and
    // be there when the network is gone.
    await page.evaluate(() => navigator.serviceWorker.ready);
    await page.reload();
    await expect(cargo(page, 'Seguro')).toContainText('Pago en proceso');
    await expect(cargo(page, 'Seguro').getByRole('checkbox')).toBeDisabled();
    // Two of the three charges are counted, because the one in process must be left out of the
    // selection.
    await page.getByRole('checkbox', { name: 'Seleccionar todos los visibles' }).check();
    await expect(page.locator('#selected-count')).toHaveText('2');

    await page.context().setOffline(true);
    await page.reload();
    await expect(page.locator('#cuenta')).toContainText('Modo offline — Mostrando último estado de cuenta');
    await cargo(page, 'Examen').getByRole('checkbox').check();
    await expect(pagarConTarjeta(page)).toBeDisabled();
    await expect(page.getByText('El pago en línea requiere conexión a internet')).toBeVisible();
    // No reload here: the selection made offline must survive, and the button has to notice the
    // network by itself.
    await page.context().setOffline(false);
    await expect(pagarConTarjeta(page)).toBeEnabled();
  });
});
