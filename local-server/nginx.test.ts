/*
 * Runs the configuration in docs/nginx.conf inside a real nginx, with the local school server
 * behind it, and checks what a browser would get from the pair. Setup writes a tiny site, a
 * self-signed certificate and an adapted copy of the configuration into one temporary folder, then
 * waits until nginx answers. The tests share that folder, the school and the nginx process, and
 * send their requests through one helper that picks the virtual host by its Host header. Where
 * nginx can't be run, the whole group is skipped.
 */
import { type ChildProcess, spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import type { IncomingMessage } from 'node:http';
import { request } from 'node:https';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { text } from 'node:stream/consumers';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { iniciar, type ServidorLocal } from './arranque';
import { abrirEscuela } from './servidor';

/**
 * nginx often sits in /usr/sbin, which the PATH of an ordinary user may leave out.
 */
const env = { ...process.env, PATH: `${process.env.PATH}:/usr/sbin` };
/**
 * A command that can't be found leaves a null status instead of throwing, so this turns false and
 * the group is skipped.
 */
const hayNginx = spawnSync('nginx', ['-v'], { env }).status === 0;

/**
 * Each file holds a different text, so the body of an answer alone tells which file nginx chose.
 */
const SITIO = {
  'index.html': 'entrada',
  '404.html': 'no existe',
  'conocenos.html': 'para escuelas',
  'instalar-app.html': 'instalador',
  'service-worker.js': 'trabajador',
  'v/0eefdb58cb/js/login.js': 'guion',
  'velmar/index.html': 'agenda',
  'velmar/assets/app-0eefdb58cb.js': 'parte',
};

/**
 * Port 0 lets the system pick a free one. The listener is closed again because nginx has to bind
 * that port itself.
 */
async function puertoLibre(): Promise<number> {
  const servidor = createServer().listen(0);
  await once(servidor, 'listening');
  const { port } = servidor.address() as { port: number };
  servidor.close();
  return port;
}

describe.runIf(hayNginx)('the web server of docs/nginx.conf', () => {
  let carpeta: string;
  let escuela: ServidorLocal;
  let nginx: ChildProcess;
  let puerto: number;

  /** Asks the web server as the browser of somebody who is at this host. */
  async function pedir(anfitrion: string, path: string, cuerpo?: string): Promise<IncomingMessage> {
    const headers = { host: `${anfitrion}.tesmor.example` };
    const method = cuerpo === undefined ? 'GET' : 'POST';
    // No host is given, so the connection goes to localhost and only the header names the site.
    // The certificate is self-signed, hence the check turned off. A failed connection makes `once`
    // reject, which the wait in the setup relies on.
    const peticion = request({ port: puerto, path, method, headers, rejectUnauthorized: false }).end(cuerpo);
    const [respuesta] = await once(peticion, 'response');
    return respuesta;
  }

  beforeAll(async () => {
    carpeta = mkdtempSync(join(tmpdir(), 'nginx-'));
    // The school has to listen before the configuration is written, since its real address goes in
    // there.
    escuela = await iniciar({ puerto: 0, pruebas: true });
    puerto = await puertoLibre();
    for (const [archivo, texto] of Object.entries(SITIO)) {
      mkdirSync(dirname(join(carpeta, 'sitio', archivo)), { recursive: true });
      writeFileSync(join(carpeta, 'sitio', archivo), texto);
    }
    const llave = ['-keyout', join(carpeta, 'privkey.pem'), '-out', join(carpeta, 'fullchain.pem')];
    spawnSync('openssl', ['req', '-x509', '-newkey', 'rsa:2048', '-nodes', '-subj', '/CN=tesmor.example', ...llave]);
    // Each pair is applied in turn to the text of the configuration. Patterns with `g` change all
    // their matches, the two `listen` ones just the first. Logs and certificates end up in the
    // temporary folder, where the last test reads the logs.
    const propia = [
      [/\/srv\/tesmor/g, join(carpeta, 'sitio')],
      [/\/etc\/ssl\/tesmor|\/var\/log\/nginx/g, carpeta],
      [/127\.0\.0\.1:8090/g, new URL(escuela.origen).host],
      [/listen 80;/, `listen ${await puertoLibre()};`],
      [/listen 443 /, `listen ${puerto} `],
    ] as const;
    const conf = propia.reduce((texto, [de, a]) => texto.replace(de, a), readFileSync('docs/nginx.conf', 'utf8'));
    // Its own folders for what comes in: as root it would take those of a server that runs here.
    const entrantes = ['client_body', 'proxy', 'fastcgi', 'uwsgi', 'scgi']
      .map((de) => `${de}_temp_path ${join(carpeta, de)};`)
      .join(' ');
    // As root, nginx would hand its workers to another user, who can't enter a folder that
    // `mkdtempSync` made for its owner alone; `user root;` prevents that. With `daemon off` the
    // spawned process stays the server itself, so killing it later stops nginx.
    writeFileSync(
      join(carpeta, 'nginx.conf'),
      `${process.getuid?.() === 0 ? 'user root;' : ''} daemon off; pid ${carpeta}/pid; events {} http { ${entrantes} ${conf} }`,
    );
    nginx = spawn('nginx', ['-c', join(carpeta, 'nginx.conf'), '-e', join(carpeta, 'error.log')], { env });
    // Tries again while connections are refused, for up to 15 seconds.
    await vi.waitFor(() => pedir('portal', '/'), 15_000);
  });

  afterAll(async () => {
    nginx.kill();
    // Waits for nginx to end before its folder is deleted, as it still has its logs open there.
    await once(nginx, 'exit');
    await escuela.cerrar();
    rmSync(carpeta, { recursive: true });
  });

  const SIEMPRE = 'public, max-age=31536000, immutable';

  // Columns are host label, path, status, Cache-Control and body. An unknown version must give 404
  // with `no-store`, or a browser could keep the failure for a file that appears later. The last
  // row is answered by the school, and shows that the same security headers hold for what is
  // passed on.
  test.each([
    ['portal', '/', 200, 'no-cache', 'entrada'],
    ['portal', '/instalar-app', 200, 'no-cache', 'instalador'],
    ['portal', '/service-worker.js', 200, 'no-cache', 'trabajador'],
    ['portal', '/v/0eefdb58cb/js/login.js', 200, SIEMPRE, 'guion'],
    ['portal', '/v/1111111111/js/login.js', 404, 'no-store', 'no existe'],
    ['portal', '/velmar/assets/app-0eefdb58cb.js', 200, SIEMPRE, 'parte'],
    ['velmar', '/', 200, 'no-cache', 'agenda'],
    ['velmar', '/assets/app-0eefdb58cb.js', 200, SIEMPRE, 'parte'],
    ['www', '/', 200, 'no-cache', 'para escuelas'],
    ['portal', '/api/user', 401, 'no-store', expect.stringContaining('"success":false')],
  ])('%s answers %s with %i, and says how long it holds', async (anfitrion, camino, estado, dura, texto) => {
    const respuesta = await pedir(anfitrion, camino);
    expect({
      estado: respuesta.statusCode,
      dura: respuesta.headers['cache-control'],
      marcos: respuesta.headers['content-security-policy'],
      cifrado: respuesta.headers['strict-transport-security'],
      texto: await text(respuesta),
    }).toEqual({ estado, dura, marcos: "frame-ancestors 'none'", cifrado: 'max-age=31536000', texto });
  });

  test('all that the school answers outside of /api/ is asked of it', async () => {
    // Keys read as a method, a space and a path. A key such as `GET /cosa/:id` becomes `/cosa/x`,
    // and paths under /api/ or /__local/ are dropped.
    const caminos = [...abrirEscuela(escuela, escuela.escuelas.principal).keys()]
      .map((direccion) => direccion.replace(/:\w+/, 'x').split(' ')[1] ?? '')
      .filter((camino) => !/^\/(api|__local)\//.test(camino));
    // Without this, an empty list would let the loop below pass without asking anything.
    expect(caminos).toContain('/verificar-certificado');
    // `no existe` is the text of the site's own 404.html: getting it means that nginx looked for a
    // file instead of asking the school.
    for (const camino of caminos) expect(await text(await pedir('portal', camino)), camino).not.toBe('no existe');
  });

  test("pages hear the hour of the school's server", async () => {
    // nginx by default puts its own Date on proxied answers, so only a header passed through can
    // show this day.
    escuela.reloj.poner('2026-10-13T10:20:00');
    const { headers } = await pedir('portal', '/api/user');
    expect(headers.date).toMatch(/^Tue, 13 Oct 2026/);
  });

  test('a file of 25 MB gets to the school', async () => {
    // Sends 35 × 1,048,576 = 36,700,160 bytes. The JSON refusal has to come from the school, not
    // from a size limit in nginx.
    const respuesta = await pedir('portal', '/api/user', 'x'.repeat(35 * 2 ** 20));
    expect(await text(respuesta)).toContain('"success":false');
  });

  test('live events arrive at once, and their session stays out of the logs', async () => {
    const { cuenta } = escuela.escuelas.cuenta('admin');
    const { accessToken } = escuela.sesiones.abrir('orvic318', cuenta);
    const oyente = await pedir('portal', `/api/v1/events/stream?token=${accessToken}`);
    escuela.canales.enviar('aviso', { de: 'prueba' }, { escuela: 'orvic318' });
    let oido = '';
    // Reads until the event shows up. Were nginx to hold the stream back in a buffer, this loop
    // would wait until the test times out.
    for await (const parte of oyente) {
      oido += parte;
      if (oido.includes('prueba')) break;
    }
    // nginx logs a request when it ends, so the stream has to be closed before its line can be
    // expected.
    oyente.destroy();
    const registros = () => ['tesmor.log', 'error.log'].map((archivo) => readFileSync(join(carpeta, archivo), 'utf8'));
    await vi.waitFor(() => expect(registros()[0]).toContain('/api/v1/events/stream'));
    // Comes after the wait on purpose: before the request is logged, the absence of the token
    // would prove nothing.
    expect(registros().join()).not.toContain(accessToken);
  });
});
