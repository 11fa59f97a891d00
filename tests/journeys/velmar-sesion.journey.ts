import type { Page } from '@playwright/test';
import { DEMOSTRACION } from '../../local-server/tienda/velmar/demostracion';
import { TOKEN_KEY } from '../../src/velmar-app/data/token';
import { soloEnChromium } from './comun/firefox';
import { retener } from './comun/retener';
import { createTask, signIn, tasksOf } from './comun/velmar';
import { expect, test } from './journey';
import { loQueGuarda } from './persona';

const askedOf = (page: Page, method: string) => {
  const asked: string[] = [];
  page.context().on('request', (request) => {
    if (request.method() === method && request.url().endsWith('/api/velmar/tareas'))
      asked.push(request.postData() ?? '');
  });
  return asked;
};

/** Opens the app on a phone that then loses its network. */
async function openAndGoOffline(page: Page) {
  await page.goto('/velmar/');
  await expect(tasksOf(page).first()).toBeVisible();
  await page.context().setOffline(true);
}

test('an expired session keeps the agenda; the same person signs in, and all that waited arrives', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await openAndGoOffline(page);
  for (const title of ['Uno', 'Dos', 'Tres']) await createTask(page, title);
  const token = await page.evaluate((key) => localStorage.getItem(key) ?? '', TOKEN_KEY);
  escuela.velmar.cerrar(token);
  await page.context().clearCookies();
  await page.context().setOffline(false);

  const notice = page.getByRole('alert').filter({ hasText: 'Tu sesión expiró.' });
  await notice.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'beto@velmar.example');
  const question = page.getByRole('dialog', { name: '¿Entrar con otra cuenta?' });
  await expect(question).toContainText('Valeria Campos tiene aquí 3 cambios sin enviar: se perderán.');
  await question.getByRole('button', { name: 'Cancelar' }).click();
  await signIn(page, DEMOSTRACION.email);
  await expect(page.getByText('¡3 cambio(s) sincronizado(s) con TesmorLeads!')).toBeVisible();
  await expect(notice).toBeHidden();
  await expect(tasksOf(page).filter({ hasText: /Uno|Dos|Tres/ })).toHaveCount(3);
});

test('whoever mistypes their address after an expired session is told so over their agenda; another person starts without it', async ({
  entrarComo,
  escuela,
}) => {
  escuela.velmar.agregar({ nombre: 'Beto Luna', email: 'beto@velmar.example' });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await expect(tasksOf(page).first()).toBeVisible();
  escuela.velmar.cerrar(await page.evaluate((key) => localStorage.getItem(key) ?? '', TOKEN_KEY));
  await page.context().clearCookies();
  await page.reload();
  await page.getByRole('alert').getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'valeira@velmar.example');
  await expect(page.getByText('El correo o la contraseña no son correctos.')).toBeVisible();
  await expect(tasksOf(page).first()).toBeVisible();
  await page.getByLabel('Correo electrónico').fill('beto@velmar.example');
  await page.getByLabel('Contraseña').click();
  for (const typed of ['Orvic381', 'Orvic318']) {
    await expect(page.getByRole('button', { name: 'Entrar a mi calendario Velmar' })).toBeEnabled();
    await page.keyboard.type(typed);
    await page.keyboard.press('Enter');
  }
  await expect(page.getByText('Hola, Beto')).toBeVisible();
  await expect(tasksOf(page)).toHaveCount(0);
});

test('on a Wi-Fi without internet everything waits; two tabs then send it once', async ({
  entrarComo,
  pasarMinutos,
}) => {
  const page = await entrarComo('velmar');
  await openAndGoOffline(page);
  await createTask(page, 'Uno');
  await createTask(page, 'Dos');
  const wifiPage = { status: 200, contentType: 'text/html', body: '<h1>Bienvenido a nuestro Wi-Fi</h1>' };
  await page.context().route('**/api/velmar/**', (route) => route.fulfill(wifiPage));
  await page.context().setOffline(false);
  for (let minute = 0; minute < 5; minute++) await pasarMinutos(2);
  await expect(page.getByRole('button', { name: 'Sincronizar 2 pendiente(s)' })).toBeVisible();
  await expect(tasksOf(page).filter({ hasText: /Uno|Dos/ })).toHaveCount(2);

  const other = await page.context().newPage();
  await other.goto('/velmar/');
  const sent = askedOf(page, 'POST');
  await page.context().unroute('**/api/velmar/**');
  await Promise.all([page, other].map((tab) => tab.evaluate(() => dispatchEvent(new Event('online')))));
  await expect.poll(() => sent.length).toBeGreaterThan(1);
  for (const tab of [page, other]) await expect(tab.getByRole('button', { name: /pendiente\(s\)/ })).toHaveCount(0);
  expect(sent).toHaveLength(2);
});

test('what the server refuses for good is named, with the reason, until the person has read it', async ({
  entrarComo,
}) => {
  const page = await entrarComo('velmar');
  await openAndGoOffline(page);
  await createTask(page, 'Imposible');
  await page.getByRole('button', { name: 'Completar tarea: Practicar guitarra' }).click();
  await expect(page.getByRole('button', { name: 'Marcar como pendiente: Practicar guitarra' })).toBeVisible();
  await page.route('**/api/velmar/tareas**', (route) =>
    route.request().method() === 'GET'
      ? route.continue()
      : route.fulfill({ status: 422, json: { success: false, message: 'Ese día ya está lleno.' } }),
  );
  await page.context().setOffline(false);
  const sync = page.getByRole('button', { name: 'Sincronizar 2 pendiente(s)' });
  const notice = page.getByRole('alert').filter({ hasText: 'Crear tarea "Imposible"' });
  // The page gives up after some tries. How many presses that takes is open, as it also tries by itself.
  await expect(async () => {
    if (!(await notice.isVisible())) await sync.click({ timeout: 1000 });
    await expect(notice).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(notice).toContainText('Ese día ya está lleno.');
  await expect(page.getByRole('alert').filter({ hasText: 'Actualizar tarea "Practicar guitarra".' })).toBeVisible();
  await expect(sync).toBeHidden();
  const task = tasksOf(page).filter({ hasText: 'Imposible' });
  await expect(task).toBeVisible();
  await notice.getByRole('button', { name: 'Entendido' }).click();
  await expect(task).toBeHidden();
});

test('whoever signs out with something unsent is asked, and the next person finds nothing of it', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  escuela.velmar.agregar({ nombre: 'Beto Luna', email: 'beto@velmar.example' });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const practice = tasksOf(page).filter({ hasText: 'Practicar guitarra' });
  const started = page.waitForResponse('**/api/velmar/sesiones');
  await practice.getByRole('button', { name: 'Enfocar' }).click();
  await expect(page).toHaveTitle(/^⏱ /);
  await started;
  await expect.poll(() => loQueGuarda(page)).not.toContain('START_SESION');
  await page.getByRole('button', { name: 'Calendario y agenda' }).click();
  await openAndGoOffline(page);
  await pasarMinutos(40);
  await createTask(page, 'Carta para Sofía');
  const signOut = page.getByRole('button', { name: 'Cerrar sesión' });
  await signOut.click();
  const question = page.getByRole('dialog');
  await expect(question).toContainText('Tienes 2 cambios sin enviar.');
  await question.getByRole('button', { name: 'Cancelar' }).click();
  await expect(tasksOf(page).filter({ hasText: 'Carta' })).toBeVisible();
  await expect(page).toHaveTitle(/^⏱ 40:/);
  const token = await page.evaluate((key) => localStorage.getItem(key) ?? '', TOKEN_KEY);
  await signOut.click();
  await question.getByRole('button', { name: 'Sí, cerrar sesión' }).click();
  await expect(page.getByLabel('Contraseña')).toBeVisible();
  expect(await loQueGuarda(page)).not.toMatch(/Sofía|Valeria|guitarra/);
  expect(await loQueGuarda(page)).not.toContain(token);

  // The server doesn't hear of the sign-out yet.
  escuela.estorbar(({ camino }) => (camino.endsWith('/auth/logout') ? { estado: 503 } : undefined));
  await page.context().setOffline(false);
  await page.goto('/velmar/privacidad.html');
  await expect(page.getByText('Dirección IP actual: 127.0.0.1')).toBeVisible();
  await expect(page.getByText('Base de datos: TesmorLeads')).toBeVisible();
  expect(escuela.velmar.leer(token)).toBeDefined();
  escuela.estorbar(() => undefined);
  await page.goto('/velmar/');
  await expect.poll(() => escuela.velmar.leer(token)).toBeUndefined();

  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'beto@velmar.example');
  await expect(page.getByText('Hola, Beto')).toBeVisible();
  await expect(tasksOf(page)).toHaveCount(0);
  await expect(page).toHaveTitle(/^Tesmor Velmar/);
});

test('whoever leaves with a clock running and their profile on its way takes the minutes along, and stays away', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await tasksOf(page).filter({ hasText: 'Practicar guitarra' }).getByRole('button', { name: 'Enfocar' }).click();
  const session = () => escuela.velmar.conCorreo(DEMOSTRACION.email)?.sesiones[0];
  await expect.poll(() => session()?.fechaFin).toBeNull();
  await pasarMinutos(20);
  escuela.fallar({ metodo: 'GET', ruta: '/api/velmar/perfil', retraso: 2000 });
  escuela.fallar({ metodo: 'POST', ruta: '/api/velmar/auth/logout', retraso: 3000 });
  const profile = page.waitForResponse('**/api/velmar/perfil');
  await page.reload();
  await page.getByRole('button', { name: 'Cerrar sesión' }).click();
  await profile;
  await expect(page.getByLabel('Contraseña')).toBeVisible();
  await expect(page.getByText('Hola, Valeria')).toBeHidden();
  expect(session()).toMatchObject({ resultadoAlarma: 'PAUSADA_MANUAL', fechaFin: expect.any(String) });
  expect(Math.floor((session()?.segundosTotalesInvertidos ?? 0) / 60)).toBe(20);
});

test('who signs in again over a half-written task goes on with it', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  const form = page.getByRole('dialog', { name: 'Programar nueva tarea' });
  await form.getByLabel('Título').fill('Ensayo de historia');
  escuela.velmar.cerrar(await page.evaluate((key) => localStorage.getItem(key) ?? '', TOKEN_KEY));
  await form.getByRole('button', { name: 'Guardar tarea' }).click();
  const message = page.getByRole('alert').filter({ hasText: 'Tu sesión de Velmar terminó.' });
  await message.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page);
  await form.getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(form).toBeHidden();
  await expect(tasksOf(page).filter({ hasText: 'Ensayo de historia' })).toBeVisible();
});

test('what was typed outlives the page, and ends with the session', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=buzon');
  const thought = page.getByLabel('¿Qué tienes pendiente?');
  await thought.fill('Llamar a la abuela');
  await page.reload();
  await expect(thought).toHaveValue('Llamar a la abuela');
  await page.getByRole('button', { name: 'Cerrar sesión' }).click();
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, DEMOSTRACION.email);
  await page.getByRole('button', { name: /^Buzón Nube/ }).click();
  await expect(thought).toHaveValue('');
});

test('keys, address and menu lead to the same views', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=PERFIL');
  const name = page.getByLabel('Nombre');
  await name.fill('Vale');
  await page.keyboard.press('Alt+Digit1');
  await expect(name).toHaveValue('Vale');
  await page.keyboard.press('Control+KeyB');
  await page.getByRole('button', { name: 'Guardar cambios en mi perfil' }).click();
  await expect(page.getByText('Hola, Vale')).toBeVisible();
  await page.keyboard.press('Alt+Digit1');
  await expect(page).toHaveURL(/vista=calendario$/);
  await page.getByRole('button', { name: 'Mi perfil personal' }).click();
  await expect(page).toHaveURL(/vista=perfil$/);
  await page.reload();
  await expect(name).toHaveValue('Vale');
  await expect(page.getByRole('button', { name: 'Expandir barra lateral' })).toBeVisible();
  await page.getByRole('button', { name: 'Políticas de privacidad' }).click();
  await expect(page.getByRole('dialog')).toBeVisible();
  await page.keyboard.press('Alt+Digit2');
  await expect(page).toHaveURL(/vista=proyectos$/);
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('the profile shows what another device has saved, and keeps what is being typed', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  const profile = escuela.velmar.conCorreo(DEMOSTRACION.email)?.perfil;
  if (!profile) throw new Error('The demo account is missing.');
  Object.assign(profile, { nombre: 'Valeria C.', ocupacion: 'Diseñadora', sexo: 'No binario', metaMinutosDiarios: 90 });
  const bring = await retener(page, '**/api/velmar/perfil');
  await page.goto('/velmar/?vista=perfil');
  await page.getByLabel('Nombre').fill('Vale');
  await expect(page.getByLabel('Ocupación')).toHaveValue('Estudiante');
  await bring();
  await expect(page.getByLabel('Ocupación')).toHaveValue('Diseñadora');
  await page.getByRole('button', { name: 'Guardar cambios en mi perfil' }).click();
  await expect(page.getByText('Tus datos personales fueron actualizados correctamente.')).toBeVisible();
  expect(escuela.velmar.conCorreo(DEMOSTRACION.email)?.perfil).toMatchObject({
    nombre: 'Vale',
    ocupacion: 'Diseñadora',
    sexo: 'No binario',
    metaMinutosDiarios: 90,
  });
});

test('on a line that breaks off, the page says that the app has not come', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  const bring = await retener(page, '**/assets/app-*.js', 1);
  await page.goto('/velmar/', { waitUntil: 'commit' });
  await expect(page.getByText('Sincronizando tu espacio Tesmor Velmar...')).toBeVisible();
  await bring();
  await expect(tasksOf(page).first()).toBeVisible();
  soloEnChromium(); // elsewhere the browser has kept the file, and asks nobody
  await page.route('**/assets/app-*.js', (route) => route.abort(), { times: 1 });
  await page.reload();
  await expect(page.getByText('No se pudo abrir Velmar. Revisa tu conexión y recarga la página.')).toBeVisible();
  await page.getByRole('button', { name: 'Recargar' }).click();
  await expect(tasksOf(page).first()).toBeVisible();
});
