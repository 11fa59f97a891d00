import { ponerEnTelefono } from './comun/apps';
import { valeriaCon } from './comun/valeria';
import { oirConSustituto } from './comun/voz';
import { expect, test } from './journey';

// Velmar goes by the clock of its person, who may be in another time zone than the server.

for (const [timezoneId, atTheServer] of [
  ['America/Tijuana', '2026-11-10T16:05:00'],
  ['America/Cancun', '2026-11-10T13:05:00'],
] as const)
  test(`in ${timezoneId} a fixed task is announced before its hour there, starts at it, and gains its own length`, async ({
    entrarComo,
    escuela,
    pasarMinutos,
  }) => {
    escuela.reloj.poner(atTheServer); // 14:05 for the person
    const clase = { titulo: 'Clase de inglés', tipoTarea: 'FIJA', horaInicio: '16:00', horaFin: '17:00' } as const;
    const persona = valeriaCon(escuela, clase);
    const page = await entrarComo('velmar', { timezoneId });
    await page.goto('/velmar/?vista=perfil');
    await expect(page.getByRole('button', { name: /Próxima: 16:00/ })).toBeVisible();
    const started = page.getByText(/^Contador activado automáticamente .* "Clase de inglés"/);
    await pasarMinutos(105);
    await expect(page.getByText('Inicia en 10 min (16:00). Prepara tu espacio de enfoque.')).toBeVisible();
    await expect(started).toBeHidden();
    await pasarMinutos(10);
    await expect(started).toBeVisible();
    await pasarMinutos(61);
    await expect.poll(() => persona.tareas[0]?.minutosRealesAcumulados).toBe(60);
  });

test('a server that goes by its own hour starts no clock here', async ({ entrarComo, escuela, pasarMinutos }) => {
  escuela.reloj.poner('2026-11-10T16:05:00');
  valeriaCon(escuela, { titulo: 'Clase de inglés', tipoTarea: 'FIJA', horaInicio: '16:00', horaFin: '17:00' });
  const page = await entrarComo('velmar', { timezoneId: 'America/Tijuana' });
  await page.route('**/recordatorios', (route) =>
    route.continue({ headers: { ...route.request().headers(), 'x-time-zone': '' } }),
  );
  await page.goto('/velmar/?vista=perfil');
  await page.getByRole('button', { name: /Recordatorios/ }).click();
  await expect(page.getByText('En curso: Clase de inglés')).toBeVisible();
  await pasarMinutos(1);
  await expect(page.getByText('Auto-activada en 2do plano (Fija)')).toBeHidden();
});

for (const [timezoneId, atTheServer, tomorrow, inPhoneApp] of [
  ['America/Tijuana', '2026-11-14T00:30:00', '2026-11-14', false],
  ['America/Tijuana', '2026-11-14T00:30:00', '2026-11-14', true],
  ['America/Cancun', '2026-11-13T23:30:00', '2026-11-15', false],
] as const)
  test(`"mañana", said in ${timezoneId}${inPhoneApp ? ' to the phone app' : ''} when the server has ${atTheServer}, is ${tomorrow}`, async ({
    entrarComo,
    escuela,
  }) => {
    escuela.reloj.poner(atTheServer);
    const persona = valeriaCon(escuela);
    const page = await entrarComo('velmar', { timezoneId });
    if (inPhoneApp) await ponerEnTelefono(page);
    const { decir } = await oirConSustituto(page);
    await page.goto('/velmar/');
    await page.getByRole('button', { name: 'Dictar tarea', exact: true }).first().click();
    const form = page.getByRole('dialog');
    await decir('mañana a las 16:00 comprar la cartulina');
    await form.getByRole('button', { name: 'Detener', exact: true }).click();
    await expect(form.getByLabel('Fecha')).toHaveValue(tomorrow);
    await form.getByRole('button', { name: 'Guardar tarea' }).click();
    await expect(form).toBeHidden();

    await page.getByRole('button', { name: 'Quellin Autónomo' }).click();
    await page.getByLabel('Comando para Quellin').fill('crea una tarea fija mañana de 18:00 a 19:00 pintar el cartel');
    await page.keyboard.press('Enter');
    await expect(
      page.getByText(`Agendé «Pintar el cartel» para el ${tomorrow} de 18:00 a 19:00.`).first(),
    ).toBeVisible();
    expect(persona.tareas.map(({ fechaProgramada }) => fechaProgramada)).toEqual([tomorrow, tomorrow]);
  });
