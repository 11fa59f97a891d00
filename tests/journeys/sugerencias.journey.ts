import type { Page } from '@playwright/test';
import { proponer } from '../../local-server/tienda/sugerencias';
import { expect, test } from './journey';

async function abrirAsistente(page: Page, ruta: string) {
  await page.goto(ruta);
  await page.getByRole('button', { name: 'Abrir asistente de IA' }).click();
  await expect(page.locator('#tesmor-chat-input')).toBeFocused();
}

test('what a guardian proposes gets a folio, and waits for the staff until they approve it', async ({
  entrarComo,
  escuela,
}) => {
  const tutor = await entrarComo('tutor');
  await abrirAsistente(tutor, '/tutor/notificaciones.html');
  await expect(tutor.getByRole('tab', { name: 'Sugerencias' })).toHaveCount(0);
  await tutor.locator('#tesmor-chat-input').fill('Sugiero que agreguen <b>un</b> comedor');
  await tutor.keyboard.press('Enter');
  const respuesta = tutor.getByRole('log', { name: 'Conversación' }).getByText(/folio #\d+/);
  const [, folio] = (await respuesta.last().innerText()).match(/#(\d+)/) ?? [];

  const admin = await entrarComo('admin');
  await abrirAsistente(admin, '/admin/ciclos-escolares.html');
  await admin.getByRole('tab', { name: 'Sugerencias' }).click();
  const propuesta = admin.getByRole('listitem').filter({ hasText: `FOLIO #${folio}` });
  await expect(propuesta).toContainText('Agreguen <b>un</b> comedor');
  escuela.fallar({ metodo: 'PATCH', ruta: `/api/chat/sugerencias/${folio}`, estado: 500 });
  await propuesta.getByRole('button', { name: 'Aprobar' }).click();
  await expect(admin.getByText('Error actualizando sugerencia')).toBeVisible();
  await propuesta.getByRole('button', { name: 'Aprobar' }).click();
  await expect(propuesta).toHaveCount(0);
  await admin.getByLabel('Estado', { exact: true }).selectOption('Aprobadas');
  await expect(propuesta).toContainText('APROBADA');
});

test('who decides on one proposal after the other decides on those that she sees', async ({ entrarComo, escuela }) => {
  const { tienda, cuenta } = escuela.escuelas.cuenta('admin');
  for (const cosa of ['un comedor', 'una cancha']) proponer(tienda, cuenta, `Sugiero que agreguen ${cosa}`, '');
  const page = await entrarComo('admin', { viewport: { width: 1366, height: 900 } });
  await abrirAsistente(page, '/admin/ciclos-escolares.html');
  await page.getByRole('tab', { name: 'Sugerencias' }).click();
  const propuestas = page.getByRole('tabpanel').getByRole('listitem');
  await expect(propuestas).toHaveCount(3);
  const segundo = await propuestas.nth(1).getByRole('button', { name: 'Aprobar' }).boundingBox();
  await propuestas.first().getByRole('button', { name: 'Aprobar' }).click();
  await expect(page.locator('[data-ya-no-esta]')).toContainText('cancha');
  if (segundo) await page.mouse.click(segundo.x + segundo.width / 2, segundo.y + segundo.height / 2);
  await expect(propuestas).toHaveCount(1);
  await expect(propuestas).not.toContainText('agreguen');
});

test('a mission of the course is tried out in the conversation', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await abrirAsistente(page, '/admin/ciclos-escolares.html');
  await page.getByRole('tab', { name: 'Curso 5 min' }).click();
  await page.getByRole('button', { name: /adeudos vencidos/ }).click();
  await expect(page.getByRole('log', { name: 'Conversación' })).toContainText(/\d+ alumnos inscritos/);
  await expect(page.locator('#tesmor-chat-input')).toBeFocused();
});
