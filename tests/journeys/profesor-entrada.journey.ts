/*
 * Follows teachers through the sign-in page: by password, mailed code, security key, fingerprint
 * in the phone app, and a PIN for a forgotten password. Most steps fill the form through entrar
 * and then expect either the portal's address or a text in the one message element. The local
 * school plays the server, so tests also read its received requests, make it fail, or close a
 * session in it. Sessions carry over from step to step within a test, which makes the order of
 * steps matter: salir ends one and returns to an empty form, while reauth=true shows the form to
 * somebody still signed in.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { llevarPaginas, ponerEnTelefono } from './comun/apps';
import { leerCodigo } from './comun/correo';
import { pararReloj } from './comun/reloj';
import { teclear } from './comun/teclas';
import { expect, test } from './journey';

const ENTRADA = '/profesor/login.html';
const PORTAL = '**/profesor/dashboard.html';
const EXPIRADA = 'Sesión biométrica expirada. Ingresa tu contraseña una vez para reactivarla.';

const mensaje = (page: Page) => page.locator('#error-message');
const dialogo = (page: Page, name: string) => page.getByRole('dialog', { name });
const usuario = (page: Page) => page.getByLabel('Correo institucional o usuario');
/**
 * Compares the whole path, so requests to the newer address are not counted among those to the
 * older one.
 */
const recibidas = ({ peticiones }: ServidorLocal, camino: string) => peticiones.filter((una) => una.camino === camino);

/**
 * Does not wait for an outcome, since callers use it for refused sign-ins as well; each one checks
 * what follows.
 */
async function entrar(page: Page, quien: string, clave: string) {
  await usuario(page).fill(quien);
  await page.getByLabel('Contraseña', { exact: true }).fill(clave);
  await page.getByRole('button', { name: 'Entrar a mis clases' }).click();
}

async function salir(page: Page) {
  await page.getByTitle('Opciones de cuenta y sistema').click();
  await page.getByRole('menuitem', { name: 'Cerrar sesión' }).click();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await page.waitForURL('**/index.html?mode=personal');
  // Signing out ends on the general entrance, so this goes back to the teachers' form, where
  // callers carry on.
  await page.goto(ENTRADA);
}

test('a teacher signs in, also when the newer address is down, and is back before the form shows until signing out', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('profesor', { viewport: { width: 360, height: 740 }, serviceWorkers: 'allow' });
  // Kept in the test and not in the page, so the list outlives every page load.
  const vistos: string[] = [];
  await page.exposeFunction('anotarFormulario', (direccion: string) => vistos.push(direccion));
  // Runs anew in each document, before the page's own scripts. It notes the address whenever the
  // form is already visible once the document is parsed, which catches a form that would flash up
  // before the redirect.
  await page.addInitScript(() =>
    document.addEventListener('DOMContentLoaded', () => {
      const formulario = document.getElementById('profesor-login-form');
      if (formulario && getComputedStyle(formulario).visibility === 'visible')
        (window as unknown as { anotarFormulario(direccion: string): void }).anotarFormulario(location.href);
    }),
  );
  await page.goto(`${ENTRADA}?reauth=true`);
  await entrar(page, 'docente', 'equivocada');
  await expect(mensaje(page)).toHaveText('Usuario o contraseña incorrectos.');
  await expect(usuario(page)).toHaveValue('docente');
  // The newer address now answers 503, so the next sign-in has to go through the older one.
  escuela.fallar({ metodo: 'POST', ruta: '/api/v2/auth/profesor', estado: 503 });
  await entrar(page, ' docente ', escuela.clave);
  await page.waitForURL(PORTAL);
  // One entry proves two things: the wrong password was not tried again at the older address, and
  // the spaces around the user name were cut off.
  expect(recibidas(escuela, '/api/login/unified').map(({ cuerpo }) => cuerpo)).toEqual([
    { identifier: 'docente', password: escuela.clave, loginType: 'profesor' },
  ]);

  await page.goBack();
  await page.waitForURL(PORTAL);
  // Without a service worker in place, the second round below could not load the page offline.
  await page.evaluate(() => navigator.serviceWorker.ready);
  for (const sinRed of [false, true]) {
    await page.context().setOffline(sinRed);
    await page.goto(ENTRADA);
    await page.waitForURL(PORTAL);
  }
  // The one sighting is the first visit with reauth=true. Going back and both later visits added
  // none. This has to be checked before the next line shows the form again.
  expect(vistos).toHaveLength(1);
  await page.goto(`${ENTRADA}?reauth=true`);
  // The loop ended offline, so this sign-in cannot reach the server and the message points back to
  // the portal.
  await entrar(page, 'docente', escuela.clave);
  await expect(mensaje(page)).toContainText('vuelve atrás y pasa lista sin conexión');
  await page.goBack();
  await page.waitForURL(PORTAL);
  await page.context().setOffline(false);
  await salir(page);
  await expect(usuario(page)).toHaveValue('');
});

test('a new device needs the code, and whoever has a key shows it or gets another code', async ({
  abrirPortal,
  ponerLlaves,
  comprobarAccesibilidad,
  escuela,
}) => {
  const page = await abrirPortal('profesor', { viewport: { width: 360, height: 740 } });
  // The returned function sets whether the key will recognise its owner: after false the page
  // falls back to mail, after true it lets the teacher in.
  const reconoce = await ponerLlaves(page);
  await page.goto(ENTRADA);
  await entrar(page, 'docente.nuevo', escuela.clave);
  const codigo = dialogo(page, 'Código de seguridad');
  const probar = async (escrito: string, en = codigo) => {
    await en.getByLabel('Código de 6 dígitos').fill(escrito);
    await page.keyboard.press('Enter');
  };
  // Five digits are refused in the page itself, as the empty list of requests shows; six digits
  // get past that check and are refused as incorrect.
  await probar('12345');
  await expect(codigo.getByRole('alert')).toHaveText('Ingresa el código numérico de 6 dígitos.');
  expect(recibidas(escuela, '/api/login/unified/verify-otp')).toEqual([]);
  await probar('000000');
  await expect(codigo.getByRole('alert')).toHaveText('Código incorrecto o expirado.');
  await comprobarAccesibilidad(page);
  await probar(await leerCodigo(escuela));
  await page.waitForURL(PORTAL);

  // The sign-in page offers to make a key.
  escuela.escuelas.cuenta('docente.nuevo').cuenta.ofrecerLlave = true;
  await page.goto('/index.html?logout=true');
  await page.getByLabel('Usuario o correo').fill('docente.nuevo');
  await page.getByLabel('Contraseña', { exact: true }).fill(escuela.clave);
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Crear llave de seguridad' }).click();
  await page.waitForURL(PORTAL);

  await reconoce(false);
  await page.goto(`${ENTRADA}?reauth=true`);
  await expect(usuario(page)).toHaveValue('docente.nuevo');
  await entrar(page, 'docente.nuevo', escuela.clave);
  const porCorreo = dialogo(page, 'Verificación alternativa por correo');
  await porCorreo.getByRole('button', { name: 'Cancelar' }).click();
  await expect(mensaje(page)).toHaveText('Autenticación cancelada.');
  // Pressed without filling anything in, so the form must have kept user and password after the
  // cancelled attempt.
  await page.getByRole('button', { name: 'Entrar a mis clases' }).click();
  await porCorreo.getByRole('button', { name: 'Enviar código al correo' }).click();
  await expect(dialogo(page, 'Código enviado')).toContainText('Enviamos un código de 6 dígitos a e***@orvic318.test.');
  await probar(await leerCodigo(escuela), dialogo(page, 'Código enviado'));
  await page.waitForURL(PORTAL);

  await reconoce(true);
  await page.goto(`${ENTRADA}?reauth=true`);
  await entrar(page, 'docente.nuevo', escuela.clave);
  await page.waitForURL(PORTAL);

  await salir(page);
  const conLlave = page.getByRole('button', { name: 'Ingresar con llave biométrica' });
  // Signing out has emptied the user field, so the key button has nobody to ask for yet.
  await conLlave.click();
  await expect(mensaje(page)).toHaveText('Ingresa tu correo o usuario antes de utilizar la llave biométrica.');
  await usuario(page).fill('docente.nuevo');
  await conLlave.click();
  await page.waitForURL(PORTAL);
});

test('in the phone app a finger is enough after signing out, for its owner only, also without a network', async ({
  page,
  escuela,
}) => {
  const telefono = await ponerEnTelefono(page);
  await llevarPaginas(page);
  await page.goto(ENTRADA);
  await dialogo(page, 'Selecciona tu institución')
    .getByRole('button', { name: /Orvic 318/ })
    .click();
  await entrar(page, 'docente', escuela.clave);
  await page.waitForURL(PORTAL);

  const tocar = async (quien: string) => {
    await usuario(page).fill(quien);
    await page.getByRole('button', { name: 'Ingresar con Face ID o huella' }).click();
  };
  /** Signs in and reads a notice that the page shows for a moment only. */
  const entrarLeyendo = async (dicho: string) => {
    // The clock stands still so that the notice stays long enough to be read; it must resume
    // afterwards, or the page would not move on to the portal.
    await pararReloj(page);
    await tocar('docente');
    await expect(page.getByText(dicho, { exact: true })).toBeVisible();
    await page.clock.resume();
    await page.waitForURL(PORTAL);
  };
  await salir(page);
  // Looks at names and values alike, since the preferences are searched as one string.
  expect(JSON.stringify(await telefono.preferencias())).not.toContain('token');
  await page.goto('/index.html'); // where the app starts
  await page.getByRole('link', { name: 'Ingresar con Face ID o huella' }).click();
  // The stored fingerprint belongs to docente, so another name is refused, and the refusal must
  // leave the owner's access intact for the next step.
  await tocar('docente.nuevo');
  await expect(mensaje(page)).toHaveText(EXPIRADA);
  await entrarLeyendo('Acceso concedido');

  await salir(page);
  await page.context().setOffline(true);
  await entrarLeyendo('Acceso concedido (modo sin conexión)');
  await page.context().setOffline(false);
  // Entering offline has to leave a session that the server accepts once the network is back.
  expect(await page.evaluate(async () => (await fetch('/api/auth-profesor/verify')).status)).toBe(200);

  // Read before signing out, while the page still holds it, because the session to close is found
  // through it.
  const token = await page.evaluate(() => localStorage.tesmor_profesor_token);
  await salir(page);
  // With the session closed on the server, a fingerprint alone no longer helps and the password is
  // asked for.
  escuela.sesiones.cerrar(escuela.sesiones.leer(token)?.sesion ?? '');
  await tocar('docente');
  await expect(mensaje(page)).toHaveText(EXPIRADA);
  // Signing in with the password helps, as the message says.
  await entrar(page, 'docente', escuela.clave);
  await page.waitForURL(PORTAL);

  const elegir = async (nombre: RegExp) => {
    await page.getByRole('button', { name: 'Cambiar', exact: true }).click();
    await dialogo(page, 'Selecciona tu institución').getByRole('button', { name: nombre }).click();
  };
  // Asks the server which school the token belongs to, as the portal's address is the same for
  // both.
  const dondeEntro = async () => {
    await page.waitForURL(PORTAL);
    return escuela.sesiones.leer(await page.evaluate(() => localStorage.tesmor_profesor_token))?.escuela;
  };
  await page.goto(`${ENTRADA}?reauth=true`);
  await elegir(/Tolmera/);
  // A fingerprint counts per school: docente has not yet signed in at this one, so the password
  // comes first.
  await tocar('docente');
  await expect(mensaje(page)).toHaveText(EXPIRADA);
  await entrar(page, 'docente', escuela.clave);
  expect(await dondeEntro()).toBe('tolmera');
  await salir(page);
  // Returning to the first school shows that signing in at the second did not replace its access.
  // Each round signs out so that the next finds the form again.
  for (const [nombre, id] of [
    [/Orvic 318/, 'orvic318'],
    [/Tolmera/, 'tolmera'],
  ] as const) {
    await elegir(nombre);
    await tocar('docente');
    expect(await dondeEntro()).toBe(id);
    await salir(page);
  }
});

test('a forgotten password is replaced with a PIN, and who types the new one once more enters', async ({
  abrirPortal,
  escuela,
}) => {
  const page = await abrirPortal('profesor', { viewport: { width: 360, height: 740 } });
  await page.goto(ENTRADA);
  await page.getByRole('button', { name: '¿Olvidaste tu contraseña?' }).click();
  const recuperar = dialogo(page, 'Recuperar acceso docente');
  await recuperar.getByLabel('Correo o usuario docente').fill('docente');
  await page.keyboard.press('Enter');
  await expect(recuperar.getByLabel('Código PIN')).toBeFocused();
  await recuperar.getByLabel('Código PIN').fill(await leerCodigo(escuela));
  await recuperar.getByLabel('Nueva contraseña').fill('Nueva1234');
  await page.keyboard.press('Enter');
  await expect(mensaje(page)).toHaveText('Contraseña actualizada. Haz clic en "Entrar a mis clases".');
  // Errors appear in the same element, so the class is what marks this message as good news.
  await expect(mensaje(page)).toHaveClass(/is-ok/);
  // The user field is left alone here, so the page must have kept whose password was replaced.
  await teclear(page.getByLabel('Contraseña', { exact: true }), 'Nueva1234');
  await page.keyboard.press('Enter');
  await page.waitForURL(PORTAL);
});
