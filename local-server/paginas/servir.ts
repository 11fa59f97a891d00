import { randomUUID } from 'node:crypto';
import { existsSync, readdirSync } from 'node:fs';
import type { IncomingHttpHeaders } from 'node:http';
import { resolve } from 'node:path';
import servirArchivos from '@fastify/static';
import type { FastifyInstance } from 'fastify';
import { outputFolder } from '../../build/output-folder.mjs';
import { ETIQUETAS_RESERVADAS } from '../../src/runtime/ajustes';
import type { Servicio } from '../area';
import { servirMuestrario } from '../muestrario/servir';
import { Rechazo } from '../respuestas';
import { servirPaginaLocal } from './local';
import { paginaSimulada, servirSimuladores } from './simuladores';

const RAIZ = resolve(outputFolder);
const UN_ANIO = 365 * 86400;
const UN_DIA = 'max-age=86400';
const SIEMPRE = 'max-age=31536000, immutable';
/** Addresses that the build has named after their content: another content has another one. */
const CON_VERSION = /^\/v\/[0-9a-f]{10}\/|^\/(velmar\/)?assets\/[\w-]+-[0-9a-f]{10}\.\w+$/;
const CAMBIA_POCO = /^\/(kits|IMG)\/|\.(woff2?|png|jpe?g|webp|svg|ico)$/;

/** Lists the built files by their addresses. Letter case counts, also on disks where it doesn't. */
function crearCatalogo() {
  let archivos = new Set<string>();
  const leer = () => {
    const nombres = existsSync(RAIZ) ? readdirSync(RAIZ, { recursive: true, encoding: 'utf8' }) : [];
    archivos = new Set(nombres.map((nombre) => `/${nombre.replaceAll('\\', '/')}`));
  };
  return {
    tiene(direccion: string) {
      if (!archivos.has(direccion)) leer();
      return archivos.has(direccion);
    },
    parecida: (direccion: string) => [...archivos].find((archivo) => archivo.toLowerCase() === direccion.toLowerCase()),
  };
}

/** Tells a host whose first label names no school of ours, as `orvic318.docente.localhost` names one. */
const nombraOtraEscuela = (anfitrion: string, { escuelas }: Servicio) => {
  const [etiqueta = '', ...resto] = anfitrion.split('.');
  const esConocida = ETIQUETAS_RESERVADAS.has(etiqueta) || escuelas.instituciones.some(({ id }) => id === etiqueta);
  return resto.at(-1) === 'localhost' && !esConocida;
};

/** Tells Velmar's own host: the app's folder also stands at its root. */
const esDeVelmar = (anfitrion: string) => anfitrion.startsWith('velmar.');

/** Tells whether somebody opens the address, rather than a page fetching it for itself. */
const esDocumento = ({ accept = '' }: IncomingHttpHeaders) => accept.includes('text/html');

/** Says only once what a page asks for in vain. */
function crearQuejas() {
  const dichas = new Set<string>();
  return (queja: string) => {
    if (!dichas.has(queja)) console.warn(queja);
    dichas.add(queja);
  };
}

/** Serves the built site, and answers 404 for everything that no area knows. */
export async function servirPaginas(servidor: FastifyInstance, servicio: Servicio) {
  await servidor.register(servirArchivos, { root: RAIZ, serve: false, cacheControl: false });
  servirMuestrario(servidor);
  servirSimuladores(servidor);
  servirPaginaLocal(servidor, servicio);
  const catalogo = crearCatalogo();
  const quejarse = crearQuejas();

  servidor.setNotFoundHandler(async (peticion, respuesta) => {
    const { method, url, hostname, headers, cookies } = peticion;
    const camino = decodeURIComponent(new URL(`http://localhost${url}`).pathname);
    if (camino.startsWith('/api/') || !['GET', 'HEAD'].includes(method)) {
      quejarse(`Nothing in rutas/ answers ${method} ${camino}`);
      throw new Rechazo('NO_DISPONIBLE', 'Esta función aún no está disponible en el servidor local.');
    }
    if (camino === '/velmar') return respuesta.redirect(url.replace('/velmar', '/velmar/'));
    const carpeta = esDeVelmar(hostname) ? '/velmar' : '';
    const archivo = `${carpeta}${camino}${camino.endsWith('/') ? 'index.html' : ''}`;
    if (!catalogo.tiene(archivo)) {
      const parecida = catalogo.parecida(archivo);
      quejarse(`No such page: ${camino}${parecida ? `. Did you mean ${parecida}?` : ''}`);
      respuesta.code(404).header('Cache-Control', 'no-store');
      if (!esDocumento(headers)) return respuesta.type('text/plain; charset=utf-8').send('Este archivo no existe.');
      return respuesta.sendFile('/404.html');
    }
    if (archivo.endsWith('.html')) {
      if (nombraOtraEscuela(hostname, servicio)) return respuesta.code(404).sendFile('/404-tenant.html');
      if (!cookies.local_navegador)
        respuesta.setCookie('local_navegador', randomUUID(), { path: '/', httpOnly: true, maxAge: UN_ANIO });
      respuesta.header('Content-Security-Policy', "frame-ancestors 'none'"); // as the schools' web servers do
      const simulada = await paginaSimulada(RAIZ + archivo, cookies);
      if (simulada) return respuesta.type('text/html').send(simulada);
    }
    const sinVersion = CAMBIA_POCO.test(archivo) ? UN_DIA : 'no-cache';
    respuesta.header('Cache-Control', CON_VERSION.test(camino) ? SIEMPRE : sinVersion);
    if (camino === '/service-worker.js') respuesta.header('Service-Worker-Allowed', '/');
    return respuesta.sendFile(archivo);
  });
}
