import type { Page } from '@playwright/test';
import { alumnoEnClase, mostrarCredencial } from './comun/aula';
import { soloEnChromium } from './comun/firefox';
import { pararReloj } from './comun/reloj';
import { leerConUsb } from './comun/teclas';
import { expect, test } from './journey';

const VALIDAR = { metodo: 'POST', ruta: '/api/qr/validar-credencial-alumno' };

test.use({ viewport: { width: 1366, height: 768 } });

/** Reads a code, and stops the clock: the greeting stays. */
async function leer(page: Page, codigo: string) {
  await pararReloj(page);
  await leerConUsb(page, codigo);
}

const tarjeta = (page: Page) => page.locator('#kiosk-display-card');
const enEspera = (page: Page) => page.getByRole('heading', { name: 'Coloca tu código o credencial' });
const cifras = (page: Page) => page.locator('.figure').allInnerTexts();

test('a student holds the phone before the reader, is greeted by name, and makes room for the next', async ({
  entrarComo,
  escuela,
  comprobarAccesibilidad,
}) => {
  const { persona } = alumnoEnClase(escuela);
  persona.Foto = '/IMG/icon-192.png';
  const page = await entrarComo('prefectura', { timezoneId: 'America/Cancun' });
  await page.goto('/admin/dashboard.html');
  await page.getByRole('button', { name: 'Acceso y QR' }).click();
  await page.getByRole('link', { name: 'Kiosco acceso' }).click();
  await expect(enEspera(page)).toBeVisible();
  await expect(page.locator('#kiosk-live-clock')).toHaveText(/^10:2/);
  await comprobarAccesibilidad(page);

  const credencial = mostrarCredencial(escuela, persona);
  await leer(page, credencial);
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  await expect(tarjeta(page)).toContainText('ENTRADA');
  await expect(tarjeta(page).locator('img')).toBeVisible();
  expect(await cifras(page)).toEqual(['1', '0', '1', '10:20']);
  await page.clock.resume();
  await comprobarAccesibilidad(page);
  await page.clock.runFor(2800);
  await expect(enEspera(page)).toBeVisible();

  await leer(page, credencial);
  await expect(page.getByRole('heading', { name: 'Ya registraste tu entrada hoy.' })).toBeVisible();
  await page.clock.resume();
  await comprobarAccesibilidad(page);
  await page.clock.runFor(2800);

  escuela.reloj.avanzar(16_000);
  await leer(page, credencial);
  await expect(page.getByRole('heading', { name: 'Acceso denegado' })).toBeVisible();
  await page.clock.resume();
  await comprobarAccesibilidad(page);
});

test('a student whose code the browser has to send again is greeted as well', async ({ entrarComo, escuela }) => {
  soloEnChromium(); // the journeys' Firefox sends nothing again
  const { persona } = alumnoEnClase(escuela);
  const page = await entrarComo('prefectura');
  escuela.conservarConexiones();
  await page.goto('/admin/kiosco-acceso.html');
  await expect(enEspera(page)).toBeVisible();
  escuela.fallar({ ...VALIDAR, perder: 'respuesta' });
  await leer(page, mostrarCredencial(escuela, persona));
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  expect(escuela.peticiones.filter(({ camino }) => camino === VALIDAR.ruta)).toHaveLength(2);
});

test('no code changes the screen, and only a person who presses F does', async ({ entrarComo, escuela }) => {
  const { persona } = alumnoEnClase(escuela);
  const page = await entrarComo('prefectura');
  await page.goto('/admin/kiosco-acceso.html');
  const ocupaTodo = () => page.evaluate(() => document.fullscreenElement !== null);
  await page.getByRole('button', { name: 'Pantalla completa' }).click();
  await expect.poll(ocupaTodo).toBe(true);
  for (const codigo of ['f', 'F f', ' f F', '']) {
    await leer(page, codigo);
    await page.clock.runFor(3200);
    expect(await ocupaTodo()).toBe(true);
  }
  await leer(page, ` ${persona.Nro_de_Control} `);
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();

  await page.clock.runFor(1000);
  await page.keyboard.press('f');
  await page.clock.runFor(100);
  await expect.poll(ocupaTodo).toBe(false);
  await page.clock.runFor(1000);
  await page.keyboard.press('F');
  await page.clock.runFor(100);
  await expect.poll(ocupaTodo).toBe(true);
});

test('a line that breaks keeps one student waiting, not the whole queue', async ({ entrarComo, escuela }) => {
  const { persona } = alumnoEnClase(escuela);
  const page = await entrarComo('prefectura');
  await page.goto('/admin/kiosco-acceso.html');
  escuela.fallar({ ...VALIDAR, perder: 'peticion' });
  await leer(page, persona.Nro_de_Control);
  await expect(tarjeta(page)).toContainText('Error de comunicación con el servidor institucional.');
  await page.clock.runFor(500);
  await leer(page, persona.Nro_de_Control);
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();

  await page.context().setOffline(true);
  await expect(page.getByText('Modo offline')).toBeVisible();
  await page.context().setOffline(false);
  await expect(page.getByText('Online')).toBeVisible();
});

test('who passes the gate before the page can listen has passed, each one, and once', async ({
  entrarComo,
  escuela,
}) => {
  const { persona, leccion, tienda } = alumnoEnClase(escuela);
  const presente = tienda.alumnosDe(tienda.asignacionDe(leccion)).find((alguien) => alguien !== persona);
  if (!presente) throw new Error('the demo student is alone in class');
  const page = await entrarComo('prefectura');
  await page.route('**/js/admin/kiosco-acceso.js*', async (ruta) => {
    for (const { Nro_de_Control } of [persona, persona, presente]) await leer(page, Nro_de_Control);
    await page.clock.resume();
    await ruta.continue();
  });
  await page.goto('/admin/kiosco-acceso.html');
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  await page.clock.runFor(500);
  await expect(page.getByRole('heading', { name: presente.Nombre_Completo })).toBeVisible();
  expect(await cifras(page)).toEqual(['1', '1', '1', '10:20']);
});

test('who leaves the screen at the gate signs in, and the next student is served while nobody does', async ({
  entrarComo,
  escuela,
}) => {
  const { persona } = alumnoEnClase(escuela);
  const page = await entrarComo('prefectura');
  await page.goto('/admin/sistema-qr.html');
  await page.goto('/admin/kiosco-acceso.html');
  const pregunta = page.getByRole('dialog', { name: 'Salir del kiosco' });
  await enEspera(page).waitFor();
  await page.goBack(); // nobody has touched the page yet
  await pregunta.getByRole('button', { name: 'Seguir en el kiosco' }).click();
  await expect(pregunta).toBeHidden();
  await page.getByRole('button', { name: 'Volver al panel principal' }).click();
  await expect(pregunta).toBeVisible();
  await leerConUsb(page, persona.Nro_de_Control);
  await expect(pregunta).toBeHidden();
  await expect(page.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  await page.getByRole('button', { name: 'Volver al panel principal' }).click();
  await pregunta.getByRole('button', { name: 'Salir' }).click();
  await expect(pregunta).toContainText('Escribe tu usuario y tu contraseña.');
  await leerConUsb(page, 'de otra escuela');
  await expect(pregunta).toBeHidden();
  for (const _ of ['a swipe', 'another one']) {
    await page.goBack();
    await pregunta.getByRole('button', { name: 'Seguir en el kiosco' }).click();
    await expect(pregunta).toBeHidden();
  }

  const equivocarse = async () => {
    await page.getByRole('button', { name: 'Volver a gestión QR' }).click();
    await pregunta.getByLabel('Usuario o correo').click();
    await page.keyboard.type('prefectura');
    await pregunta.getByLabel('Contraseña').click();
    await page.keyboard.type('de nadie');
    await page.keyboard.press('Enter');
    await expect(pregunta).toContainText('Usuario o contraseña incorrectos.');
  };
  await equivocarse();
  await page.clock.runFor(60_000); // nobody is there any more
  await expect(pregunta).toBeHidden();
  await equivocarse();
  await page.keyboard.type(escuela.clave);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/admin/sistema-qr.html');
  const oficina = page.getByRole('heading', { name: 'Sistema QR', exact: true, level: 1 });
  await expect(oficina).toBeVisible();
  await page.goBack(); // one page too many
  await enEspera(page).waitFor();
  await page.goForward();
  await expect(oficina).toBeVisible();
});

test('a kiosk serves in the morning although the office’s page beside it has gone to the sign-in, and opens nothing else', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { persona } = alumnoEnClase(escuela);
  const kiosco = await entrarComo('prefectura');
  await kiosco.goto('/admin/kiosco-acceso.html');
  await leer(kiosco, persona.Nro_de_Control);
  await expect(kiosco.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  await kiosco.clock.resume();
  const oficina = await kiosco.context().newPage();
  await oficina.goto('/admin/dashboard.html');
  await expect(oficina.locator('#user-fullname')).not.toHaveText('Cargando...');
  await pasarMinutos(21 * 60);
  await oficina.waitForURL('**/index.html*');
  await expect(oficina.getByRole('alert')).toHaveText('Tu sesión expiró. Inicia sesión nuevamente.');

  await leer(kiosco, persona.Nro_de_Control);
  await expect(kiosco.getByRole('heading', { name: persona.Nombre_Completo })).toBeVisible();
  await oficina.goto('/admin/alumnos.html');
  await oficina.waitForURL('**/index.html*');
});

test("a teacher's password ends the kiosk's session, and opens nothing of the office", async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('prefectura');
  await page.goto('/admin/kiosco-acceso.html');
  await page.getByRole('button', { name: 'Volver al panel principal' }).click();
  await page.getByLabel('Usuario o correo').fill('docente');
  await page.getByLabel('Contraseña').fill('no la sé');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toContainText('Usuario o contraseña incorrectos.');
  await expect(page.getByRole('dialog').getByRole('link')).toHaveCount(0);
  await page.getByLabel('Contraseña').fill(escuela.clave);
  await page.keyboard.press('Enter');
  await page.waitForURL('**/index.html*');
  await expect(page.getByRole('button', { name: 'Iniciar sesión' })).toBeVisible();
  await page.goto('/admin/alumnos.html');
  await page.waitForURL('**/index.html*');
});
