/*
 * Holds chosen answers back so that somebody can go on working before they arrive. A typical test
 * sets the hold with retener, starts an action, begins something else, then calls the returned
 * function to let the answer through. What follows is checked twice: in the page, where the newer
 * work must stand untouched, and in persona, the server's record, where the earlier action must
 * have counted once. The hold has to be set before the action, or the request would slip past it.
 * Some tests never call the release, so the page has to manage without that answer.
 */
import type { Page } from '@playwright/test';
import { guardarPensamiento } from '../../local-server/tienda/velmar/buzon';
import { soloEnChromium } from './comun/firefox';
import { retener } from './comun/retener';
import { valeriaCon } from './comun/valeria';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

// People go on while an answer is on its way: what comes late changes nothing that belongs to something else.

const panel = (page: Page) => page.getByRole('dialog');

test('a title that is worded too late stands neither in the saved task nor in the next form', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('tab', { name: 'Día' }).click();
  // Looked up inside whichever dialog is open, so the same constant serves the first form and the
  // next one.
  const title = panel(page).getByLabel('Título');
  const save = panel(page).getByRole('button', { name: 'Guardar tarea' });
  // Two separate holds fix the order of arrival: the wording comes while the task is still being
  // saved, which is the moment when it could overwrite the title.
  const wordingComes = await retener(page, '**/ia/perfeccionar-dictado');
  const taskArrives = await retener(page, '**/api/velmar/tareas');

  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await title.pressSequentially('recuérdame que tengo que leer a Rulfo');
  await panel(page).getByRole('button', { name: 'Embellecer' }).click();
  await title.press('Enter');
  await expect(panel(page).getByRole('button', { name: 'Guardando...' })).toBeVisible();
  // Typed while the button says that saving is under way; these words must not reach the saved
  // title.
  await page.keyboard.type(' y más');
  await wordingComes();
  await taskArrives();
  await expect(panel(page)).toBeHidden();
  await page.getByRole('button', { name: '+ Agendar bloque fijo a las 16:00' }).click();
  // The new form starts empty: neither the late wording nor the words typed during saving may turn
  // up in it.
  await expect(title).toHaveValue('');
  await title.fill('Dentista');
  await save.click();
  await expect(panel(page)).toBeHidden();
  // Array lengths are compared too, so exactly two tasks may exist. The second has its day and
  // hour from the 16:00 slot that was pressed, not from anything typed.
  expect(persona.tareas).toMatchObject([
    { titulo: 'recuérdame que tengo que leer a Rulfo' },
    { titulo: 'Dentista', fechaProgramada: '2026-10-13', horaInicio: '16:00' },
  ]);
});

test('a task that is saved before its sentence is analysed stands on the day that was said', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  // The release function is not kept: the analysis doesn't arrive in this test, so day and hour
  // must be found without it.
  await retener(page, '**/ia/analizar-tarea');
  for (const sentence of ['examen de historia el jueves a las 9', 'cita con Ana el martes 21']) {
    await page.getByRole('button', { name: 'Nueva tarea' }).click();
    await panel(page).getByLabel('Tarea en una frase').pressSequentially(sentence);
    await page.keyboard.press('Enter');
    await panel(page).getByRole('button', { name: 'Guardar tarea' }).click();
    await expect(panel(page)).toBeHidden();
  }
  // The test day is Tuesday the 13th, so «el jueves a las 9» gives the 15th at 09:00. The 21st is
  // a Wednesday, which contradicts «martes 21»: the task stays on the 13th and the words remain in
  // its title.
  expect(persona.tareas).toMatchObject([
    { titulo: 'Examen de historia', fechaProgramada: '2026-10-15', horaInicio: '09:00' },
    { titulo: expect.stringContaining('martes 21'), fechaProgramada: '2026-10-13' }, // there is no such day
  ]);
});

test('a thought that is worded too late is saved once, and what was begun meanwhile stays', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=buzon');
  const thought = page.getByLabel('¿Qué tienes pendiente?');
  const save = page.getByRole('button', { name: 'Guardar en buzón de pendientes' });
  const wordingComes = await retener(page, '**/ia/perfeccionar-dictado');
  const thoughtArrives = await retener(page, '**/api/velmar/buzon');
  await thought.pressSequentially('tengo que terminar de redactar el informe de ventas');
  await page.getByRole('button', { name: 'Embellecer' }).click();
  // Saves while the wording is still held, so the thought goes out as typed and the later wording
  // has no field left to change.
  await save.click();
  await page.getByLabel('Notas o detalles').pressSequentially('Con Ana');
  await wordingComes();
  await thoughtArrives();
  await expect(page.getByText('se guardó en tu buzón nube')).toBeVisible();
  await expect(thought).toHaveValue('');
  await expect(page.getByLabel('Notas o detalles')).toHaveValue('Con Ana');
  // The notes alone don't make a thought: with the main field empty there is nothing to save,
  // although the notes are kept.
  await expect(save).toBeDisabled();
  expect(persona.buzon).toHaveLength(1);
});

test('what is typed while a thought is saved is the next one; refused, or left with the page, it is there again', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=buzon');
  const thought = page.getByLabel('¿Qué tienes pendiente?');
  const save = page.getByRole('button', { name: 'Guardar en buzón de pendientes' });
  /** Saves a thought, and types the next one before the answer comes. */
  const saveAndGoOn = async (first: string, next: string) => {
    // Set anew for each thought, before the click that sends it.
    const arrives = await retener(page, '**/api/velmar/buzon', 1);
    await thought.fill(first);
    await save.click();
    // Pressing the save button took the focus away; without this click the keys would not go into
    // the field.
    await thought.click();
    await page.keyboard.type(next);
    return arrives;
  };
  const thoughtArrives = await saveAndGoOn('Pagar la luz', 'Regar plantas');
  await thoughtArrives();
  await expect(page.getByText('«Pagar la luz» se guardó')).toBeVisible();
  // Only the second text stands here, so the first had left the field when saving began, and its
  // answer doesn't clear what came after.
  await expect(thought).toHaveValue('Regar plantas');

  escuela.fallar({ metodo: 'POST', ruta: '/api/velmar/buzon', estado: 422 });
  const refusalArrives = await saveAndGoOn('Leer', 'Correr');
  await refusalArrives();
  // A refused thought returns above the newer one, joined by a line break: «Leer» and then
  // «Correr», with neither overwriting the other.
  await expect(thought).toHaveValue('Leer\nCorrer');

  // The answer is never released, and the page is reloaded in the middle of saving. Both texts
  // must come back, in the order in which they were typed.
  await saveAndGoOn('Llamar a Ana', 'Dentista');
  await page.reload();
  await expect(thought).toHaveValue('Llamar a Ana\nDentista');
  // Neither the refused thought nor the one interrupted by the reload is in the record.
  expect(persona.buzon.map(({ pensamiento }) => pensamiento)).toEqual(['Pagar la luz']);
});

test("one record's answer leaves the next one's panel open", async ({ entrarComo, escuela }) => {
  valeriaCon(escuela, { titulo: 'Correr' }, { titulo: 'Leer' });
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await page.getByRole('tab', { name: 'Semana' }).click();
  // Ends in digits, so it holds the request for a single task and lets the list through.
  const isDeleted = await retener(page, /\/api\/velmar\/tareas\/\d+$/);
  await page.getByRole('button', { name: 'Correr', exact: true }).click();
  await panel(page).getByRole('button', { name: 'Eliminar tarea' }).click();
  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Leer', exact: true }).click();
  // Released only once the second task's panel is open. Closing whatever panel is open when a
  // deletion succeeds would shut the wrong one.
  await isDeleted();
  await expect(page.getByRole('button', { name: 'Correr', exact: true })).toBeHidden();
  await expect(panel(page)).toHaveAccessibleName('Leer');

  await page.goto('/velmar/?vista=buzon');
  for (const text of ['Pagar la luz', 'Regar plantas']) {
    await page.getByLabel('¿Qué tienes pendiente?').fill(text);
    await page.getByRole('button', { name: 'Guardar en buzón de pendientes' }).click();
    await expect(page.getByText(`«${text}» se guardó`)).toBeVisible();
  }
  const schedule = (text: string) =>
    page.getByRole('listitem').filter({ hasText: text }).getByRole('button', { name: 'Agendar fija o flex' }).click();
  // Set after both thoughts are saved; from here only the conversion waits.
  const isConverted = await retener(page, '**/convertir');
  await schedule('Pagar la luz');
  await page.getByRole('button', { name: 'Confirmar y agendar' }).click();
  await page.keyboard.press('Escape');
  await schedule('Regar plantas');
  // Choosing a fixed time brings up the start hour. That field must still be there at the end,
  // which shows that the panel kept its state and was not merely reopened.
  await page.getByRole('button', { name: 'Horario fijo' }).click();
  await isConverted();
  await expect(page.getByText('Convertido en tarea flexible: «Pagar la luz»')).toBeVisible();
  await expect(panel(page)).toContainText('Regar plantas');
  await expect(page.getByLabel('Hora de inicio')).toBeVisible();
});

test('the agenda stays at the month to which somebody has turned while their calendar is read', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  // The calendar is connected in the record before anyone enters, so the button starts reading at
  // once instead of asking for a connection.
  persona.calendario = { conectado: true, googleEmail: 'valeria@velmar.example', ultimaSincronizacion: null };
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  const eventsCome = await retener(page, '**/google-calendar/sincronizar');
  await page.getByRole('button', { name: 'Google Calendar ✓' }).click();
  // Turns from October to November while the events are still on their way; their arrival must not
  // pull the view back.
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await eventsCome();
  await expect(page.getByText('Sincronizados 3 eventos de Google Calendar.')).toBeVisible();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText(/noviembre 2026/i);
  await page.getByRole('button', { name: 'Hoy', exact: true }).click();
  // The events were taken in all the same: back in October, the 17th shows one of them.
  await page.getByRole('button', { name: /^17 de octubre/ }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Cita con la dentista' })).toBeVisible();
});

test('the form for a project stays open for the next one that was begun in it', async ({ entrarComo, escuela }) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=proyectos');
  await page.getByRole('button', { name: 'Definir empresa o emprendimiento' }).click();
  const name = page.getByLabel('Nombre de tu empresa o emprendimiento');
  const save = page.getByRole('button', { name: 'Guardar proyecto e iniciar bitácora' });
  const arrives = await retener(page, '**/api/velmar/proyectos', 1);
  await name.fill('Panadería La Nube');
  await save.click();
  // Replaces the name in the form while the first project is being saved. Its answer must neither
  // close the form nor clear the field.
  await name.fill('Taller Luna');
  await arrives();
  await expect(page.getByRole('button', { name: /^Panadería La Nube/ })).toBeVisible();
  await expect(name).toHaveValue('Taller Luna');
  // No release is called for this second save, so it has to complete by itself, and now the form
  // closes because nothing newer is in it.
  await save.click();
  await expect(name).toBeHidden();
  await expect(page.getByRole('button', { name: /^Taller Luna/, pressed: true })).toBeVisible();
  // The newest project comes first. The slice leaves aside whatever the account already held.
  expect(persona.proyectos.slice(0, 2).map(({ nombre }) => nombre)).toEqual(['Taller Luna', 'Panadería La Nube']);
});

test('what is taken back late leaves the question that the assistant has asked meanwhile', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  const { decir } = await oirConSustituto(page);
  await page.goto('/velmar/');
  const hud = page.getByRole('region', { name: 'Velmar Quellin' });
  // Gives one spoken command: listening starts, the words are heard, and listening stops so that
  // the next order can begin from the same state.
  const order = async (command: string) => {
    await hud.getByRole('button', { name: 'Hablar' }).click();
    await decir(command);
    await hud.getByRole('button', { name: 'Detener' }).click();
  };
  await page.getByRole('button', { name: 'Abrir asistente autónomo Velmar Quellin' }).click();
  await hud.getByRole('button', { name: 'Alternar síntesis de voz' }).click();
  await order('crea una tarea fija hoy de 16:00 a 17:00 revisar arquitectura cloud');
  const isUndone = await retener(page, '**/quellin/undo/*');
  await hud.getByRole('button', { name: 'Deshacer' }).click();
  await order('elimina practicar guitarra');
  // The question is an alert and the report of the undo a status: two places, so the late answer
  // can appear without replacing what waits for a decision.
  const question = hud.getByRole('alert');
  await expect(question).toContainText('Voy a eliminar «Practicar guitarra»');
  await isUndone();
  await expect(hud.getByRole('status')).toHaveText(/^Listo, deshice/);
  // Pressing the button proves that the question still works after the undo, not only that its
  // text is still visible.
  await question.getByRole('button', { name: 'Confirmar eliminación segura' }).click();
  await expect(page.getByRole('article').filter({ hasText: 'Practicar guitarra' })).toBeHidden();
});

test('who presses and leaves at once has still done it', async ({ entrarComo, escuela }) => {
  // The slow line is set through the DevTools protocol, and Playwright offers such sessions only
  // in Chromium.
  soloEnChromium();
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  const browser = await page.context().newCDPSession(page);
  // Latency is in milliseconds and throughput in bytes per second; a throughput of -1 lifts the
  // limit.
  const limitLine = (latency: number, throughput: number) =>
    browser.send('Network.emulateNetworkConditions', {
      offline: false,
      latency,
      downloadThroughput: throughput,
      uploadThroughput: throughput,
    });
  // Put straight into the record, so both thoughts are there before the first page loads.
  for (const pensamiento of ['Llamar al banco', 'Pagar la luz'])
    guardarPensamiento(escuela.velmar, persona, { pensamiento });
  for (const [thought, press, estado] of [
    ['Llamar al banco', 'Dedicar 15m ahora', 'CONVERTIDO_TAREA'],
    ['Pagar la luz', 'Marcar como resuelto', 'RESUELTO'],
  ] as const) {
    await page.goto('/velmar/?vista=buzon');
    const button = page.getByRole('listitem').filter({ hasText: thought }).getByRole('button', { name: press });
    await button.waitFor();
    // Slowed only once the button is there, otherwise loading the page would crawl too. A full
    // second of latency leaves time to go away before the answer.
    await limitLine(1000, 500);
    // Starts waiting before the click, so that a request sent at once is not missed.
    const begun = page.waitForRequest(/\/buzon\/\d+/);
    await button.click();
    await begun;
    // Leaving a page normally cancels its open requests, so this one has to be sent in a way that
    // outlives the page.
    await page.goto('about:blank');
    await limitLine(0, -1);
    // The page is gone, so only the record can tell. It is polled because the request may reach
    // the server after the page has been left.
    await expect.poll(() => persona.buzon.find(({ pensamiento }) => pensamiento === thought)?.estado).toBe(estado);
  }
});
