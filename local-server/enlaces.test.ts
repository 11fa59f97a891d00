import { readFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { expect, test } from 'vitest';
import { filesIn } from '../build/files.mts';
import { readPages } from '../build/pages.mts';
import { CONSEJOS } from '../src/assistant/chat-assistant/consejos';

const fuentes = ['src', 'local-server']
  .flatMap((carpeta) => filesIn(carpeta).map((archivo) => `${carpeta}/${archivo}`))
  .filter((fuente) => /\.tsx?$/.test(fuente) && !/\.test\./.test(fuente));

/** Addresses of pages, and of the two apps' folders. Their variable parts stand in `${}`. */
const DIRECCION = /\.?(?:\/(?:[\w-]|\$\{[^{}]*\})+)+\.html|(?<=["'`])\/(?:velmar|brivanta)\/(?=["'`?])/g;

/** The end of several addresses, by which the top panel knows their topic. */
const FINAL = '/alumnos.html';

/** Gives the address as the site has it. Only Velmar's own pages name each other from where they stand. */
const entera = (direccion: string) => direccion.replace(/^\./, '/velmar').replace(/\/$/, '/index.html');

/** Addresses in menus, links, scripts, notices, tours and answers, each with a source that has it. */
const escritas = new Map(
  fuentes.flatMap((fuente) =>
    [...readFileSync(fuente, 'utf8').matchAll(DIRECCION)].map(([direccion]) => [entera(direccion), fuente] as const),
  ),
);

const { bySource } = await readPages(fuentes.filter((fuente) => fuente.endsWith('.page.ts')));

test('every link leads to a page', () => {
  const servidas = [...bySource.values()].flat().map(({ path }) => path);
  const lleva = (direccion: string) => {
    const forma = new RegExp(`^${direccion.replaceAll('.', '\\.').replace(/\$\{[^{}]*\}/g, '[\\w-]+')}$`);
    return servidas.some((servida) => forma.test(servida));
  };
  expect([...escritas].filter(([direccion]) => direccion !== FINAL && !lleva(direccion))).toEqual([]);
});

/** Lists every whole text that can stand on this page, by its markup and by what its screen draws. */
function textosDe(ruta: string): Set<string> {
  const [fuente = '', paginas = []] =
    [...bySource].find(([, paginas]) => paginas.some(({ path }) => path === ruta)) ?? [];
  const marcado = paginas.map((pagina) => ('body' in pagina ? pagina.body.markup : ''));
  const dibujado = fuentes
    .filter((una) => una.startsWith(`${dirname(fuente)}/`))
    .map((una) => readFileSync(una, 'utf8'));
  return new Set([...marcado, ...dibujado].flatMap((texto) => texto.split(/[<>'`$}]/)));
}

test('tips name buttons that their pages have', () => {
  const perdidos = Object.entries(CONSEJOS).flatMap(([direccion, consejos]) => {
    const textos = textosDe(direccion.replace(/\?.*/, ''));
    const nombrados = consejos.flatMap(([texto]) => texto.split('"').filter((_, i) => i % 2));
    return nombrados.filter((nombre) => !textos.has(nombre)).map((nombre) => `${direccion}: ${nombre}`);
  });
  expect(perdidos).toEqual([]);
});
