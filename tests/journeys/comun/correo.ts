import type { Page } from '@playwright/test';

/** Reads the last code that the school has e-mailed, in the mailbox. */
export async function leerCodigo(page: Page): Promise<string> {
  const bandeja = await page.context().newPage();
  await bandeja.goto('/__local/');
  const [codigo = ''] =
    /\d{6}/.exec(await bandeja.getByRole('row', { name: 'Tu código es' }).first().innerText()) ?? [];
  await bandeja.close();
  return codigo;
}
