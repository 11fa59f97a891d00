import type { Page, Request } from '@playwright/test';
import { CLAVES_AL_SALIR, CLAVES_DE_SESION } from '../../src/runtime/sesion/claves';
import { ponerEnTelefono } from './comun/apps';
import { expect, test } from './journey';
import { estadoDe } from './persona';

/** Gives the keys that a phone stores when somebody signs in. */
const recuerdoDe = (...cuenta: Parameters<typeof estadoDe>) =>
  Object.fromEntries(
    estadoDe(...cuenta).storageState.origins.flatMap(({ localStorage }) =>
      localStorage.map(({ name, value }) => [name, value]),
    ),
  );

const estado = (page: Page, direccion: string) => page.evaluate(async (una) => (await fetch(una)).status, direccion);

const guardadas = (page: Page) => page.evaluate(() => Object.keys(localStorage));

/** Collects the page's requests to addresses with this end, without the browser's own questions to other origins. */
function anotar(page: Page, final: string) {
  const peticiones: Request[] = [];
  page.on('request', (peticion) => {
    if (peticion.url().endsWith(final) && peticion.method() !== 'OPTIONS') peticiones.push(peticion);
  });
  return peticiones;
}

test('a staff page speaks as staff to its own server and to nobody else', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('admin');
  await page.goto('/admin/dashboard.html');
  const token = await page.evaluate(() => {
    localStorage.tesmor_profesor_token = 'de un profesor';
    return localStorage.tesmor_admin_token;
  });
  const propia = page.waitForRequest('**/api/user?propia');
  expect(await estado(page, '/api/user?propia')).toBe(200);
  expect(await (await propia).allHeaders()).toMatchObject({
    authorization: `Bearer ${token}`,
    'x-portal-role': 'admin',
    'x-tenant-id': 'orvic318',
  });

  await page.route('**/*otro.example/**', (ruta) => ruta.fulfill({ headers: { 'Access-Control-Allow-Origin': '*' } }));
  for (const ajena of [
    '//otro.example/api/x',
    `https://${new URL(escuela.url('personal')).hostname}.otro.example/api/x`,
  ]) {
    const peticion = page.waitForRequest(/otro\.example/);
    expect(await estado(page, ajena)).toBe(200);
    const cabeceras = Object.keys(await (await peticion).allHeaders());
    expect(cabeceras).toContain('accept');
    for (const secreta of ['authorization', 'x-portal-role', 'x-tenant-id', 'cookie']) {
      expect(cabeceras).not.toContain(secreta);
    }
  }
});

test.describe('in the phone app', () => {
  test('the first request of a page already carries the session that the phone remembers', async ({
    abrirPortal,
    escuela,
  }) => {
    const page = await abrirPortal('alumno');
    const recuerdo = recuerdoDe(escuela, 'alumno', 'orvic318');
    await ponerEnTelefono(page, { preferencias: recuerdo });
    await page.addInitScript(() => document.addEventListener('DOMContentLoaded', () => fetch('/api/user?primera')));
    const primera = page.waitForResponse('**/api/user?primera');
    await page.goto('/alumnos/dashboard.html');
    const respuesta = await primera;
    expect(respuesta.url()).toBe(`${escuela.origenCentral}/api/user?primera`);
    expect(respuesta.status()).toBe(200);
    expect(await respuesta.request().allHeaders()).toMatchObject({
      authorization: `Bearer ${recuerdo.tesmor_alumno_token}`,
      'x-portal-role': 'alumno',
      'x-client-platform': 'tesmor-movil',
    });
  });

  test('a sign-out leaves nothing of the session, but the school and the device', async ({ abrirPortal, escuela }) => {
    const page = await abrirPortal('alumno');
    const telefono = await ponerEnTelefono(page, {
      preferencias: { ...recuerdoDe(escuela, 'alumno', 'orvic318'), tesmor_device_id: 'aparato' },
    });
    await page.goto('/index.html?logout=true');
    await expect.poll(() => guardadas(page)).toEqual(expect.arrayContaining(['tesmor_device_id', 'tesmor_tenant_id']));
    const quedan = [...(await guardadas(page)), ...Object.keys(await telefono.preferencias())];
    expect(quedan.filter((clave) => CLAVES_DE_SESION.some((una) => una === clave))).toEqual([]);
  });

  test('an expired session is renewed once for all the requests that it stopped', async ({ entrarComo, escuela }) => {
    escuela.sesiones.duracion = 3_600_000; // over before the day is
    const page = await entrarComo('docente');
    await ponerEnTelefono(page);
    await page.goto('/profesor/dashboard.html');
    const renovaciones = anotar(page, '/api/v2/auth/refresh');
    escuela.reloj.avanzar(escuela.sesiones.duracion);
    const estados = page.evaluate(() =>
      Promise.all(['/api/user?a', '/api/user?b'].map(async (direccion) => (await fetch(direccion)).status)),
    );
    expect(await estados).toEqual([200, 200]);
    expect(renovaciones).toHaveLength(1);

    await page.route('**/api/v2/auth/refresh', (ruta) => ruta.abort());
    escuela.reloj.avanzar(escuela.sesiones.duracion);
    expect(await estado(page, '/api/user')).toBe(401);
  });
});

test('in a browser a refused request is not repeated', async ({ entrarComo, escuela }) => {
  const page = await entrarComo('docente');
  await page.goto('/profesor/dashboard.html');
  escuela.reloj.avanzar(escuela.sesiones.duracion);
  const peticiones = anotar(page, '/api/user?una');
  expect(await estado(page, '/api/user?una')).toBe(401);
  expect(peticiones).toHaveLength(1);
});

test('a server that does not answer keeps nobody signed in', async ({ entrarComo }) => {
  const page = await entrarComo('tutor');
  await page.goto('/tutor/dashboard.html');
  await page.addScriptTag({ url: '/js/tesmor-auth-client.js' });
  const colgada = page.waitForRequest('**/api/v2/auth/logout');
  await page.route('**/logout', () => {});
  await page.evaluate(() => void window.TesmorAuthClient?.logout());
  await colgada;
  await page.clock.fastForward(5000);
  await page.waitForURL('/index.html');
  const quedan = await guardadas(page);
  expect(quedan.filter((clave) => CLAVES_AL_SALIR.some((una) => una === clave))).toEqual([]);
  expect(quedan).toContain('tesmor_tenant_id');
});
