import type { FastifyInstance, FastifyRequest } from 'fastify';
import { HOSTS_ESCRITORIO } from '../src/runtime/ajustes';

const CABECERAS = [
  'Accept',
  'Authorization',
  'Content-Type',
  'X-Client-Platform',
  'X-Device-Id',
  'X-Portal-Role',
  'X-Target-App',
  'X-Tenant-ID',
];

/** Tells the shells' pages by their schemes or hosts. No other origin's pages may read what is answered here. */
function esArmazon(origen: string): boolean {
  if (!URL.canParse(origen)) return false;
  const { protocol, hostname } = new URL(origen);
  if (protocol === 'https:' && HOSTS_ESCRITORIO.has(hostname)) return true;
  return !protocol.startsWith('http') || /^(.+\.)?localhost$|^127\.0\.0\.1$/.test(hostname);
}

/** Tells a request of a shell's page. Hosts alone count: where a web server ends TLS, the scheme differs here. */
export const vieneDeUnArmazon = ({ headers: { origin, host } }: Pick<FastifyRequest, 'headers'>): boolean =>
  origin !== undefined && esArmazon(origin) && new URL(origin).host !== host;

/** Lets the phone shell and the desktop shell, whose pages come from elsewhere, call the service. */
export function abrirALosArmazones(servidor: FastifyInstance) {
  servidor.addHook('onRequest', async ({ method, headers }, respuesta) => {
    const { origin } = headers;
    if (!origin || !esArmazon(origin)) return;
    respuesta.headers({
      'Access-Control-Allow-Origin': origin,
      'Access-Control-Allow-Credentials': 'true',
      'Access-Control-Expose-Headers': 'Content-Disposition, Date',
      Vary: 'Origin',
    });
    if (method !== 'OPTIONS') return;
    return respuesta
      .headers({
        'Access-Control-Allow-Methods': 'GET, POST, PUT, PATCH, DELETE',
        'Access-Control-Allow-Headers': CABECERAS.join(', '),
        'Access-Control-Max-Age': '600',
      })
      .code(204)
      .send();
  });
}
