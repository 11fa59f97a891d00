/*
 * Drives the guardian's start page in a browser and checks what parents read when attendance is
 * fresh, old, unavailable or no longer theirs to see. A test signs in through `entrarComo`,
 * changes the school behind the page's back with a request or a staged failure, and then waits for
 * the day's card or the notice above it to follow. The expected texts depend on a test clock that
 * reads 13 October, 10:20 until `pasarMinutos` moves it. Failures and blocked routes are set
 * before the navigation or click that should meet them.
 */
import type { Page } from '@playwright/test';
import { alumnoEnClase, mostrarCredencial, pedirComo } from './comun/aula';
import { expect, test } from './journey';
import { entrar, terminarEnServidor } from './persona';

const INICIO = '/tutor/dashboard.html';
const tarjeta = (page: Page) => page.locator('#today-section');
/**
 * The child combinator takes only notices placed directly in the panel, so one nested inside a
 * card does not count.
 */
const aviso = (page: Page) => page.locator('#panel > .tesmor-notice');

test('parents see at once that their child has come, and the next morning that this was yesterday', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { persona } = alumnoEnClase(escuela);
  // The offline reload below needs a service worker to answer for the network, so this context has
  // to admit one.
  const page = await entrarComo('tutor', { serviceWorkers: 'allow' });
  await page.goto(`${INICIO}?idAlumnado=${persona.Id_Alumnado}`);
  await expect(tarjeta(page)).toContainText('Hoy en el plantel');
  const sinLeer = page.locator('#tutor-notif-badge');
  // One notice is unread before the child arrives. The scan must add exactly one, which makes 2
  // further down.
  await expect(sinLeer).toHaveText('1');
  // The scan goes to the school under another role and not through this page, so whatever changes
  // next has reached the page without a reload.
  await pedirComo(escuela, 'prefectura', '/api/qr/validar-credencial-alumno', {
    qrData: mostrarCredencial(escuela, persona),
  });
  await expect(page.locator('.tesmor-toast')).toContainText(`${persona.Nombre_Completo}: entrada con retardo`);
  await expect(tarjeta(page)).toContainText('Entrada: 10:20');
  await expect(page.locator('#movimientos-list li').first()).toContainText('10:20');
  await expect(sinLeer).toHaveText('2');

  // `ready` resolves once a worker is active. Without this wait and the online reload after it,
  // the page might go offline before there is a copy to show.
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  await expect(tarjeta(page)).toContainText('10:20');
  // The network goes before the clock moves, otherwise the page could fetch the new day and the
  // old copy would not be tested.
  await page.context().setOffline(true);
  // 22 hours after 13 October, 10:20 it is 08:20 on 14 October, so the stored entry belongs to
  // yesterday and the card must name its date in place of "Hoy".
  await pasarMinutos(22 * 60);
  await page.reload();
  await expect(tarjeta(page)).toContainText('mar, 13 oct');
  await expect(tarjeta(page)).not.toContainText('Hoy');
  await expect(aviso(page)).toContainText('Ves los datos del 13 oct, 10:20.');
});

test('a child who comes while the page does not hear the school yet is seen there all the same', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const { persona } = alumnoEnClase(escuela);
  const page = await entrarComo('tutor');
  // The route is blocked before the first navigation, so the page does not get even one connection
  // to the event stream.
  await page.route('**/events/stream*', (ruta) => ruta.abort());
  await page.goto(`${INICIO}?idAlumnado=${persona.Id_Alumnado}`);
  await expect(tarjeta(page)).toContainText('FALTA');
  await expect(page.locator('#tutor-notif-badge')).toHaveText('1');
  await pedirComo(escuela, 'prefectura', '/api/qr/validar-credencial-alumno', {
    qrData: mostrarCredencial(escuela, persona),
  });
  // With the stream cut no news can be pushed, so within this minute the page has to find the
  // entry by asking for it.
  await pasarMinutos(1);
  await expect(tarjeta(page)).toContainText('Entrada: 10:20');
});

test('nobody is told that a child is missing when the school does not answer', async ({ entrarComo, escuela }) => {
  escuela.fallar({ metodo: 'GET', ruta: '/api/tutor/alumnos', estado: 500, cuerpo: {} });
  // The list of children fails with an empty body and the dashboard with a message, so the text in
  // the notice can only come from the dashboard's answer.
  escuela.fallar({ metodo: 'GET', ruta: '/api/tutor/dashboard', estado: 500, cuerpo: { message: 'Estamos de pie.' } });
  const page = await entrarComo('tutor');
  await page.goto(INICIO);
  await expect(aviso(page)).toContainText('Estamos de pie.');
  // A failed request must not look like a day on which nothing was recorded.
  await expect(page.locator('#panel')).not.toContainText('Sin registro');
  // Now just the attendance summary fails; `undefined` lets other requests through. The child
  // selector must therefore appear while the count of absences shows a dash, not a zero that would
  // read as a fact.
  escuela.estorbar(({ camino }) => (camino.includes('/resumen-asistencia/') ? { estado: 500 } : undefined));
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.locator('#stat-faltas')).toHaveText('—');
  await expect(page.getByRole('combobox', { name: 'Cambiar alumno' })).toBeVisible();
  escuela.estorbar(() => undefined); // not sooner: the page also asks by itself, at any news of the school
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.locator('#stat-faltas')).toHaveText(/^\d+$/);
});

test('when the session has ended the copy stays, and leads to the sign-in', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('tutor');
  await page.goto(INICIO);
  await expect(tarjeta(page)).toBeVisible();
  // The page has loaded once by now, so the device holds a copy when the server ends the session.
  // The reload must show that copy with its time, next to a link to sign in.
  await terminarEnServidor(page, escuela);
  await page.reload();
  await expect(tarjeta(page)).toBeVisible();
  await expect(aviso(page)).toContainText('Ves los datos del 13 oct, 10:20.');
  await aviso(page).getByRole('link', { name: 'Iniciar sesión' }).click();
  await entrar(page, 'tutor', escuela.clave);
  await page.waitForURL(`**${INICIO}`);
  await expect(tarjeta(page)).toBeVisible();
  await page.goBack();
  await page.goto(INICIO);
  // The card is awaited first because a count of zero notices would also hold on a page that has
  // not drawn anything yet.
  await expect(tarjeta(page)).toBeVisible();
  await expect(aviso(page)).toHaveCount(0);
});

test('a guardian whose session turns out to be somebody else’s is led to the sign-in, once', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('tutor');
  // The answer is a success with status 200, so the page can tell only from the role in the body
  // that this is not a guardian.
  const cuerpo = { success: true, user: { fullName: 'Daniel Martínez', role: 'Administrador' } };
  // The answer has to last, because the reload below asks again and must meet the same wrong user.
  escuela.fallar({ metodo: 'GET', ruta: '/api/user', estado: 200, cuerpo, veces: Number.POSITIVE_INFINITY });
  await page.goto(INICIO);
  await expect(page.getByText('Inicia sesión nuevamente')).toBeVisible();
  await page.reload();
  // The exact match keeps out other controls whose label merely contains this word.
  await expect(page.getByLabel('Contraseña', { exact: true })).toBeVisible();
});

test('the first visit shows parents round; Escape ends that for good', async ({
  entrarComo,
  comprobarAccesibilidad,
}) => {
  const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
  await page.goto(INICIO);
  // Local storage belongs to an origin, so the page must be open before the mark can be removed.
  // The reload then counts as a first visit.
  await page.evaluate(() => localStorage.removeItem('tesmor_tutor_tour_completed'));
  await page.reload();
  const paso = page.locator('.driver-popover');
  const senalado = page.locator('.driver-active-element');
  // Each row holds the step number, its title and a text that must stand inside the highlighted
  // element, which shows that the tour points at the right part. `as const` keeps the number typed
  // as a number for the comparison in the loop.
  for (const [numero, titulo, senala] of [
    [1, 'Bienvenido al panel familiar', 'aquí puede consultar la información de'],
    [2, 'Datos del estudiante', 'No. de control'],
    [3, 'Indicadores de asistencia', 'Asistencia a clases'],
    [4, 'Últimos movimientos', 'Plantel'],
    [5, 'Resumen de hoy', 'Hoy en el plantel'],
    [6, 'Asistente virtual Tesmor', 'IA'],
  ] as const) {
    await expect(paso).toContainText(titulo);
    await expect(paso).toContainText(`${numero} de 6`);
    await expect(senalado).toContainText(senala);
    // A ratio of 1 asks for the whole popover within the 360 by 740 screen; a button cut off at
    // the edge would fail.
    await expect(paso).toBeInViewport({ ratio: 1 });
    // The sixth step is not clicked away, because the focus check and Escape below need the tour
    // still open.
    if (numero < 6) await paso.getByRole('button', { name: 'Siguiente →' }).click();
  }
  await expect(paso.getByRole('button', { name: 'Entendido' })).toBeFocused();
  await comprobarAccesibilidad(page);
  await page.keyboard.press('Escape');
  await expect(paso).toBeHidden();
  expect(await page.evaluate(() => localStorage.getItem('tesmor_tutor_tour_completed'))).toBe('true');
});
