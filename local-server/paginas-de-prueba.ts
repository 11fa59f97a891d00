import { readFileSync } from 'node:fs';
import { build, type Plugin } from 'esbuild';
import { isForServer, requestFor } from '../build/addresses.mts';
import { filesIn } from '../build/files.mts';
import { readPages } from '../build/pages.mts';
import type { Page } from '../src/pages/page';

/** Functions that scripts call to send a request. */
const PIDE = /\b(pedir|pedirConAvisos|intentar|traer|descargar|fetch|EventSource|crearContador)\d*\(/;
const DECLARACION = /^(?:var|let|const|function|async function) ([\w$]+)/;

/** Finds the addresses in a piece of script, also under their names there. Variable parts become `*`. */
function direccionesEn(parte: string, conNombre: Map<string, string[]>): string[] {
  let escrito = parte;
  for (let hondura = 0; hondura < 3; hondura++)
    escrito = escrito.replace(/\$\{([\w$]*)[^{}]*\}/g, (_, nombre: string) => conNombre.get(nombre)?.[0] ?? '*');
  const escritas = [...escrito.matchAll(/["'`](\/api\/[^"'`?]*)/g)].map(([, direccion = '']) => direccion);
  const nombradas = [...escrito.matchAll(/[\w$]+/g)].flatMap(([nombre]) => conNombre.get(nombre) ?? []);
  return [...escritas, ...nombradas];
}

/** Lists the requests of a script, as `PUT /api/alumnos/*`. */
function peticionesDe(guion: string): string[] {
  const conNombre = new Map<string, string[]>();
  const peticiones = new Set<string>();
  for (const parte of guion.split(/\n(?=[\w$"'(`[{!])/)) {
    const direcciones = direccionesEn(parte, conNombre);
    const [, nombre] = parte.match(DECLARACION) ?? [];
    if (!PIDE.test(parte)) {
      if (nombre && direcciones.length) conNombre.set(nombre, direcciones);
      continue;
    }
    const dichos = [...parte.matchAll(/"(GET|POST|PUT|PATCH|DELETE)"/g)].map(([, metodo]) => metodo);
    const metodos = dichos.length ? dichos : [/\bcuerpo\b/.test(parte) ? 'POST' : 'GET'];
    for (const direccion of direcciones) for (const metodo of metodos) peticiones.add(`${metodo} ${direccion}`);
  }
  return [...peticiones];
}

const ENTRADA_DE_MENU = /<a (class="sidebar-|role="menuitem")[^>]*>/g;

export interface PaginaLeida extends Page {
  /** Its markup without the menus, and the scripts that no page of another portal has. */
  texto: string;
  /** Requests of those scripts. */
  pide: string[];
  /** Requests of the scripts that it shares with other portals. */
  pideElMarco: string[];
}

/** Reads what a script fetches late as a part of that script. */
const conLoTardio: Plugin = {
  name: 'con-lo-tardio',
  setup({ onLoad }) {
    onLoad({ filter: /\/src\/.*\.ts$/ }, ({ path }) => {
      const tardios: string[] = [];
      const texto = readFileSync(path, 'utf8').replace(
        /(?<!typeof )import\(('\.[^']+')\)/g,
        (_, modulo) => `Promise.resolve(tardio${tardios.push(modulo)})`,
      );
      const importados = tardios.map((modulo, i) => `import * as tardio${i + 1} from ${modulo};`);
      return { contents: [...importados, texto].join('\n'), loader: 'ts' };
    });
  },
};

/** Reads every page of the site, with the requests of its scripts. */
export async function leerPaginas(): Promise<PaginaLeida[]> {
  const fuentes = filesIn('src').map((archivo) => `src/${archivo}`);
  const { bySource } = await readPages(fuentes.filter((fuente) => fuente.endsWith('.page.ts')));
  const paginas = [...bySource.values()].flat().filter((servida) => 'body' in servida);
  const entradas = fuentes.filter((fuente) => /\.entry\.tsx?$/.test(fuente) && !isForServer(fuente));
  const { outputFiles } = await build({
    entryPoints: entradas.map((entrada) => ({ in: entrada, out: requestFor(entrada).slice(1, -'.js'.length) })),
    outdir: '/',
    bundle: true,
    write: false,
    format: 'esm', // declarations begin their lines
    packages: 'external',
    plugins: [conLoTardio],
    external: ['/IMG/*', '/fuentes/*'],
    charset: 'utf8',
    logLevel: 'silent',
  });
  const guiones = new Map(outputFiles.map(({ path, text }) => [path, { text, pide: peticionesDe(text) }]));
  const portalesDe = (guion: string) =>
    new Set(paginas.filter(({ scripts }) => scripts.includes(guion)).map(({ portal }) => portal));
  const comunes = new Set([...guiones.keys()].filter((guion) => portalesDe(guion).size > 1));
  return paginas.map((pagina) => {
    const leer = (suyos: string[]) => suyos.flatMap((guion) => guiones.get(guion) ?? []);
    const propios = leer(pagina.scripts.filter((guion) => !comunes.has(guion)));
    return {
      ...pagina,
      texto: [pagina.body.markup.replace(ENTRADA_DE_MENU, ''), ...propios.map(({ text }) => text)].join('\n'),
      pide: propios.flatMap(({ pide }) => pide),
      pideElMarco: leer(pagina.scripts.filter((guion) => comunes.has(guion))).flatMap(({ pide }) => pide),
    };
  });
}
