import { expect, type Locator } from '@playwright/test';

/** Waits for a figure and reads it. */
export async function leerCifra(lugar: Locator): Promise<number> {
  await expect(lugar).toHaveText(/\d/);
  return Number.parseFloat((await lugar.innerText()).replace(/[$,]/g, ''));
}
