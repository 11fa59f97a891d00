import { inflateSync } from 'node:zlib';
import type { Page } from '@playwright/test';

const desempacar = ([, contenido = '']: RegExpMatchArray) =>
  inflateSync(Buffer.from(contenido, 'latin1')).toString('latin1');

/** Counts the sheets of paper that the page takes when it is printed. */
export async function contarHojas(page: Page): Promise<number> {
  const archivo = (await page.pdf({ preferCSSPageSize: true })).toString('latin1');
  const paquetes = [...archivo.matchAll(/\/ObjStm[\s\S]*?stream\r?\n([\s\S]*?)endstream/g)].map(desempacar); // Firefox's
  return [archivo, ...paquetes].join('\n').match(/\/Type \/Page\b/g)?.length ?? 0;
}
