import { readFile } from 'node:fs/promises';
import { read, utils } from '@e965/xlsx';
import type { Page } from '@playwright/test';

/** Does this and reads the spreadsheet that the page then hands over: its name, and its first sheet row by row. */
export async function recibirHoja(page: Page, pulsar: () => Promise<void>) {
  const [descarga] = await Promise.all([page.waitForEvent('download'), pulsar()]);
  const { Sheets, SheetNames } = read(await readFile(await descarga.path()));
  const filas = utils.sheet_to_json<unknown[]>(Sheets[SheetNames[0] ?? ''] ?? {}, { header: 1 });
  return { nombre: descarga.suggestedFilename(), filas };
}
