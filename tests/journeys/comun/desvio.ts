import { readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import { outputFolder } from '../../../build/output-folder.mjs';
import { expect } from '../journey';

const DESVIO = /<script>[^<]*location\.replace[^<]*<\/script>(\s*<meta http-equiv="refresh"[^>]*>)?/;

/** Opens a page that would lead on to another one at once, without that. */
export async function abrirSinDesvio(page: Page, direccion: string) {
  const servida = readFileSync(`${outputFolder}${direccion}`, 'utf8');
  const body = servida.replace(DESVIO, '');
  expect(body).not.toBe(servida);
  await page.route(`${direccion}*`, (peticion) => peticion.fulfill({ contentType: 'text/html', body }));
  await page.goto(direccion);
}
