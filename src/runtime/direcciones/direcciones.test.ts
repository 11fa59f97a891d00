import { beforeEach, describe, expect, test } from 'vitest';
import { ORIGEN_CENTRAL } from '../ajustes';
import { abrirPagina, enElTelefono } from '../pagina-de-prueba';
import { esAppDelTelefono, esAppMovil, isNativeHost } from './anfitrion';
import { enlaceSeguro } from './enlace';
import {
  direccionEnLaApp,
  esOrigenDeConfianza,
  getTesmorApiBaseUrl,
  origenDelServicio,
  origenParaEntrar,
} from './origen';
import { direccionParaEntrar, escuelaDelHost, resolveApiUrl } from './resolver';

const ESCUELA = 'https://orvic318.tesmor.example';
const SIN_SERVIR = 'https://secundaria7.tesmor.example';

beforeEach(() => abrirPagina('https://secundaria7.tesmor.example/admin/alumnos.html'));

test.each([
  ['https://secundaria7.tesmor.example/', { shell: false, app: false, telefono: false }],
  ['http://localhost:8080/', { shell: false, app: false, telefono: false }],
  ['http://localhost/', { shell: true, app: true, telefono: false }],
  ['https://desktop.tesmor.example.mx/', { shell: true, app: false, telefono: false }],
  ['tesmor://pagina/', { shell: true, app: true, telefono: true }],
])('%s is told apart', (direccion, esperado) => {
  abrirPagina(direccion);
  expect({ shell: isNativeHost(), app: esAppMovil(), telefono: esAppDelTelefono() }).toEqual(esperado);
});

test.each([
  ['orvic318.tesmor.example', ESCUELA, ESCUELA],
  ['HTTPS://Orvic318.tesmor.example.mx/api/x', ESCUELA, ESCUELA],
  ['https://orvic318.tesmor.example:8443/x', `${ESCUELA}:8443`, `${ESCUELA}:8443`],
  [SIN_SERVIR, ORIGEN_CENTRAL, ORIGEN_CENTRAL],
  ['https://otro.example', '', ORIGEN_CENTRAL],
  ['https://orvic318tesmor.example', '', ORIGEN_CENTRAL],
  ['http://orvic318.tesmor.example', '', ''],
  ['https://', '', ''],
  [null, '', ''],
])('a stored server %s becomes an origin of the service', (guardado, enPortal, enAcceso) => {
  expect(origenDelServicio(guardado)).toBe(enPortal);
  expect(origenParaEntrar(guardado)).toBe(enAcceso);
});

test.each([
  [ESCUELA, true],
  [`${SIN_SERVIR}/x`, true],
  ['https://tesmor.example', false],
  ['https://www.tesmor.example', false],
  ['https://orvic318.tesmor.example.mx', false],
  ['https://tesmor.example.otro.example', false],
  ['http://orvic318.tesmor.example', false],
  ['no es una dirección', false],
])('%s is trusted with a sign-in: %s', (direccion, confiable) => {
  expect(esOrigenDeConfianza(direccion)).toBe(confiable);
});

describe('API origin', () => {
  test('is the page on the web and the hub in the phone app or a file', () => {
    expect(getTesmorApiBaseUrl()).toBe(SIN_SERVIR);
    enElTelefono();
    expect(getTesmorApiBaseUrl()).toBe(ORIGEN_CENTRAL);
    abrirPagina('file:///index.html');
    expect(getTesmorApiBaseUrl()).toBe(ORIGEN_CENTRAL);
  });

  test.each([
    [`${ESCUELA}/api/desktop/`, ESCUELA],
    ['https://otro.example/api', ORIGEN_CENTRAL],
  ])('is the one that the Windows app names: %s', (apiBaseUrl, origen) => {
    globalThis.__TESMOR_DESKTOP_ENV__ = { apiBaseUrl };
    expect(getTesmorApiBaseUrl()).toBe(origen);
  });
});

test.each([
  ['/api/alumnos?x=1', `${ORIGEN_CENTRAL}/api/alumnos?x=1`],
  [`${SIN_SERVIR}/api/user`, `${ORIGEN_CENTRAL}/api/user`],
  ['http://localhost/api/user', `${ORIGEN_CENTRAL}/api/user`],
  ['https://desktop.tesmor.example.mx/api/user', `${ORIGEN_CENTRAL}/api/user`],
  ['https://otra.tesmor.example.mx/api/x?y=1#z', `${ORIGEN_CENTRAL}/api/x?y=1#z`],
  ['https://orvic318.tesmor.example.mx/api/x', `${ESCUELA}/api/x`],
  [`${ORIGEN_CENTRAL}/api/x`, `${ORIGEN_CENTRAL}/api/x`],
  ['https://a.b.tesmor.example/api/x', 'https://a.b.tesmor.example/api/x'],
  ['https://otro.example/api/x', 'https://otro.example/api/x'],
  ['api/alumnos', 'api/alumnos'],
])('inside a shell %s is sent to %s', (direccion, destino) => {
  enElTelefono();
  expect(direccionEnLaApp(direccion)).toBe(destino);
});

test.each([
  ['api/user', '/api/user', `${ORIGEN_CENTRAL}/api/user`],
  ['http://orvic318.tesmor.example:81/x?y#z', `${ESCUELA}/x?y#z`, `${ESCUELA}/x?y#z`],
  [`${SIN_SERVIR}/x`, `${ORIGEN_CENTRAL}/x`, `${ORIGEN_CENTRAL}/x`],
  ['https://otro.example/x', 'https://otro.example/x', 'https://otro.example/x'],
  ['https://', 'https://', 'https://'],
  ['', '', ''],
])('screens ask for %s at %s on the web', (ruta, enLaWeb, enApp) => {
  expect(resolveApiUrl(ruta)).toBe(enLaWeb);
  enElTelefono();
  expect(resolveApiUrl(ruta)).toBe(enApp);
});

test.each([
  ['api/user', '/api/user'],
  ['http://orvic318.tesmor.example/api/user', ORIGEN_CENTRAL],
  ['https://otro.example/api/user', ORIGEN_CENTRAL],
  [`${SIN_SERVIR}/api/user?x=1`, `${ORIGEN_CENTRAL}/api/user?x=1`],
  [`${ESCUELA}/api/user`, `${ESCUELA}/api/user`],
])('sign-in requests never leave the service: %s', (ruta, destino) => {
  expect(direccionParaEntrar(ruta)).toBe(destino);
});

test.each([
  ['https://Secundaria7.tesmor.example/', 'secundaria7'],
  ['http://orvic318.docente.localhost:8090/', 'orvic318'],
  ['https://portal.tesmor.example/', null],
  ['https://tesmor.example/', null],
  ['http://192.168.1.20/', null],
  ['http://localhost:8090/', null],
])('%s names the school %s', (direccion, escuela) => {
  abrirPagina(direccion);
  expect(escuelaDelHost()).toBe(escuela);
  enElTelefono();
  expect(escuelaDelHost()).toBeNull();
});

test.each([
  ['/profesor/alumnos.html?id=1', 'https://tesmor.example/profesor/alumnos.html?id=1'],
  ['https://otro.example/', 'https://otro.example/'],
  ['javascript:alert(1)', undefined],
  ['data:text/html,x', undefined],
  ['', undefined],
])('data with the address "%s" links to %s', (direccion, enlace) => {
  abrirPagina('https://tesmor.example/profesor/x.html');
  expect(enlaceSeguro(direccion)).toBe(enlace);
});
