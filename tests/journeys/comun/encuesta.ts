import { expect, type Page } from '@playwright/test';

const pulsar = (page: Page, name: string) => page.getByRole('button', { name }).click();

/** Marks every question of the open section. */
async function marcarTodas(page: Page, nota: string) {
  for (const una of await page.getByRole('radio', { name: nota }).all()) await una.check();
}

/** Answers nine of the survey's twelve questions, one too few, and stops at the last section. */
export async function responderNueve(page: Page) {
  await expect(page.getByText('Sección 1 de 5')).toBeVisible();
  await marcarTodas(page, 'Mucho');
  await pulsar(page, 'Siguiente');
  await marcarTodas(page, 'Regular');
  await pulsar(page, 'Siguiente');
  await page.getByRole('radio', { name: 'Crear algo propio' }).check();
  await page.getByRole('button', { name: 'Siguiente' }).dblclick();
  await expect(page.getByText('Sección 4 de 5')).toBeVisible();
  await pulsar(page, 'Siguiente');
}
