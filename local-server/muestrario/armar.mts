// Builds the pages of this folder with the tools that build the site, and leaves them to the local servers.
import { mkdirSync, renameSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { filesIn, readFolder } from '../../build/files.mts';
import { outputFolder } from '../../build/output-folder.mjs';
import { readPages, toDocument } from '../../build/pages.mts';
import { buildScripts } from '../../build/scripts.mts';
import { ARMADO } from './armado';

const CARPETA = 'local-server/muestrario';
const fuentes = filesIn(CARPETA).map((archivo) => `${CARPETA}/${archivo}`);

const [, , version] = process.argv; // a source may have changed since somebody asked
const [{ bySource }, guiones] = await Promise.all([
  readPages(fuentes.filter((fuente) => fuente.endsWith('.page.ts'))),
  buildScripts(
    fuentes.filter((fuente) => fuente.endsWith('.entry.ts')),
    false,
  ),
]);
const archivos = new Map([...readFolder(outputFolder), ...guiones.files]);
const textos: Record<string, string> = Object.fromEntries(
  [...guiones.files].map(([direccion, { contents }]) => [direccion, Buffer.from(contents).toString()]),
);
for (const pagina of [...bySource.values()].flat())
  if ('body' in pagina) {
    // The style sheets look at both elements.
    const raiz = pagina.bodyClass ? `<html class="${pagina.bodyClass}" ` : '<html ';
    textos[pagina.path] = toDocument(pagina, guiones, archivos).replace('<html ', raiz);
  }
mkdirSync(dirname(ARMADO), { recursive: true });
writeFileSync(`${ARMADO}.${process.pid}`, JSON.stringify({ version, textos }));
renameSync(`${ARMADO}.${process.pid}`, ARMADO);
