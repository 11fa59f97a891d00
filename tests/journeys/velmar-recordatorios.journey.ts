import type { Route } from '@playwright/test';
import { valeriaCon } from './comun/valeria';
import { expect, test } from './journey';
import { loQueGuarda } from './persona';

const clase = { titulo: 'Clase de inglés', tipoTarea: 'FIJA', horaInicio: '10:00', horaFin: '11:00' } as const;

const REMINDERS = '**/api/velmar/recordatorios';

test.use({ ahora: '2026-10-13T09:40:00' });

test('without a network somebody is warned of a fixed task, its clock starts, and what they read stays read', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const persona = valeriaCon(escuela, clase);
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=perfil');
  const center = page.getByRole('button', { name: /Próxima: 10:00/ });
  await expect(center).toContainText('1');
  // The device has the figures, the month's tasks and the inbox.
  await expect.poll(() => loQueGuarda(page)).toMatch(/"sesionesRecientes".*\["2026-10"\].*"cachedInbox"/);

  await page.context().setOffline(true);
  await pasarMinutos(5);
  const warning = page.getByText('Inicia en 15 min (10:00). Prepara tu espacio de enfoque.');
  await expect(warning).toBeVisible();
  await page.getByRole('button', { name: 'Cerrar aviso' }).click();
  await pasarMinutos(5);
  await pasarMinutos(10);
  await expect(page.getByText(/^Contador activado automáticamente .* "Clase de inglés"/)).toHaveCount(1);
  await expect(warning).toBeHidden();

  await page.getByRole('button', { name: /Recordatorios/ }).click();
  await expect(warning).toBeVisible();
  await page.getByRole('button', { name: 'Leer' }).click();
  await expect(page.getByText('Nuevo', { exact: true })).toHaveCount(0);
  const isReadOnServer = () => persona.recordatorios?.recordatorios?.at(-1)?.leido;
  expect(isReadOnServer()).toBe(false);
  await page.context().setOffline(false);
  await expect.poll(isReadOnServer).toBe(true);
});

test('a fixed task that another device has just made starts its clock here', async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  valeriaCon(escuela);
  const page = await entrarComo('velmar');
  const first = page.waitForResponse(REMINDERS);
  await page.goto('/velmar/?vista=perfil');
  const json = await (await first).json();
  const late: Route[] = [];
  await page.route(REMINDERS, (route) => void late.push(route), { times: 1 });
  await page.getByRole('button', { name: /Recordatorios/ }).click();
  await expect(page.getByText('Sin alertas pendientes en este momento.')).toBeVisible();
  await expect.poll(() => late).toHaveLength(1);
  valeriaCon(escuela, { ...clase, horaInicio: '09:30' });
  await pasarMinutos(1);
  await late[0]?.fulfill({ json }); // it was on its way when the task was made
  await page.getByRole('button', { name: 'Cerrar panel de recordatorios' }).click();
  await expect(page.getByText('Auto-activada en 2do plano (Fija)')).toBeVisible();
});

test("yesterday's reminder is no news and starts no clock; today's shows the clock that runs, and it goes on", async ({
  entrarComo,
  escuela,
  pasarMinutos,
}) => {
  const persona = valeriaCon(escuela, { ...clase, horaInicio: '09:30' });
  const sessions = persona.sesiones.length;
  const yesterday = {
    idRecordatorio: 1,
    idTarea: persona.tareas[0]?.idTarea ?? null,
    tipoRecordatorio: 'AUTO_INICIO_FIJA',
    titulo: 'En curso: Clase de ayer',
    mensaje: 'Tu reloj empezó a las 09:30.',
    leido: false,
    fechaEnvio: new Date('2026-10-12T09:30:00').toISOString(),
  } as const;
  persona.recordatorios = { recordatorios: [yesterday] };
  const page = await entrarComo('velmar');
  await page.goto('/velmar/?vista=perfil');
  await expect(page.getByText('Auto-activada en 2do plano (Fija)')).toBeVisible();
  await page.getByRole('button', { name: /Recordatorios/ }).click();
  const old = page.getByRole('listitem').filter({ hasText: yesterday.titulo });
  await expect(old).toBeVisible();
  await expect(old.getByRole('button', { name: 'Iniciar reloj' })).toBeHidden();
  await expect(page.getByText('Nuevo', { exact: true })).toHaveCount(1);

  await pasarMinutos(5);
  const ofToday = page.getByRole('listitem').filter({ hasText: 'En curso: Clase de inglés' });
  await ofToday.getByRole('button', { name: 'Iniciar reloj' }).click();
  await expect(page.getByRole('timer')).toHaveText(/^05:/);
  expect(persona.sesiones).toHaveLength(sessions + 1);

  const shown = page.getByText('En curso: Clase de inglés');
  await expect(shown).toBeVisible();
  await pasarMinutos(16 * 60);
  await expect(shown).toBeHidden();
});

test('reminders that did not come are not called none', async ({ entrarComo, escuela }) => {
  valeriaCon(escuela);
  const page = await entrarComo('velmar');
  const answer = { success: false, message: 'Los recordatorios están en mantenimiento.' };
  await page.route(REMINDERS, (route) => route.fulfill({ status: 500, json: answer }));
  await page.goto('/velmar/');
  await page.getByRole('button', { name: /Recordatorios/ }).click();
  await expect(page.getByText(answer.message)).toBeVisible();
  await expect(page.getByText('Sin alertas pendientes')).toBeHidden();
  await page.unroute(REMINDERS);
  await page.getByRole('button', { name: 'Reintentar' }).click();
  await expect(page.getByText('Sin alertas pendientes en este momento.')).toBeVisible();
});
