import type { Page } from '@playwright/test';
import { conAsistentes } from './comun/asistentes';
import { expect, test } from './journey';

const abrir = async (page: Page) => {
  await page.evaluate(() => window.openTesmorChatDrawer?.());
  await expect(page.locator('#tesmor-chat-input')).toBeFocused();
};

async function preguntar(page: Page, pregunta: string) {
  await page.locator('#tesmor-chat-input').fill(pregunta);
  await page.keyboard.press('Enter');
}

const conversacion = (page: Page) => page.getByRole('log', { name: 'Conversación' });

test('the staff ask for a list, have a class moved once, and take the conversation to the next page', async ({
  entrarComo,
}) => {
  const page = await entrarComo('admin');
  await conAsistentes(page);
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  await preguntar(page, 'Descarga la lista de alumnos de 3 A matutino');
  const bajada = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Descargar: Alumnos.xlsx' }).click();
  expect((await bajada).suggestedFilename()).toBe('Alumnos.xlsx');

  await preguntar(page, 'Actualiza los alumnos de 3 A matutino a 4 A matutino');
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect(conversacion(page)).toContainText('28 alumnos promovidos');
  await expect(page.getByRole('button', { name: 'Confirmar' })).toHaveCount(0);

  await preguntar(page, '¿Cuántos alumnos hay inscritos?');
  await page.getByRole('link', { name: 'Ver alumnos' }).click();
  await page.waitForURL('**/admin/alumnos.html');
  await expect(conversacion(page)).toContainText('28 alumnos promovidos');
  await expect(page.locator('.chat-category-btn').last()).toContainText('Consultar');
  const mensajes = await page.locator('.chat-message').count();
  await page.reload();
  await expect(page.locator('.chat-message')).toHaveCount(mensajes);
  await expect(page.locator('#tesmor-chat-panel')).toBeVisible();
  await expect(page.locator('body')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
});

test('a question that nobody answers is back in the box, and what comes is text', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await conAsistentes(page);
  await page.goto('/admin/ciclos-escolares.html');
  await abrir(page);
  await page.route('**/api/chat', (ruta) => ruta.fulfill({ contentType: 'text/html', body: '<h1>Wi-Fi</h1>' }));
  await preguntar(page, '¿Cuántos alumnos hay?');
  await expect(conversacion(page)).toContainText('no me pude conectar al servidor de inteligencia');
  await expect(page.locator('#tesmor-chat-input')).toHaveValue('¿Cuántos alumnos hay?');
  const respuesta = '<img src=x onerror=alert(1)> [a](//otro.example/x) [b](javascript:alert(1))';
  await page.route('**/api/chat', (ruta) => ruta.fulfill({ json: { success: true, respuesta } }));
  await page.keyboard.press('Enter');
  await expect(conversacion(page)).toContainText('<img src=x onerror=alert(1)> a ↗ [b](javascript:alert(1))');
  await expect(page.getByRole('link', { name: 'a ↗' })).toHaveAttribute('target', '_blank');
});

test('students at risk are told of once, and not before the person has finished typing', async ({ entrarComo }) => {
  const page = await entrarComo('admin');
  await conAsistentes(page, { alertas: true });
  const avisado = page.waitForResponse('**/api/chat/proactive-alerts');
  await page.goto('/admin/alumnos.html');
  const campo = page.getByRole('searchbox').first();
  await campo.focus();
  await avisado;
  await expect(page.locator('#tesmor-chat-panel')).toBeAttached();
  await campo.pressSequentially('García');
  await expect(campo).toHaveValue('García');
  await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
  await campo.blur();
  await expect(page.locator('.tesmor-chat-header.is-critica')).toBeVisible();
  await expect(page.locator('body')).toBeFocused();
  const mensajes = await page.locator('.chat-message').count();
  await page.reload();
  await expect(page.locator('.chat-message')).toHaveCount(mensajes);
});

for (const [pregunta, boton] of [
  ['¿Dame un tour?', '▶ Iniciar Recorrido Guiado en Pantalla'],
  ['Dame un tour guiado paso a paso para usar esta pantalla', '▶ Iniciar Recorrido en Pantalla'],
] as const)
  test(`asked "${pregunta}", the assistant makes way for the tour of the page`, async ({ entrarComo }) => {
    const page = await entrarComo('tutor', { viewport: { width: 360, height: 740 } });
    await conAsistentes(page);
    await page.goto('/tutor/estado-cuenta.html');
    await abrir(page);
    await preguntar(page, pregunta);
    await page.getByRole('button', { name: boton }).click();
    await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
    await expect(page.locator('.tesmor-tour-card')).toBeVisible();
    await page.keyboard.press('ArrowRight');
    await page.keyboard.press('Escape');
    await expect(page.locator('.tesmor-tour-card')).toBeHidden();
    await expect(page.locator('#tesmor-chat-panel')).toBeHidden();
  });
