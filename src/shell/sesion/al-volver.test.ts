import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../../runtime/pagina-de-prueba';
import { anunciarSalida, empezarSalida } from '../../runtime/sesion/salida';
import { vigilarRegreso } from './al-volver';

const alIrse = vi.fn();
const alVolver = vi.fn();
let fin: AbortController;
let persona: string;

beforeEach(() => {
  fin?.abort();
  fin = new AbortController();
  abrirPagina('https://tesmor.example/admin/dashboard.html', { tesmor_admin_token: 'de Ana' });
  document.documentElement.hidden = false;
  document.body.innerHTML = '<b id="user-fullname">Ana</b><div class="tesmor-optimistic-progress"></div>';
  alIrse.mockReset();
  alVolver.mockReset();
  vi.spyOn(location, 'replace').mockImplementation(alIrse);
  const escuchar = window.addEventListener.bind(window);
  vi.stubGlobal('addEventListener', (tipo: string, oyente: EventListener) =>
    escuchar(tipo, oyente, { signal: fin.signal }),
  );
  persona = '57';
  vigilarRegreso({ entrada: '/index.html', idDeQuienEsta: () => persona, alVolver });
});

const salir = () => dispatchEvent(new Event('pagehide'));
const volver = (persisted: boolean) => dispatchEvent(Object.assign(new Event('pageshow'), { persisted }));

test.each([
  ['a sign-out', () => localStorage.clear()],
  ['somebody else signed in', empezarSalida],
])('going back after %s shows nothing of the person', (_, cambiar) => {
  salir();
  cambiar();
  volver(true);
  expect(alIrse).toHaveBeenCalledWith('/index.html');
  expect(document.documentElement.hidden).toBe(true);
});

test('going back in the same session brings it up to date and ends the progress bar', () => {
  salir();
  localStorage.setItem('tesmor_admin_token', 'renovado');
  localStorage.setItem('tesmor_cached_profesor', 'al día');
  volver(true);
  expect(alIrse).not.toHaveBeenCalled();
  expect(alVolver).toHaveBeenCalledOnce();
  expect(document.querySelector('.tesmor-optimistic-progress')).toBeNull();
});

test('a page that opens for the first time is up to date', () => {
  volver(false);
  expect(alVolver).not.toHaveBeenCalled();
});

test.each([
  ['a sign-out', anunciarSalida, 1],
  ['signing in again', empezarSalida, 0],
])('after %s in another tab this one is left %3$i times', (_, cambiar, veces) => {
  cambiar();
  dispatchEvent(new StorageEvent('storage', { key: 'tesmor_cambio_de_persona' }));
  expect(alIrse).toHaveBeenCalledTimes(veces);
  expect(document.documentElement.hidden).toBe(veces > 0);
});

test('a page that is open gives way to somebody else who signs in in another tab, not to its own person', () => {
  const guardarFuera = (clave: string, valor: string) => {
    localStorage.setItem(clave, valor);
    dispatchEvent(new StorageEvent('storage'));
  };
  persona = ''; // the sign-in page forgets a session that has ended
  guardarFuera('tesmor_cambio_de_persona', '2');
  persona = '57';
  guardarFuera('tesmor_token', 'nuevo');
  expect(alIrse).not.toHaveBeenCalled();
  persona = '58';
  guardarFuera('tesmor_token', 'de Eva');
  guardarFuera('tesmor_user_role', 'profesor');
  expect(alIrse.mock.calls).toEqual([['/index.html']]);
  expect(document.documentElement.hidden).toBe(true);
});

const EN_TODAS = 'https://portal.tesmor.example';

test.each([
  ['gives way to another school, whose people have the same ids', EN_TODAS, 'tolmera', '2', 1],
  ['stays where its own school was chosen anew', EN_TODAS, 'orvic318', '2', 0],
  ['stays where somebody has only followed a link to another school', EN_TODAS, 'tolmera', '1', 0],
  ["stays on its school's own host", 'https://orvic318.tesmor.example', 'tolmera', '2', 0],
])('a tab that has slept through a sign-in in another one %s', (_, origen, escuela, cambio, veces) => {
  fin.abort();
  fin = new AbortController();
  abrirPagina(`${origen}/admin/alumnos.html`, { tesmor_tenant_id: ' ORVIC318', tesmor_cambio_de_persona: '1' });
  vi.spyOn(location, 'replace').mockImplementation(alIrse);
  persona = ''; // the office's tokens name nobody
  vigilarRegreso({ entrada: '/index.html', idDeQuienEsta: () => persona, alVolver });
  Object.assign(localStorage, { tesmor_tenant_id: escuela, tesmor_cambio_de_persona: cambio });
  dispatchEvent(new StorageEvent('storage'));
  expect(alIrse).toHaveBeenCalledTimes(veces);
});

test('whoever puts the phone away while they sign out here does not cut that short', () => {
  anunciarSalida();
  persona = '';
  document.dispatchEvent(new Event('visibilitychange'));
  expect(alIrse).not.toHaveBeenCalled();
});

test('a page that is being left goes where its person wants, though somebody else has signed in', () => {
  const oculta = vi.spyOn(document, 'hidden', 'get').mockReturnValue(true);
  localStorage.setItem('tesmor_cambio_de_persona', '2');
  persona = '58';
  document.dispatchEvent(new Event('visibilitychange'));
  expect(alIrse).not.toHaveBeenCalled();
  oculta.mockRestore();
  document.dispatchEvent(new Event('visibilitychange'));
  expect(alIrse).toHaveBeenCalledWith('/index.html');
});
