import { execFile } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import { promisify } from 'node:util';
import type { FastifyInstance } from 'fastify';
import { outputFolder } from '../../build/output-folder.mjs';

const DIRECCIONES = [
  '/muestrario.html',
  '/muestrario-oscuro.html',
  '/js/muestrario.js',
  '/admin/modelo/alumnos.html',
  '/admin/modelo-oscuro/alumnos.html',
  '/js/pantalla-modelo.js',
];

type Textos = Record<string, string>;

/** Keeps the built pages, which take seconds: servers that run side by side, as the journeys' do, share them. */
const ARMADO = 'node_modules/.cache/local-server/muestrario.json';

async function armar(version: string): Promise<Textos> {
  const guardado = await readFile(ARMADO, 'utf8').then(JSON.parse, () => undefined);
  if (guardado?.version === version) return guardado.textos;
  const orden = ['--import', 'tsx', 'local-server/muestrario/armar.mts'];
  const { stdout } = await promisify(execFile)(process.execPath, orden, { maxBuffer: 32 * 2 ** 20 });
  const textos = JSON.parse(stdout);
  await mkdir(dirname(ARMADO), { recursive: true });
  await writeFile(`${ARMADO}.${process.pid}`, JSON.stringify({ version, textos }));
  await rename(`${ARMADO}.${process.pid}`, ARMADO);
  return textos;
}

/** Names the site that the pages belong to, and when any of their sources was last written. */
function versionActual() {
  const escritos = [outputFolder, 'src', 'local-server/muestrario'].flatMap((carpeta) =>
    readdirSync(carpeta, { recursive: true, encoding: 'utf8' }).map(
      (nombre) => statSync(`${carpeta}/${nombre}`).mtimeMs,
    ),
  );
  return `${outputFolder} ${Math.max(...escritos)}`;
}

/**
 * Serves every component of the service in every state, which a page's look is compared with, and the staff screen that
 * others are copied from. Both are built anew when a source has changed.
 */
export function servirMuestrario(servidor: FastifyInstance) {
  let armado: { version: string; textos: Promise<Textos> } | undefined;
  for (const direccion of DIRECCIONES)
    servidor.get(direccion, async (_, respuesta) => {
      const version = versionActual();
      if (armado?.version !== version) armado = { version, textos: armar(version) };
      const textos = await armado.textos;
      return respuesta.type(direccion.endsWith('.js') ? 'text/javascript' : 'text/html').send(textos[direccion]);
    });
}
