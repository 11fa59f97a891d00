/*
 * Leaves a dialog while its request is still unanswered, and checks that the page cuts the request
 * and that nothing of it leaks into what the person does next. The three tests share one helper,
 * which holds the answer back, starts the request, gives up and waits for the cut. Each test then
 * goes through the same kind of steps again with an answer that does come, for the recovery of a
 * password, a student's first access and a guardian's. Accounts that are not yet activated are
 * taken from the store of the local server, so no user name is written here.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { leerCodigo } from './comun/correo';
import { retener } from './comun/retener';
import { expect, test } from './journey';

const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });

/** After 15 seconds a request ends by itself. */
const ANTES_DE_SU_PLAZO = { timeout: 12_000 };

/** Does something whose request the server never answers, and gives up. The page has to cut that request. */
async function dejarAMedias(
  { page, escuela }: { page: Page; escuela: ServidorLocal },
  ruta: string,
  empezar: () => Promise<void>,
  dejar: () => Promise<void>,
) {
  // This promise never settles, so no answer can end the request; only the page or its own time
  // limit can.
  escuela.fallar({ metodo: 'POST', ruta, hasta: new Promise(() => {}) });
  // Both waits are set up before anything is started, because an event that fires before its wait
  // begins is missed.
  const pedida = page.waitForRequest(`**${ruta}`);
  // An aborted request fires this event, an answer with an error status does not. The 12 seconds
  // run out before the 15 of the request, so a page that just lets it expire fails here.
  const cortada = page.waitForEvent('requestfailed', {
    predicate: (una) => una.url().endsWith(ruta),
    ...ANTES_DE_SU_PLAZO,
  });
  await empezar();
  // Giving up before the request has left would prove nothing, since there would be nothing to
  // cut.
  await pedida;
  await dejar();
  await cortada;
}

test('who cancels the recovery of a password asks for another account at once, and keeps what they type then', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('personal');
  await page.goto('/index.html');
  const usuario = page.getByRole('textbox', { name: /correo/i });
  const olvidada = page.getByRole('button', { name: '¿Olvidaste tu contraseña?' });
  const recuperar = dialogo(page, 'Recuperar acceso');
  const cuenta = recuperar.getByLabel('Correo electrónico');
  // Enter goes to whatever has the focus. Typing or filling a field focuses it, so the field of
  // the step has to come right before this.
  const enviar = () => page.keyboard.press('Enter');
  const cancelar = () => recuperar.getByRole('button', { name: 'Cancelar' }).click();

  await olvidada.click();
  await cuenta.pressSequentially('control@orvic318.test');
  await dejarAMedias({ page, escuela }, '/api/auth/recover/solicitar', enviar, cancelar);
  await olvidada.click();
  // Filling replaces what the field holds, so it does not matter whether the first address was
  // kept.
  await cuenta.fill('finanzas@orvic318.test');
  await enviar();
  const codigo = recuperar.getByLabel('Código de verificación');
  await expect(codigo).toBeFocused();
  // The masked address begins with f, so the code belongs to finanzas and not to the control
  // account that was given up.
  await expect(recuperar).toContainText('f***@orvic318.test');

  await codigo.pressSequentially(await leerCodigo(escuela));
  await recuperar.getByLabel('Nueva contraseña', { exact: true }).fill('Otra clave 1');
  await dejarAMedias({ page, escuela }, '/api/auth/recover/verificar', enviar, cancelar);
  await usuario.fill('admin');
  await olvidada.click();
  // The dialog starts again from its first step, and the cut request has not left its button
  // disabled.
  await expect(recuperar.getByRole('button', { name: 'Enviar código' })).toBeEnabled();
  // A cut made by the person is no failure to report. Alerts that are in the page but hidden do
  // not count.
  await expect(recuperar.getByRole('alert').filter({ visible: true })).toHaveCount(0);
  await cancelar();
  await expect(usuario).toHaveValue('admin');
});

test('a student who closes the first access meanwhile is not signed in, and the next one activates their own', async ({
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const [una = '', otra = ''] = tienda.cuentas
    .filter(({ portal, activada }) => portal === 'alumno' && !activada)
    .map(({ usuario }) => usuario);
  const page = await abrirPortal('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto('/alumnos/login.html');
  const contacto = dialogo(page, 'Activación de cuenta institucional');
  const correo = dialogo(page, 'Verifica tu correo electrónico');

  async function llegarAlCodigo(curp: string, email: string) {
    await page.getByLabel('Correo, teléfono o CURP').fill(curp);
    await page.locator('#alumno-password').fill(curp);
    await page.keyboard.press('Enter');
    await contacto.getByLabel(/Correo electrónico/).fill(email);
    await contacto.getByLabel(/Teléfono celular/).fill('5512345678');
    await contacto.getByRole('button', { name: 'Continuar' }).click();
    const familia = dialogo(page, 'Contacto de emergencia y tutor');
    // Not every student has to pass the family step. This waits for whichever dialog comes,
    // because isVisible below answers at once and would say no while the page is still busy.
    await expect(familia.or(correo)).toBeVisible();
    if (await familia.isVisible()) {
      await familia.getByLabel(/Número celular/).fill('5587654321');
      await page.keyboard.press('Enter');
    }
    // Waiting for the address also makes sure that the code of this student is the one read next.
    await expect(correo).toContainText(email);
  }
  // No key follows the digits, so typing the last one has to send the code by itself.
  const escribirCodigo = async () =>
    correo.getByLabel('Ingresa el código de 6 dígitos').pressSequentially(await leerCodigo(escuela));

  await llegarAlCodigo(una, 'primera@correo.mx');
  await dejarAMedias({ page, escuela }, '/api/v2/auth/alumno/verificar-activacion-otp', escribirCodigo, () =>
    page.keyboard.press('Escape'),
  );
  await expect(correo).toBeHidden();
  await llegarAlCodigo(otra, 'segunda@correo.mx');
  await escribirCodigo();
  await expect(dialogo(page, '¡Correo verificado y cuenta activada!')).toContainText('segunda@correo.mx');
});

test('a guardian who closes the first access meanwhile stays where they are; while an account opens nobody else is chosen', async ({
  abrirPortal,
  escuela,
}) => {
  const { tienda } = escuela.escuelas.cuenta('admin');
  const curp = tienda.cuentas.find(({ portal, activada }) => portal === 'tutor' && !activada)?.usuario ?? '';
  const page = await abrirPortal('tutor', { viewport: { width: 360, height: 740 } });
  await page.goto('/tutor/login.html');
  const usuario = page.getByLabel('Teléfono, correo o CURP');
  await usuario.fill(curp);
  await page.locator('#tutor-password').fill(curp);
  await page.keyboard.press('Enter');
  const activacion = dialogo(page, 'Activa tu acceso familiar');
  await activacion.getByRole('button', { name: 'Sí, es mi hijo/a' }).click();
  await activacion.getByLabel('Tu número celular').fill('5512345678');
  // Enter brings up a question, and the request leaves once it is confirmed. The name matches on a
  // part, so '¿Eres' is enough whatever name follows. Both pages of this test use these steps.
  const activar = async () => {
    await page.keyboard.press('Enter');
    await dialogo(page, '¿Eres').getByRole('button', { name: 'Sí, cambié de teléfono' }).click();
  };
  await dejarAMedias({ page, escuela }, '/api/v2/auth/tutor/activar', activar, () => page.keyboard.press('Escape'));
  await usuario.fill('otra cuenta');
  await expect(dialogo(page, '¡Acceso familiar activado!')).toBeHidden();

  // The same guardian is used again, which works only if the activation that was cut has not gone
  // through.
  await page.goto(`/tutor/registro.html?curp=${curp}&auto=1`);
  await page.getByLabel('Número de celular').fill('5512345678');
  const contesta = await retener(page, '**/tutor-registro/activar');
  await activar();
  await expect(page.getByRole('button', { name: 'Activando cuenta...' })).toBeVisible();
  // The force option skips the checks that a button is enabled and uncovered, so the press is
  // tried even while the page blocks it. The phone field still showing afterwards means that it
  // changed nothing.
  await page.getByRole('button', { name: 'Cambiar' }).filter({ visible: true }).click({ force: true });
  await expect(page.getByLabel('Número de celular')).toBeVisible();
  await contesta();
  await dialogo(page, '¡Cuenta activada con éxito!').press('Escape');
});
