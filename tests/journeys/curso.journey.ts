/*
 * Follows participants of the course through a module's exam: answering, grading, failing, losing
 * the connection and getting the credit. The helpers build on one another, since the exam can be
 * opened only after signing in and graded only once Parte A and the 20 questions are filled in.
 * State lives in two places, the browser, which keeps drafts and passes still to be sent, and the
 * local server behind escuela, which holds the credits. Tests use escuela.fallar to make chosen
 * requests fail, then reload or retry to see which of the two is believed. Dialogs are answered
 * through contestar, which returns their text.
 */
import type { Page } from '@playwright/test';
import type { ServidorLocal } from '../../local-server/arranque';
import { CORREO_DE_SOPORTE } from '../../src/runtime/ajustes';
import { contestar, entrarAlCurso, examenGuardado, responder } from './comun/curso';
import { expect, test } from './journey';

const ELENA = 'curso@tesmor.example';
const IVAN = 'publico@tesmor.example';

/**
 * The pattern stops before the rest of the label, so it serves both module 1 and module 3. The
 * result box below is that of module 1; module 3 has an id of its own.
 */
const calificar = (page: Page) => page.getByRole('button', { name: /^Calificar y acreditar/ });
const resultado = (page: Page) => page.locator('#examResultBox');

/**
 * Goes straight to the module's address, so the participant must already be signed in and the
 * module open to them.
 */
async function abrirExamen(page: Page) {
  await page.goto('/brivanta/modulo1.html');
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();
}

async function llenarParteA(page: Page) {
  // Index 1 passes over the first option of each list. With the text below, these are the 3 fields
  // the page asks for before it grades.
  for (const id of ['matrizPush', 'matrizPull']) await page.locator(`#${id}`).selectOption({ index: 1 });
  await page.locator('#matrizAccion').fill('Llamar a casa el mismo día.');
}

async function salirDelCurso(page: Page) {
  await page.getByRole('button', { name: 'Cerrar sesión' }).click();
  // Waiting for the sign-in button makes sure the session has ended before a test signs in someone
  // else.
  await expect(page.getByRole('button', { name: 'Iniciar sesión' })).toBeVisible();
}

/** Signs in and fills in all of the first module's exam. */
async function llenarExamen(page: Page, escuela: ServidorLocal, { mal = 0 } = {}) {
  // Stops short of grading, so a test can still set up a failure or read the questions first. With
  // mal at 0 the exam is a full pass; mal says how many answers are to be wrong.
  await entrarAlCurso(page, escuela, ELENA);
  await abrirExamen(page);
  await llenarParteA(page);
  await responder(page, 1, ELENA, { mal });
}

test('a teacher passes the first module, and the second one opens', async ({
  page,
  escuela,
  comprobarAccesibilidad,
}) => {
  await entrarAlCurso(page, escuela, ELENA);
  await comprobarAccesibilidad(page);
  await page.getByRole('link', { name: 'Ingresar' }).click();
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();

  // Grading checks Parte A before the questions: with both missing, the dialog speaks of the 3
  // fields and the focus goes to the first of them.
  expect(await contestar(page, () => calificar(page).click())).toContain('Por favor completa los 3 campos');
  await expect(page.locator('#matrizPush')).toBeFocused();
  await llenarParteA(page);
  // One answer short, the page must refuse to grade, tell the count and put the focus on a choice
  // of the question with qid 19. The next call to responder then completes the exam.
  await responder(page, 1, ELENA, { cuantas: 19 });
  await expect(page.getByText('19 de 20 respondidas')).toBeInViewport();
  expect(await contestar(page, () => calificar(page).click())).toContain(
    'Has respondido 19 de 20 reactivos situacionales.',
  );
  await expect(page.locator('[data-qid="19"][data-oid="0"]')).toBeFocused();
  await responder(page, 1, ELENA);
  await comprobarAccesibilidad(page);

  // The false makes this the one time the question is not agreed to. The exam must stay ungraded,
  // and the reload must bring back the 20 answers, the open unit and the text of Parte A.
  const pregunta = await contestar(page, () => calificar(page).click(), false);
  expect(pregunta).toContain('Participante: Elena Robles Ibarra (curso@tesmor.example)');
  await page.reload();
  await expect(page.locator('.exam-choice-btn[aria-pressed="true"]')).toHaveCount(20);
  await expect(page.getByRole('button', { name: 'Unidad 4', exact: true })).toHaveAttribute('aria-current', 'step');
  await expect(page.locator('#matrizAccion')).toHaveValue('Llamar a casa el mismo día.');

  // Two dialogs follow the click, first the question and later the farewell, so a lasting listener
  // is used instead of contestar. It accepts both, because an open dialog holds up the page, but
  // settles the promise only with the alert. It has to be in place before the click.
  const despedida = new Promise<string>((oida) => {
    page.on('dialog', async (dialogo) => {
      await dialogo.accept();
      if (dialogo.type() === 'alert') oida(dialogo.message());
    });
  });
  await calificar(page).click();
  await expect(resultado(page)).toContainText('Has acreditado el Módulo 1 con 20/20 aciertos (100%).');
  // The farewell waits on a timer of the page, so the page's clock is moved on by a second. The
  // result box is checked before that, while it is still on screen.
  await page.clock.runFor(1000);
  expect(await despedida).toContain('Módulo 1 acreditado formalmente (8 horas acreditadas).');
  await expect(page.locator('#cardM1')).toContainText('Completado');
  await expect(page.locator('#cardM2')).toContainText('Ingresar');
  await expect(page.getByText('8 de 50 horas acreditadas')).toBeVisible();
});

test('who fails reads why and whom to ask, and has no second attempt', async ({
  page,
  escuela,
  comprobarAccesibilidad,
}) => {
  // Five wrong answers leave 15 of 20, or 75%, under the 80% needed.
  await llenarExamen(page, escuela, { mal: 5 });
  // The headings are read before grading to prove later that the reload shows the same questions
  // in the same order.
  const antes = await page.locator('.exam-question-card h4').allTextContents();
  expect(await contestar(page, () => calificar(page).click())).toContain(
    'Si no lo alcanzas, los módulos siguientes se quedan bloqueados.',
  );
  await expect(resultado(page)).toContainText('Puntaje final obtenido: 15/20 (75%).');
  await expect(resultado(page)).toBeInViewport();
  const aQuienPreguntar = resultado(page).getByRole('link', { name: CORREO_DE_SOPORTE });
  await expect(aQuienPreguntar).toBeVisible();
  await page.reload();
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Intento oficial consumido (15/20)' })).toBeDisabled();
  await expect(aQuienPreguntar).toBeVisible();
  expect(await page.locator('.exam-question-card h4').allTextContents()).toEqual(antes);
  // An explanation is due under each of the 20 questions, but "Tu respuesta" only marks the 5 that
  // were missed.
  await expect(page.getByText('Fundamentación técnica TESMOR:')).toHaveCount(20);
  await expect(page.getByText('Tu respuesta', { exact: true })).toHaveCount(5);
  await comprobarAccesibilidad(page);
  await page.getByRole('link', { name: 'Aula virtual' }).click();
  const tarjeta = page.locator('#cardM1');
  await expect(tarjeta).toContainText('Intento usado: 75%');
  await expect(tarjeta).toContainText('los módulos siguientes se quedan bloqueados');
  await expect(tarjeta.getByRole('link', { name: 'Repasar' })).toBeVisible();
  await comprobarAccesibilidad(page);
  // A failed attempt is not reported as progress: no such POST may have reached the server.
  // Comparing with an empty list, not a count, prints the stray requests if the test fails.
  expect(escuela.peticiones.filter(({ metodo, camino }) => metodo === 'POST' && camino.endsWith('progreso'))).toEqual(
    [],
  );
});

test('a pass that the server did not get is kept until it has it', async ({ page, escuela }) => {
  await llenarExamen(page, escuela);
  const sinServidor = { metodo: 'POST', ruta: '/api/curso/auth/progreso', perder: 'peticion' } as const;
  // One call spoils one request, so the failure is set again before the reload and before the
  // classroom opens. Each of those loads tries to send the pass by itself and would succeed
  // otherwise, and the pending text would be gone.
  escuela.fallar(sinServidor);
  await contestar(page, () => calificar(page).click());
  const pendiente = 'Examen aprobado localmente, pendiente de respaldo en la nube';
  await expect(resultado(page)).toContainText(pendiente);

  escuela.fallar(sinServidor);
  await page.reload();
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();
  await expect(resultado(page)).toContainText(pendiente);

  escuela.fallar(sinServidor);
  await page.goto('/brivanta/aula.html');
  await expect(page.getByText('Tu examen aprobado del Módulo 1 espera en este navegador')).toBeVisible();
  // A pass known only to this browser opens nothing: module 2 stays locked until the server has
  // the credit.
  await expect(page.locator('#cardM2')).toContainText('Bloqueado');
  // No failure is set this time, so the retry gets through.
  await page.getByRole('button', { name: 'Reintentar ahora' }).click();
  await expect(page.locator('#cardM1')).toContainText('Completado');
  // The last POST is the one that got through. The empty object lets the destructuring work when
  // there is none, so the test fails on the expectation below and not with a TypeError.
  const { cuerpo } =
    escuela.peticiones.findLast(({ metodo, camino }) => metodo === 'POST' && camino.endsWith('progreso')) ?? {};
  expect(cuerpo).toMatchObject({ modulo: 1, score: 100 });
  expect((cuerpo as { respuestasDetalle: object[] }).respuestasDetalle).toHaveLength(20);
});

test('the retry under the exam leads on to the classroom', async ({ page, escuela }) => {
  await llenarExamen(page, escuela);
  // Two failures cover the sending right after grading and the first retry, so the second retry is
  // the one that succeeds.
  escuela.fallar({ metodo: 'POST', ruta: '/api/curso/auth/progreso', estado: 503, veces: 2 });
  await contestar(page, () => calificar(page).click());
  const reintentar = page.getByRole('button', { name: 'Reintentar respaldo ahora' });
  await reintentar.click();
  // After a failed retry the button must come back to life, or the teacher could not try again.
  await expect(reintentar).toBeEnabled();
  await reintentar.click();
  await expect(resultado(page)).toContainText('Respaldo completado correctamente en tu cuenta TESMOR.');
  await contestar(page, () => page.clock.runFor(1000));
  await expect(page).toHaveURL(/aula\.html/);
});

test('an exam is credited to whoever took it, though the session ended meanwhile', async ({
  page,
  context,
  escuela,
}) => {
  await llenarExamen(page, escuela);
  // Pages of one context share cookies and storage, so signing out in this second tab also ends
  // the session of the tab that holds the filled-in exam.
  const otra = await context.newPage();
  await otra.goto('/brivanta/aula.html');
  await salirDelCurso(otra);
  await contestar(page, () => calificar(page).click());
  await expect(resultado(page)).toContainText(`Inicia sesión de nuevo como ${ELENA}`);

  // Someone else signs in while Elena's pass is still waiting in this browser. It must not be
  // credited to him, hence 0 hours; once she is back it is, hence 8.
  await entrarAlCurso(otra, escuela, IVAN);
  await expect(otra.getByText('0 de 50 horas')).toBeVisible();
  await salirDelCurso(otra);
  await entrarAlCurso(otra, escuela, ELENA);
  await expect(otra.getByText('8 de 50 horas')).toBeVisible();
});

test('a later module opens once the one before it is credited, and is passed like it', async ({ page, escuela }) => {
  // Writes the credit straight into the server's data with a score of 90, in place of sitting the
  // exam. An unknown participant is passed over, and the hours expected below would then fail.
  const acreditar = (modulo: number) => {
    const elena = escuela.curso.participantes.get(ELENA);
    if (elena) escuela.curso.acreditar(elena, modulo, 90);
  };
  acreditar(1);
  await entrarAlCurso(page, escuela, ELENA);
  await page.goto('/brivanta/modulo3.html');
  // Waits for the hours before crediting module 2, so that the first visit is over while that
  // credit is still missing.
  await expect(page.getByText('8 de 50 horas acreditadas')).toBeVisible();

  acreditar(2);
  await page.goto('/brivanta/modulo3.html');
  await page.getByRole('button', { name: 'Unidad 4', exact: true }).click();
  for (const id of ['fichaMTSS_N1', 'fichaMTSS_N2']) await page.locator(`#${id}`).selectOption({ index: 1 });
  expect(await contestar(page, () => calificar(page).click())).toContain('Ficha de diseño de intervención MTSS');
  await expect(page.locator('#fichaMTSS_N3')).toBeFocused();
  await page.locator('#fichaMTSS_N3').fill('La directora convoca al comité.');
  // Four wrong answers are the most that still pass: 16 of 20 is exactly 80%.
  await responder(page, 3, ELENA, { mal: 4 });
  expect(await contestar(page, () => calificar(page).click())).toContain(
    'Se requiere un mínimo de 80% para acreditar las 10 horas.',
  );
  await expect(page.locator('#examM3ResultBox')).toContainText('con 16/20 aciertos (80%).');
  // The total includes the two credits given above: 8 hours for module 1 and 10 for this one leave
  // 12 of the 30 for module 2.
  expect(await contestar(page, () => page.clock.runFor(1000))).toContain('Has acumulado 30 de 50 horas certificadas');
  await expect(page.locator('#cardM4')).toContainText('Ingresar');
});

test('colleagues at one computer have an exam each', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, ELENA);
  await abrirExamen(page);
  await responder(page, 1, ELENA, { cuantas: 3 });
  await page.getByRole('link', { name: 'Aula virtual' }).click();
  await salirDelCurso(page);

  await entrarAlCurso(page, escuela, IVAN);
  await abrirExamen(page);
  await expect(page.getByText('Examen de Iván Cota Marrero')).toBeVisible();
  await expect(page.locator('.exam-question-card')).toHaveCount(20);
  // The three answers Elena left in this browser must not show up in Iván's exam.
  await expect(page.locator('.exam-choice-btn[aria-pressed="true"]')).toHaveCount(0);
  // Both stored exams are read while Iván is signed in, so hers has to outlast her signing out,
  // and his must be a different one.
  const [suyo, ajeno] = [await examenGuardado(page, 1, IVAN), await examenGuardado(page, 1, ELENA)];
  expect(suyo).not.toEqual(ajeno);
  await page.getByRole('link', { name: 'Aula virtual' }).click();
  await salirDelCurso(page);

  await entrarAlCurso(page, escuela, ELENA);
  await abrirExamen(page);
  await expect(page.locator('.exam-choice-btn[aria-pressed="true"]')).toHaveCount(3);
});

test('a module credited elsewhere offers no exam', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, 'avance@tesmor.example');
  // Set after signing in, so that it is the exam page's own request for the progress that fails.
  // Until the progress is known the page must say so; after the retry it shows the credit and no
  // questions.
  escuela.fallar({ metodo: 'GET', ruta: '/api/curso/auth/progreso', estado: 503 });
  await abrirExamen(page);
  await expect(page.getByText('No pudimos consultar tu avance.')).toBeVisible();
  await page.getByRole('button', { name: 'Reintentar', exact: true }).click();
  await expect(page.getByText('Acreditación sincronizada con tu cuenta TESMOR')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Intento oficial consumido', exact: true })).toBeDisabled();
  await expect(page.locator('.exam-question-card')).toHaveCount(0);
  await expect(page.getByText('No pudimos consultar tu avance.')).toBeHidden();
});

test('the course says what keeps it from opening', async ({ page, escuela }) => {
  await page.goto('/brivanta/aula.html');
  await page.getByLabel('Correo').fill(ELENA);
  const contrasena = page.getByLabel('Contraseña', { exact: true });
  await contrasena.fill('equivocada');
  const iniciarSesion = page.getByRole('button', { name: 'Iniciar sesión' });
  escuela.fallar({ metodo: 'POST', ruta: '/api/curso/auth/login', estado: 503 });
  await iniciarSesion.click();
  // Given an array, toContainText looks for the text among the alerts found; a plain string would
  // demand that there be only one alert.
  await expect(page.getByRole('alert')).toContainText(['El servicio no responde por ahora.']);
  // The 503 is used up, so this attempt reaches the server and is refused for the wrong password.
  await contrasena.press('Enter');
  const negativa = page.getByRole('alert').filter({ hasText: 'El correo o la contraseña no son correctos.' });
  await expect(negativa).toBeVisible();
  // Typed without touching the field first: the focus must be back in it, and the wrong password
  // must give way to the new text instead of being added to.
  await page.keyboard.type('otra');
  await expect(contrasena).toHaveValue('otra');
  await expect(negativa.getByRole('link'), 'leads to a portal, where the account of the course is unknown').toHaveCount(
    0,
  );
  await entrarAlCurso(page, escuela, ELENA);
  escuela.fallar({ metodo: 'GET', ruta: '/api/curso/auth/progreso', perder: 'peticion' });
  await page.reload();
  await expect(page.getByText('Sin conexión temporal con el servidor.')).toBeVisible();
  // An unknown progress is shown as a dash, not as 0%, which would look like lost credits.
  await expect(page.locator('#lblPorcentaje')).toHaveText('—');
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.getByText('0 de 50 horas acreditadas')).toBeVisible();
});

test('a lesson that did not come plays once it is there', async ({ page, escuela }) => {
  await entrarAlCurso(page, escuela, ELENA);
  // Set before the page opens, so no request for the recording can slip through. The unroute below
  // needs the very same pattern to lift it.
  await page.route('**/modulo1.mp3', (ruta) => ruta.abort());
  await page.goto('/brivanta/modulo1.html');
  await page.getByRole('button', { name: 'Reproducir masterclass' }).click();
  await expect(page.getByText('Audio temporalmente no disponible:')).toBeVisible();
  await page.unroute('**/modulo1.mp3');
  await page.getByRole('button', { name: 'Reintentar audio' }).click();
  await expect(page.getByRole('button', { name: 'Pausar masterclass' })).toBeVisible();
  // The button could change without any sound, so the time shown must also move on from 00:00.
  await expect(page.locator('#lblAudioCurrent')).not.toHaveText('00:00');
});
