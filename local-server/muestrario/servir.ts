import { execFile } from 'node:child_process';
import { promisify } from 'node:util';
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { sinVersion } from '../../src/runtime/version-de-archivo';
import { leerArmado, type Textos, versionActual } from './armado';

const DIRECCIONES = [
  '/muestrario.html',
  '/muestrario-oscuro.html',
  '/js/muestrario.js',
  '/admin/modelo/alumnos.html',
  '/admin/modelo-oscuro/alumnos.html',
  '/js/pantalla-modelo.js',
  '/js/pantalla-modelo/:parte',
];

async function armar(version: string): Promise<Textos> {
  const guardado = leerArmado(version);
  if (guardado) return guardado;
  await promisify(execFile)(process.execPath, ['--import', 'tsx', 'local-server/muestrario/armar.mts', version]);
  return leerArmado(version) ?? {};
}

/**
 * Serves every component of the service in every state, which a page's look is compared with, and the staff screen that
 * others are copied from. Both are built anew when a source has changed.
 */
export function servirMuestrario(servidor: FastifyInstance) {
  let armado: { version: string; textos: Promise<Textos> } | undefined;
  for (const direccion of DIRECCIONES) {
    const contestar = async ({ url }: FastifyRequest, respuesta: FastifyReply) => {
      const version = versionActual();
      if (armado?.version !== version) armado = { version, textos: armar(version) };
      const textos = await armado.textos;
      const archivo = sinVersion(url.replace(/\?.*/, ''));
      return respuesta.type(archivo.endsWith('.js') ? 'text/javascript' : 'text/html').send(textos[archivo]);
    };
    servidor.get(direccion, contestar);
    servidor.get(`/v/:version${direccion}`, contestar);
  }
}
