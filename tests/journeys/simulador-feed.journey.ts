import type { Page } from '@playwright/test';
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';

const reporte = (page: Page) => page.getByRole('dialog', { name: 'Reporte de entrenamiento' });

/** Fills the gauge with five right answers, and taps on. */
async function ganar(page: Page) {
  await page.getByRole('button', { name: 'Comenzar simulador' }).click();
  await page.evaluate(() => window.handleAction?.(9, 'like')); // other scripts may call it too
  for (const boton of ['save-9', 'share-9', 'like-13', 'like-7', 'like-1', 'dislike-9'])
    await page.locator(`#btn-${boton}`).click();
  await expect(page.locator('#algo-percentage')).toHaveText('100%');
  await expect(page.locator('#post-counter')).toHaveText('3 / 16');
  await expect(reporte(page)).toContainText('Perfil profesional');
  expect(await page.locator('.tesmor-toast').count(), 'notices over the report').toBe(0);
  await expect(reporte(page)).not.toContainText('Decisiones a mejorar');
}

test('a student trains the feed, reads the report once and goes on to the mentors, also offline', async ({
  entrarComo,
}) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  await page.goto('/alumnos/simulador-feed.html');
  await ganar(page);
  await page.keyboard.press('Escape');
  await page.waitForURL('**/alumnos/mentores.html');

  await page.goto('/alumnos/simulador-feed.html');
  await expect(page.getByRole('button', { name: 'Comenzar simulador' })).toBeVisible();
  await page.context().setOffline(true);
  await ganar(page);
});

test("the phone's back button closes the introduction, and the game goes on", async ({ entrarComo }) => {
  const page = await entrarComo('alumno', { viewport: { width: 360, height: 740 } });
  const { pulsarAtras } = await ponerEnTelefono(page);
  await page.goto('/alumnos/mentores.html');
  await page.getByRole('link', { name: 'Entrenar mi algoritmo' }).click();
  await expect(page.getByRole('button', { name: 'Comenzar simulador' })).toBeVisible();
  await page.waitForFunction(() => document.getElementById('tesmor-chat-fab') || document.readyState === 'complete');
  await pulsarAtras();
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.locator('#btn-like-9').click();
  await expect(page.locator('#post-counter')).toHaveText('1 / 16');
  await pulsarAtras();
  await page.waitForURL('**/alumnos/mentores.html');
});
