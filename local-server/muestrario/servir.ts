import { execFile } from 'node:child_process';
import { readdirSync, statSync } from 'node:fs';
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

async function armar(): Promise<Record<string, string>> {
  const orden = ['--import', 'tsx', 'local-server/muestrario/armar.mts'];
  const { stdout } = await promisify(execFile)(process.execPath, orden, { maxBuffer: 32 * 2 ** 20 });
  return JSON.parse(stdout);
}

/** When something that they are made of was last written. */
const ultimoCambio = () =>
  Math.max(
    ...[outputFolder, 'src', 'local-server/muestrario'].flatMap((carpeta) =>
      readdirSync(carpeta, { recursive: true, encoding: 'utf8' }).map(
        (nombre) => statSync(`${carpeta}/${nombre}`).mtimeMs,
      ),
    ),
  );

/**
 * Every component of the service in every state, and the staff screen that others are copied from: what a page's look is
 * compared with. Built anew when a source has changed.
 */
export function servirMuestrario(servidor: FastifyInstance) {
  let armado: { cambio: number; textos: Promise<Record<string, string>> } | undefined;
  for (const direccion of DIRECCIONES)
    servidor.get(direccion, async (_, respuesta) => {
      const cambio = ultimoCambio();
      if (armado?.cambio !== cambio) armado = { cambio, textos: armar() };
      const textos = await armado.textos;
      return respuesta.type(direccion.endsWith('.js') ? 'text/javascript' : 'text/html').send(textos[direccion]);
    });
}
