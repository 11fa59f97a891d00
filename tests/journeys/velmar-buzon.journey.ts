/*
 * Follows the thought inbox, the mood dialog, the roulette, the overdue list and the monthly log,
 * comparing the page with what persona holds on the server. Several tests cut the network or spoil
 * one answer, then restore it and check that nothing was lost or shown as empty. Before going
 * offline they wait until what they need is on the device, because later steps read it from there.
 * Dates rest on a today of 13 October 2026.
 */
import { moodQuestions } from '../../src/velmar-app/screens/mood/presets';
import { valeriaCon } from './comun/valeria';
import { underOwnWorker } from './comun/velmar';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';
import { loQueGuarda } from './persona';

test('a thought is weighed while it is written, and becomes a task; a dictated one may stay as it was said', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  const { decir } = await oirConSustituto(page);
  await page.goto('/velmar/');
  await page.getByRole('tab', { name: 'Día' }).click();
  // Leaves tomorrow selected on purpose: a task started now must still be dated today, which the
  // check on fechaProgramada below confirms.
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await page.getByRole('button', { name: /^Buzón Nube/ }).click();
  const thought = page.getByLabel('¿Qué tienes pendiente?');
  const save = page.getByRole('button', { name: 'Guardar en buzón de pendientes' });
  await thought.fill('Llamar al banco');
  await expect(page.getByText('Complejidad baja (30/100)', { exact: true })).toBeVisible();
  // Leaves for another screen and comes back before anything is saved; the half-written thought
  // must survive that.
  await page.getByRole('button', { name: 'Mi perfil personal' }).click();
  await page.getByRole('button', { name: /^Buzón Nube/ }).click();
  await expect(thought).toHaveValue('Llamar al banco');
  await save.click();
  await expect(page.getByText(/«Llamar al banco» se guardó .* recomienda 15 min\./)).toBeVisible();
  await page.getByRole('button', { name: 'Dedicar 15m ahora' }).click();
  await expect(page).toHaveURL(/vista=reloj$/);
  await page.goto('/velmar/?vista=buzon');
  await page.getByRole('button', { name: 'Resueltos / en agenda' }).click();
  await expect(page.getByText('Convertido en tarea de tu agenda')).toBeVisible();
  // The list must hold exactly one task, though just the named fields are compared. Its 15 minutes
  // are those recommended when the thought was saved.
  expect(persona.tareas).toMatchObject([
    { titulo: 'Llamar al banco', minutosEstimados: 15, fechaProgramada: escuela.reloj.hoy() },
  ]);

  const said =
    'eh, necesito que me recuerdes que tengo que terminar de redactar el informe trimestral de ventas para el cliente';
  await page.getByRole('button', { name: 'Dictar por voz' }).click();
  await decir(said);
  await page.getByRole('button', { name: 'Detener y pulir' }).click();
  await expect(thought).toHaveValue('Redactar informe trimestral de ventas');
  // Polishing is asked for once per dictation, not for each piece that is heard. The polished text
  // is already on screen, so the request has been recorded by now.
  expect(escuela.peticiones.filter(({ camino }) => camino.endsWith('/perfeccionar-dictado'))).toHaveLength(1);
  await page.getByRole('button', { name: 'Usar frase original' }).click();
  await save.click();
  // The emptied field is the sign that the save is through; reading persona.buzon before that
  // could find the older thought at the front.
  await expect(thought).toHaveValue('');
  expect(persona.buzon[0]).toMatchObject({ pensamiento: said, contextoNotas: '' });
});

test('without a network thoughts are kept, scheduled and sent; what never came is not called empty', async ({
  entrarComo,
  escuela,
}) => {
  const persona = valeriaCon(escuela);
  const page = await entrarComo('velmar');
  // The handler reads this flag at each request, so setting it to false mends the server without
  // touching the route.
  let isBroken = true;
  await page.route('**/api/velmar/buzon', (route) =>
    isBroken
      ? route.fulfill({ status: 500, json: { success: false, message: 'El buzón está en mantenimiento.' } })
      : route.continue(),
  );
  await page.goto('/velmar/?vista=buzon');
  await expect(page.getByText('El buzón está en mantenimiento.')).toBeVisible();
  // Checked after the error has appeared, since during loading the sentence would be absent
  // anyway. A failed load must not be told as an empty inbox.
  await expect(page.getByText('Tu nube mental está despejada')).toBeHidden();
  isBroken = false;
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.getByText('Tu nube mental está despejada')).toBeVisible();

  await page.context().setOffline(true);
  for (const text of ['Pagar la luz', 'Regar plantas']) {
    await page.getByLabel('¿Qué tienes pendiente?').fill(text);
    await page.getByRole('button', { name: 'Guardar en buzón de pendientes' }).click();
  }
  const card = (text: string) => page.getByRole('listitem').filter({ hasText: text });
  await card('Regar plantas').getByRole('button', { name: 'Marcar como resuelto' }).click();
  await card('Pagar la luz').getByRole('button', { name: 'Agendar fija o flex' }).click();
  await page.getByRole('button', { name: 'Horario fijo' }).click();
  await page.getByRole('button', { name: 'Confirmar y agendar' }).click();
  await expect(page.getByText('Convertido en tarea fija: «Pagar la luz» (15 min).')).toBeVisible();

  await page.context().setOffline(false);
  await expect(page.getByText(/cambio\(s\) sincronizado\(s\)/)).toBeVisible();
  const task = persona.tareas[0];
  // The hours were chosen offline: 10:30 plus the 15 minutes of the thought gives 10:45.
  expect(task).toMatchObject({ titulo: 'Pagar la luz', horaInicio: '10:30', horaFin: '10:45' });
  // The newest thought comes first. The converted one must point to the number the server gave the
  // task, although that number did not exist when the two were joined offline.
  await expect
    .poll(() =>
      persona.buzon.map(({ pensamiento, estado, idTareaConvertida }) => [pensamiento, estado, idTareaConvertida]),
    )
    .toEqual([
      ['Regar plantas', 'RESUELTO', null],
      ['Pagar la luz', 'CONVERTIDO_TAREA', task?.idTarea],
    ]);

  // Changes the first thought directly on the server, as another device would. The event alone has
  // to make the page ask again; there is no reload.
  Object.assign(persona.buzon[0] ?? {}, { pensamiento: 'Escrito en otro aparato', estado: 'ACTIVO' });
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange'))); // back from another app
  await expect(card('Escrito en otro aparato')).toBeVisible();
});

test('a mood leads to a task that fits it, chance to one that was not passed over', async ({ entrarComo, escuela }) => {
  const day = { fechaProgramada: '2026-10-13' };
  valeriaCon(
    escuela,
    { ...day, titulo: 'Ensayo', energiaRequerida: 'ALTA' },
    { ...day, titulo: 'Ordenar apuntes', energiaRequerida: 'SUAVE' },
    { ...day, titulo: 'Resumen' },
  );
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  await expect(page.getByRole('article')).toHaveCount(3);
  await page.keyboard.press('Alt+KeyA');
  await expect(page).toHaveURL(/vista=animo$/);
  await page.getByRole('button', { name: 'Triste' }).click();
  await page.getByRole('button', { name: 'Omitir preguntas' }).click();
  // Being sad calls for little energy, so of the three tasks the one marked SUAVE is proposed.
  await expect(page.getByRole('dialog').getByRole('heading', { name: 'Ordenar apuntes' })).toBeVisible();
  await expect(page.getByText('Saturada o con ruido mental • Cansancio o poca batería')).toBeVisible();

  await page.keyboard.press('Alt+KeyR');
  await page.getByRole('button', { name: 'Girar ruleta ahora' }).click();
  const seen: (string | null)[] = [];
  for (let spin = 0; spin < 3; spin++) {
    const chosen = page.getByRole('dialog').getByRole('heading', { name: /Ensayo|Ordenar|Resumen/ });
    seen.push(await chosen.textContent());
    // The third task has been read, so no further spin is needed; passing it over would leave none
    // that had not been passed.
    if (spin === 2) break;
    await page.getByRole('button', { name: 'Pasar y girar otra' }).click();
    // Waits until the wheel turns, so that the next round does not read the heading of the
    // previous result again.
    await expect(page.getByRole('button', { name: 'Girando ruleta' })).toBeVisible();
  }
  // Chance decides the order, so the titles are sorted before comparing. Three different ones in
  // three spins mean that no passed task came back.
  expect(seen.sort()).toEqual(['Ensayo', 'Ordenar apuntes', 'Resumen']);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/vista=calendario$/);

  const light = (state: string) => page.getByRole('button', { name: `Semáforo de equilibrio Velmar: ${state}` });
  await expect(light('En equilibrio')).toBeVisible();
  await page.keyboard.press('Alt+KeyA');
  await page.getByRole('button', { name: 'Abrumado' }).press('Enter');
  // Takes the questions from the app itself, so the test follows a change in their wording or
  // number. Each heading is awaited before the keys are pressed, and a single Tab must reach an
  // answer every time, so focus has to start afresh with each question.
  for (const question of moodQuestions) {
    await expect(page.getByRole('heading', { name: question.text })).toBeVisible();
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
  }
  await page.getByText('Consejo para tu estado').waitFor();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Comenzar esta tarea Flex ahora' })).toBeFocused();
  await page.keyboard.press('Escape');
  // The light was "En equilibrio" before; the mood just recorded is enough to lower it.
  await expect(light('Atención suave')).toBeVisible();
});

test('what is overdue moves to tomorrow in one press, also when another day is selected; what stays says why', async ({
  entrarComo,
  escuela,
}) => {
  const titles = ['Uno', 'Dos', 'Tres', 'Cuatro', 'Cinco'];
  // Fixed and in the past: it is neither counted among the five overdue tasks nor moved, so its
  // date is still the 12th at the end.
  const lesson = { titulo: 'Clase', fechaProgramada: '2026-10-12', tipoTarea: 'FIJA', horaInicio: '16:00' } as const;
  const persona = valeriaCon(
    escuela,
    ...titles.map((titulo) => ({ titulo, fechaProgramada: '2026-10-12' })),
    { titulo: 'De hoy', fechaProgramada: '2026-10-13' },
    lesson,
  );
  // Index 2 is "Tres", the third of the five, so two tasks can move before the refusal.
  const refused = persona.tareas[2]?.idTarea;
  const page = await entrarComo('velmar');
  const refuse = `**/api/velmar/tareas/${refused}`;
  await page.route(refuse, (route) =>
    route.fulfill({ status: 422, json: { success: false, message: 'Esa tarea ya no se puede mover.' } }),
  );
  await page.goto('/velmar/');
  // Selects the 14th. Tomorrow is still counted from today, so the tasks go to 2026-10-14 and not
  // to the 15th.
  await page.getByRole('button', { name: 'Periodo siguiente' }).click();
  await page.getByRole('button', { name: 'Semáforo de equilibrio Velmar: Soltar carga' }).click();
  const move = (count: string) => page.getByRole('button', { name: `Mover ${count} a mañana sin culpa` });
  await move('5 pendientes vencidos').click();
  await expect(page.getByText('Listo: movimos 2 pendientes atrasados a mañana (2026-10-14)')).toBeVisible();
  await expect(page.getByText('Esa tarea ya no se puede mover.')).toBeVisible();
  await page.unroute(refuse);
  // Five less the two that moved leaves three: the refused task and those after it wait for
  // another press.
  await move('3 pendientes vencidos').click();
  await expect(page.getByText('Listo: movimos 3 pendientes atrasados')).toBeVisible();
  await expect(page.getByRole('button', { name: /a mañana sin culpa/ })).toHaveCount(0);
  expect(persona.tareas.map(({ fechaProgramada }) => fechaProgramada)).toEqual([
    ...titles.map(() => '2026-10-14'),
    '2026-10-13',
    '2026-10-12',
  ]);
});

test('the log of a month reads the same with and without a network, and counts at once what is added to it', async ({
  entrarComo,
}) => {
  const page = await entrarComo('velmar', { serviceWorkers: 'allow' });
  await page.goto('/velmar/?vista=bitacora');
  await underOwnWorker(page);
  const figures = page.getByRole('region', { name: 'El mes en cifras' });
  await expect(figures).toContainText('Tareas Logradas');
  const online = await figures.textContent();
  // The figures can be on screen before they are stored. The pattern wants an opening brace after
  // the name with only signs between, so a list with an entry matches and an empty one followed by
  // another key does not; going offline earlier could lose the moods.
  await expect.poll(() => loQueGuarda(page)).toMatch(/estadosAnimoRecientes\W+\{/);
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Actualizar bitácora' }).click();
  await expect(page.getByRole('button', { name: /Modo Offline/ })).toBeVisible();
  await expect(figures).toHaveText(online ?? '');
  // The text of the region joins label and figure without a space: "Check-ins Ánimo4" yields 4,
  // and after the offline mood the page must show 5. Without a match the result is NaN, which
  // makes the later check fail.
  const checkIns = Number(/Check-ins Ánimo(\d+)/.exec(online ?? '')?.[1]);
  await page.keyboard.press('Alt+KeyA');
  await page.getByRole('button', { name: 'Triste' }).click();
  await page.getByRole('button', { name: 'Omitir preguntas' }).click();
  await page.getByText('Consejo para tu estado').waitFor();
  await page.keyboard.press('Escape');
  await expect(figures).toContainText(`Check-ins Ánimo${checkIns + 1}`);
  await page.getByRole('button', { name: 'Mes siguiente' }).click();
  await expect(page.getByText('estos datos aún no han llegado a este dispositivo')).toBeVisible();
  // A month that was not stored shows no figures at all, since zeros would read as a month in
  // which nothing happened.
  await expect(figures).toBeHidden();
});

test('the dialog for moods covers the page and can be closed before its script has come', async ({ entrarComo }) => {
  const page = await entrarComo('velmar');
  await page.goto('/velmar/');
  // Spoils one load of the dialog's script. The dialog must open all the same, say what happened
  // and close with Escape; the second opening finds the route used up and gets the script.
  await page.route('**/mood-dialog-*.js', (route) => route.abort(), { times: 1 });
  const open = page.getByRole('button', { name: 'Sugerir por ánimo 24/7' });
  await open.click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('No se pudo abrir esta sección.');
  await page.keyboard.press('Escape');
  await expect(dialog).toBeHidden();
  await expect(open).toBeFocused();
  // Works because focus went back to the button that opened the dialog, so Enter presses it again.
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('heading', { name: '¿Cuál es tu emoción actual?' })).toBeVisible();
  await expect(dialog).toBeFocused();
  await dialog.getByRole('button', { name: 'Cerrar' }).click();
  await expect(open).toBeFocused();
});
