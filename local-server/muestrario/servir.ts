import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import type { FastifyInstance } from 'fastify';

async function armar(): Promise<Record<string, string>> {
  const orden = ['--import', 'tsx', 'local-server/muestrario/armar.mts'];
  const { stdout } = await promisify(execFile)(process.execPath, orden, { maxBuffer: 32 * 2 ** 20 });
  return JSON.parse(stdout);
}

/** Every component of the service in every state: what a page's look is compared with. Built anew at each visit. */
export function servirMuestrario(servidor: FastifyInstance) {
  let textos: Record<string, string> = {};
  for (const direccion of ['/muestrario.html', '/muestrario-oscuro.html'])
    servidor.get(direccion, async (_, respuesta) => {
      textos = await armar();
      return respuesta.type('text/html').send(textos[direccion]);
    });
  servidor.get('/js/muestrario.js', (_, respuesta) =>
    respuesta.type('text/javascript').send(textos['/js/muestrario.js'] ?? ''),
  );
}
