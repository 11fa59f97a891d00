import { expect, test } from 'vitest';
import { estrategiaDe } from './estrategias';

const propia = (ruta: string) => new URL(ruta, location.origin).href;

test.each([
  ['/profesor/pase-lista.html?id=3', 'red', 503],
  ['/components/sidebar-profesor.html', 'red', 503],
  ['/js/tesmor-utils.js?v=1', 'red', 408],
  ['/js/admin/alumnos.js', 'red', 503],
  ['/IMG/LOGO.png', 'copia', 408],
  ['/manifest.webmanifest', 'copia', 408],
  ['https://portal.tesmor.example/IMG/LOGO.png', 'copia', 408],
])('%s asks the %s first and ends in a %i', (ruta, primero, status) => {
  const estrategia = estrategiaDe({ method: 'GET', url: propia(ruta) });
  expect(estrategia?.primero).toBe(primero);
  expect(estrategia?.sinRespuesta().status).toBe(status);
});

test.each([
  ['GET', '/api/user'],
  ['GET', '/movil/api/user.json'],
  ['GET', '/velmar/index.html'],
  ['POST', '/index.html'],
  ['GET', 'https://otro.example/foto.png'],
  ['GET', 'https://otrotesmor.example/foto.png'],
  ['GET', 'chrome-extension://abc/foto.png'],
])('%s %s is left to the network', (method, ruta) => {
  expect(estrategiaDe({ method, url: propia(ruta) })).toBeNull();
});
