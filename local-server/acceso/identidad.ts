import type { FastifyReply, FastifyRequest } from 'fastify';
import { MARCA_TELEFONO } from '../../src/runtime/ajustes';
import type { Portal } from '../modelo/tipos';
import { vieneDeUnArmazon } from '../origenes';
import { PROMETIDO, type Sesiones } from './sesiones';

/** Names of the cookies that carry each portal's token. */
export const GALLETAS: Record<Portal, string[]> = {
  personal: ['tesmor_admin_token', 'token'],
  profesor: ['tesmor_profesor_token'],
  alumno: ['tesmor_alumno_token'],
  tutor: ['tesmor_tutor_token'],
};
const PORTALES = Object.keys(GALLETAS) as Portal[];
const TODAS = Object.values(GALLETAS).flat();

/** Reads `X-Portal-Role`, which names staff `admin`, and `personal` while they sign in. */
export const portalDeCabecera = (rol: unknown) =>
  rol === 'admin' ? 'personal' : PORTALES.find((portal) => portal === rol);

const CARPETAS: [string, Portal][] = [
  ['/admin', 'personal'],
  ['/profesor', 'profesor'],
  ['/alumno', 'alumno'],
  ['/tutor', 'tutor'],
];

function portalDePagina(referencia = ''): Portal | undefined {
  const camino = URL.canParse(referencia) ? new URL(referencia).pathname : '';
  return CARPETAS.find(([carpeta]) => camino.startsWith(carpeta))?.[1];
}

export const galletaDe = ({ cookies }: Pick<FastifyRequest, 'cookies'>, portal?: Portal) =>
  (portal ? GALLETAS[portal] : TODAS).map((nombre) => cookies[nombre]).find(Boolean);

/** Gives the token in `Authorization`, whoever issued it. */
export const portadorDe = ({ headers }: Pick<FastifyRequest, 'headers'>): string | undefined =>
  headers.authorization?.replace(/^Bearer\s*/i, '') || undefined;

/**
 * Gives the token that a request shows. Event streams, the worker, the kiosk and file downloads can only send cookies,
 * and a browser may hold those of several portals: the page that asks tells which one counts.
 */
export function tokenDe(peticion: FastifyRequest): string | undefined {
  const { headers, cookies, query, url } = peticion;
  const portador = portadorDe(peticion);
  if (portador) return portador;
  const portal = portalDeCabecera(headers['x-portal-role']) ?? portalDePagina(headers.referer);
  const galleta = galletaDe({ cookies }, portal);
  if (galleta) return galleta;
  return url.startsWith('/api/v1/events/stream') ? (query as { token?: string }).token : undefined;
}

/** Gives the id of the session in which a request comes. */
export const sesionDe = (sesiones: Sesiones, peticion: FastifyRequest) =>
  sesiones.leer(tokenDe(peticion) ?? '')?.sesion;

/** Tells whether somebody asks in a colleague's place. */
export const esAsistida = (sesiones: Sesiones, peticion: FastifyRequest): boolean =>
  sesiones.propio(tokenDe(peticion) ?? '') !== undefined;

/** Gives the device that a request names, by the id that it got at its first sign-in. */
export const equipoDe = ({ headers }: Pick<FastifyRequest, 'headers'>) => headers['x-device-id']?.toString();

const GALLETA_DEL_EQUIPO = 'equipo';

/** Gives the id of the device that asks. Its cookie has it also where the browser has emptied what the page stored. */
export const idDelEquipo = ({ cookies }: Pick<FastifyRequest, 'cookies'>, segunLaPagina: unknown): string =>
  cookies[GALLETA_DEL_EQUIPO] || String(segunLaPagina || '');

export const recordarEquipo = (respuesta: FastifyReply, id: string) =>
  respuesta.setCookie(GALLETA_DEL_EQUIPO, id, {
    path: '/api',
    httpOnly: true,
    sameSite: 'lax',
    secure: 'auto',
    maxAge: 365 * 24 * 60 * 60,
  });

export const esDelTelefono = ({ headers }: Pick<FastifyRequest, 'headers'>) =>
  headers['x-client-platform'] === MARCA_TELEFONO;

/**
 * Sets cookies that pages can read: their sign-out expires them, also without a network. On a shared computer they go
 * when the browser is closed.
 */
export function ponerGalletas(respuesta: FastifyReply, portal: Portal, token: string) {
  const dura = PROMETIDO[portal];
  const comun = { path: '/', maxAge: dura && dura / 1000, ...alcance(respuesta) };
  for (const nombre of GALLETAS[portal]) respuesta.setCookie(nombre, token, comun);
}

export function quitarGalletas(respuesta: FastifyReply, portal?: Portal) {
  for (const nombre of portal ? GALLETAS[portal] : TODAS)
    respuesta.clearCookie(nombre, { path: '/', ...alcance(respuesta) });
}

/**
 * Lets cookies go along with what the shells' pages ask, from an origin of their own. Nobody else's pages get them:
 * another site could act for whoever is signed in.
 */
const alcance = ({ request }: FastifyReply) =>
  vieneDeUnArmazon(request)
    ? ({ sameSite: 'none', secure: true } as const)
    : ({ sameSite: 'lax', secure: 'auto' } as const);
