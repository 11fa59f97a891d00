import { expect, type Locator } from '@playwright/test';

/** A figure, once it is there. */
export async function leerCifra(lugar: Locator): Promise<number> {
  await expect(lugar).toHaveText(/\d/);
  return Number.parseFloat((await lugar.innerText()).replace(/[$,]/g, ''));
}
