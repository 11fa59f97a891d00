import { expect, type Page } from '@playwright/test';

/** Finds the tasks that the agenda shows. */
export const tasksOf = (page: Page) => page.getByRole('article');

export async function createTask(page: Page, title: string) {
  await page.getByRole('button', { name: 'Nueva tarea' }).click();
  await page.getByRole('dialog').getByLabel('Título').fill(title);
  await page.getByRole('button', { name: 'Guardar tarea' }).click();
  await expect(tasksOf(page).filter({ hasText: title })).toBeVisible();
}

/** Fills in the sign-in form. After a session that has ended, the address already stands there. */
export async function signIn(page: Page, email?: string) {
  if (email) await page.getByLabel('Correo electrónico').fill(email);
  await page.getByLabel('Contraseña').fill('Orvic318');
  await page.getByRole('button', { name: 'Entrar a mi calendario Velmar' }).click();
}

/** Waits until the app's own worker is in charge of the page, and not the portals'. */
export const underOwnWorker = (page: Page) =>
  page.waitForFunction(() => navigator.serviceWorker.controller?.scriptURL.endsWith('/velmar/service-worker.js'));
