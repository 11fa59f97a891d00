/*
 * Plays the life of an account through the browser: registering, accepting the terms, changing
 * hands between people of the portal, and being deleted. The tests act on pages through labels and
 * roles, then compare what is shown with the server's own record, reached through escuela. Network
 * cuts, refusals and lost answers are staged between the steps, so their order is part of what is
 * tested. Where a page is reloaded without a network, a service worker has to be in control before
 * the line is cut. Locators are resolved anew at each use, so one constant serves across reloads.
 */
import type { Page } from '@playwright/test';
import { createTask, signIn, tasksOf, underOwnWorker } from './comun/velmar';
import { expect, test } from './journey';
import { cambiarDePersona, loQueGuarda } from './persona';

// The offline reloads below can only be answered by a service worker, so the browser context has
// to let workers register.
test.use({ serviceWorkers: 'allow' });

const box = (page: Page) => page.getByRole('checkbox', { name: /acepto los términos y condiciones/i });
/**
 * Matches by role alone, so it relies on one dialog being open at a time; with two, Playwright's
 * strict mode would make the click in accept fail.
 */
const legalCentre = (page: Page) => page.getByRole('dialog');
const accept = (page: Page) =>
  legalCentre(page).getByRole('button', { name: 'Acepto los Términos y el Aviso de Privacidad' }).click();

test('a student creates an account from the portal’s menu, and without a network both are still there', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('alumno');
  await page.goto('/alumnos/dashboard.html');
  // The portal's worker has to control the page before the test moves on, because the last steps
  // return to this dashboard without a network.
  await page.waitForFunction(() => navigator.serviceWorker.controller);
  await page.getByRole('link', { name: 'TESMOR Velmar' }).click();

  await page.getByLabel('¿Cómo te llamas?').fill('Ximena Ríos');
  await page.getByLabel('Correo electrónico').fill('ximena@velmar.example');
  await page.getByLabel('Crea una contraseña').fill('nube');
  const next = page.getByRole('button', { name: 'Continuar para personalizar mi perfil' });
  // Pressed with the box still empty on purpose: the form must stay and say why. The same locator
  // is pressed again after the acceptance.
  await next.click();
  await expect(page.getByRole('alert')).toHaveText(
    'Debes marcar la casilla «Acepto los términos y condiciones» para continuar con tu registro.',
  );
  // Opening the legal texts is not yet consent: the box stays empty until the dialog's own button
  // is pressed, which then ticks it and clears the alert.
  await page.getByRole('link', { name: 'Políticas de Privacidad' }).first().click();
  await expect(legalCentre(page).getByRole('tab', { selected: true })).toHaveText(/Políticas/);
  await expect(box(page)).not.toBeChecked();
  await accept(page);
  await expect(box(page)).toBeChecked();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await next.click();

  await expect(page.getByText('¡Hola, Ximena Ríos!')).toBeVisible();
  await page.getByLabel('Edad').fill('16');
  await page.getByRole('button', { name: 'Estudiante de bachillerato / preparatoria' }).click();
  await page.getByRole('radio', { name: 'Color #0D9488' }).check();
  await page.getByRole('button', { name: 'Comenzar a jugar con mi tiempo' }).click();
  const month = page.getByRole('heading', { level: 1, name: /octubre/i });
  await expect(month).toBeVisible();
  await expect(page.getByText('Hola, Ximena')).toBeInViewport();
  // Looks at the server's record and not at the page. toMatchObject ignores further fields but
  // compares array lengths, so a second acceptance would fail here.
  expect(escuela.velmar.conCorreo('ximena@velmar.example')).toMatchObject({
    perfil: { edad: 16, ocupacion: 'Estudiante de bachillerato / preparatoria', avatarColor: '#0D9488' },
    aceptaciones: [{ versionTerminos: '1.0' }],
  });

  // A controller alone is not enough, since the portal has a worker too: the script's address must
  // contain /velmar/. Cutting the network sooner could leave the reload without anyone to answer
  // it.
  await page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.includes('/velmar/'));
  await page.context().setOffline(true);
  await page.reload();
  await expect(month).toBeVisible();
  await expect(page.getByText('Hola, Ximena')).toBeVisible();
  await page.getByRole('link', { name: 'Ir al portal escolar Tesmor' }).click();
  await expect(page).toHaveURL(/alumnos\/dashboard\.html/);
  await expect(page.getByRole('link', { name: 'TESMOR Velmar' })).toBeVisible();
});

test('a refused acceptance keeps its window; one made without a network is in the profile at once, and sent later', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=perfil');
  await page.getByRole('button', { name: 'Registrar aceptación ahora' }).click();
  // The server itself refuses: in the browser, the requests of the page's service worker could not be caught.
  const negativa = { estado: 422, cuerpo: { success: false, message: 'Falta tu correo.' } };
  // The callback is asked per request: a path ending in /terminos/aceptar gets the 422 answer, and
  // undefined leaves other requests to their normal handling.
  escuela.estorbar(({ camino }) => (camino.endsWith('/terminos/aceptar') ? negativa : undefined));
  await accept(page);
  await expect(legalCentre(page).getByRole('alert')).toHaveText('Falta tu correo.');
  // Ends the refusal. The window has to be open still, since the next accept looks for its button
  // inside the dialog.
  escuela.estorbar(() => undefined);

  await page.context().setOffline(true);
  await accept(page);
  await expect(page.getByText('v1.1 (Activa)')).toBeVisible();
  // The acceptance counts at once, but carries this pending mark for as long as the server hasn't
  // received it.
  await expect(page.getByText('Guardado-Offline-Pendiente-Sync')).toBeVisible();
  await page.context().setOffline(false);
  // Waits for the sending that follows the return of the network; the folio and the privacy page
  // below depend on the server having recorded the acceptance.
  await expect(page.getByText('127.0.0.1')).toBeVisible();
  await page.getByRole('button', { name: 'Privacidad y términos' }).click();
  await expect(page.getByText(/^Folio #\d+ · CENTRO_LEGAL_VELMAR$/)).toBeVisible();
  await page.goto('/velmar/privacidad.html');
  // The pattern stops after the first digit of the minutes, so any time from 10:20 to 10:29 passes
  // and the test doesn't depend on its own speed.
  await expect(page.getByText(/^Aceptado por \S+@velmar.example el 2026-10-13 a las 10:2/)).toBeVisible();
});

test('an account belongs to the student of the portal who first opened it; another one is asked who they are', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const hers = page.getByText('Hola, Valeria');
  await expect(hers).toBeVisible();
  // The change of person is followed by a reload, so that the page has to work out afresh whose
  // account it may show.
  await cambiarDePersona(page, escuela, 'alumno');
  await page.reload();
  await expect(hers).toBeVisible();
  // Changes the student's control number in the server's record while the account is already
  // theirs. The way through the portal and back makes the app meet the new number, and the account
  // must still open.
  Object.assign(escuela.escuelas.cuenta('alumno', 'orvic318').cuenta.persona, { Nro_de_Control: 'CORREGIDO-1' });
  await page.getByRole('link', { name: 'Ir al portal escolar Tesmor' }).click();
  await page.getByRole('link', { name: 'TESMOR Velmar' }).click();
  await expect(hers).toBeVisible();

  await cambiarDePersona(page, escuela, 'alumno.riesgo');
  await page.reload();
  await expect(page.getByText('¿Quién usa Velmar ahora?')).toBeVisible();
  // The question alone would not do: nothing of the previous person's name may remain anywhere in
  // the page, nor in the legal dialog opened below.
  await expect(page.locator('body')).not.toContainText('Valeria');
  await page.getByRole('link', { name: 'Términos y Condiciones' }).first().click();
  await expect(legalCentre(page)).toContainText('dirección IP actual (127.0.0.1)');
  await expect(legalCentre(page)).not.toContainText('Valeria');
  // Closes the dialog first, because the sign-in button lies outside it.
  await page.keyboard.press('Escape');

  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'valeria@velmar.example');
  await expect(tasksOf(page).first()).toBeVisible();
  // Signing in with the account's own credentials opens it for this other student as well, and
  // that has to outlast a reload.
  await page.reload();
  await expect(hers).toBeVisible();
  // Pages of one context share cookies and localStorage, but not sessionStorage. The second tab
  // asks again, so the sign-in in the first tab must not count for the whole browser.
  const other = await page.context().newPage();
  await other.goto('/velmar/');
  await expect(other.getByText('¿Quién usa Velmar ahora?')).toBeVisible();
});

test('a teacher’s account opens for no other teacher or student; what waits still goes out in its author’s name', async ({
  entrarComo,
  escuela,
}) => {
  escuela.velmar.agregar({ nombre: 'Beto Luna', email: 'beto@velmar.example' });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const hers = page.getByText('Hola, Valeria');
  const question = page.getByText('¿Quién usa Velmar ahora?');
  await expect(hers).toBeVisible();
  // nowIs reloads while the network is off, which works only once the app's own worker controls
  // the page.
  await underOwnWorker(page);
  const nowIs = async (person: string) => {
    await cambiarDePersona(page, escuela, person);
    await page.reload();
  };
  await nowIs('docente');
  await expect(hers).toBeVisible();
  await page.context().setOffline(true);
  // Created without a network, so the task has to wait in the browser while the next teacher takes
  // over.
  await createTask(page, 'Carta a Sofía');

  await nowIs('docente.nuevo');
  await expect(question).toBeVisible();
  // Covers the waiting task's title as well as the name: work not yet sent must not show to the
  // next person.
  await expect(page.locator('body')).not.toContainText(/Valeria|Sofía/);
  await page.context().setOffline(false);
  // Reads the titles from the author's record on the server. The sending happens in the background
  // while another teacher is in the portal, hence the poll.
  const sent = () => escuela.velmar.conCorreo('valeria@velmar.example')?.tareas.map(({ titulo }) => titulo);
  await expect.poll(sent).toContain('Carta a Sofía');
  // The account opens for tutor and admin too, unlike for the second teacher. docente comes last
  // because the portal link checked next must lead to the teacher's dashboard.
  for (const person of ['tutor', 'admin', 'docente']) {
    await nowIs(person);
    await expect(hers).toBeVisible();
  }
  const toPortal = page.getByRole('link', { name: 'Ir al portal escolar Tesmor' });
  await expect(toPortal).toHaveAttribute('href', '/profesor/dashboard.html');

  await nowIs('alumno');
  await expect(question).toBeVisible();
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'beto@velmar.example');
  await expect(page.getByText('Hola, Beto')).toBeVisible();
  // An empty list shows that neither the tasks seen before nor the one sent late has slipped into
  // the second account.
  await expect(tasksOf(page)).toHaveCount(0);
  // The teacher who could open the first account is asked now, because the account left open in
  // the browser is one that a student signed in to.
  await nowIs('docente');
  await expect(question).toBeVisible();
  await page.getByRole('button', { name: 'Iniciar sesión' }).click();
  await signIn(page, 'valeria@velmar.example');
  await expect(tasksOf(page).filter({ hasText: 'Carta a Sofía' })).toBeVisible();
});

test('an account opened while nobody was in the portal is asked for once; who then signs in beside it is asked, too', async ({
  abrirPortal,
  escuela,
}) => {
  escuela.velmar.agregar({ nombre: 'Beto Luna', email: 'beto@velmar.example' });
  const page = await abrirPortal('alumno');
  await page.goto('/velmar/');
  // Used twice: first with nobody in the portal, then after the question. Waiting for the greeting
  // makes sure the sign-in is finished before the person changes.
  const enter = async () => {
    await page.getByRole('button', { name: 'Iniciar sesión' }).click();
    await signIn(page, 'beto@velmar.example');
    await expect(page.getByText('Hola, Beto')).toBeVisible();
  };
  await enter();
  await cambiarDePersona(page, escuela, 'docente');
  await page.reload();
  await expect(page.getByText('¿Quién usa Velmar ahora?')).toBeVisible();
  await enter();
  // The new tab greets without asking: after the second sign-in the account belongs to this
  // teacher, so one answer is enough.
  const other = await page.context().newPage();
  await other.goto('/velmar/');
  await expect(other.getByText('Hola, Beto')).toBeVisible();
  // The change is made in the second tab, and the first is not reloaded. It must notice by itself
  // and replace the greeting with the question.
  await cambiarDePersona(other, escuela, 'docente.nuevo');
  await expect(page.getByText('¿Quién usa Velmar ahora?')).toBeVisible();
});

test('who deletes their account is told where that isn’t done, and is done also where the answer is lost', async ({
  entrarComo,
  escuela,
}) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=perfil');
  await page.getByRole('button', { name: 'Borrar cuenta y datos' }).click();
  const confirm = page.getByRole('button', { name: 'Sí, borrar mi cuenta y todos mis datos' });
  // First attempt without a network: the page says that nothing was deleted and keeps the confirm
  // button, which the second attempt presses again.
  await page.context().setOffline(true);
  await confirm.click();
  await expect(page.getByText('Modo sin conexión activo. Inténtalo de nuevo más tarde.')).toBeVisible();
  await page.context().setOffline(false);
  // The server carries out the deletion but its answer never arrives. The page must still end at
  // the registration form, and the record must be gone.
  escuela.fallar({ metodo: 'DELETE', ruta: '/api/velmar/perfil', perder: 'respuesta' });
  await confirm.click();
  await expect(page.getByLabel('¿Cómo te llamas?')).toBeVisible();
  expect(escuela.velmar.conCorreo('valeria@velmar.example')).toBeUndefined();
  // What the browser keeps is searched as well, for the name and for a word from a task, since
  // deleting only on the server would leave a readable copy behind.
  expect(await loQueGuarda(page)).not.toMatch(/Valeria|guitarra/);
});
