import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { filesIn } from '../build/files.mts';
import { readPages } from '../build/pages.mts';
import { PAGINAS_POR_VENIR } from './por-venir';

const fuentes = ['src', 'local-server']
  .flatMap((carpeta) => filesIn(carpeta).map((archivo) => `${carpeta}/${archivo}`))
  .filter((fuente) => /\.tsx?$/.test(fuente) && !/\.test\.|por-venir/.test(fuente));

const DIRECCION = /["'`](\/(?:(?:admin|alumnos?|components|profesor|tutor)\/[\w/-]+\.html|(?:velmar|brivanta)\/))/g;

/** Where menus, links, scripts and the server's answers lead to, each with a source that says so. */
const escritas = new Map(
  fuentes.flatMap((fuente) =>
    [...readFileSync(fuente, 'utf8').matchAll(DIRECCION)].map(
      ([, direccion = '']) => [direccion.replace(/\/$/, '/index.html'), fuente] as const,
    ),
  ),
);

test('every link leads to a page, or to one that is known to come', async () => {
  const { bySource } = await readPages(fuentes.filter((fuente) => fuente.endsWith('.page.ts')));
  const servidas = new Set([...bySource.values()].flat().map(({ path }) => path));
  const perdidas = [...escritas].filter(([direccion]) => !servidas.has(direccion) && !PAGINAS_POR_VENIR.has(direccion));
  expect(perdidas).toEqual([]);
  expect([...PAGINAS_POR_VENIR].filter((pagina) => servidas.has(pagina) || !escritas.has(pagina))).toEqual([]);
});
