import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import { tomarTurno } from '../por-si-solo';
import { registrarEnCalma } from './en-calma';
import { tienePermiso } from './permiso';

const requestPermission = vi.fn(async () => 'default');

/** Opens the day's next page, with what the browser keeps. */
function abrir(guardado: Record<string, string> = { ...localStorage }, ruta = '/profesor/dashboard.html') {
  abrirPagina(`https://tesmor.example${ruta}`, guardado);
  void registrarEnCalma(tienePermiso);
}

beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-10-13T10:20:00') });
  requestPermission.mockClear();
  vi.stubGlobal('Notification', { permission: 'default', requestPermission });
  vi.stubGlobal('navigator', { userAgentData: {} });
  document.body.innerHTML = '<a href="#">Inicio</a><button>Presente</button>';
});

afterEach(() => {
  globalThis.TesmorTelefono = undefined;
});

test('a browser asks who only looks, once a day, however often they close the question', async () => {
  abrir({});
  for (const tipo of ['pointerdown', 'wheel', 'keydown', 'scroll']) {
    await vi.advanceTimersByTimeAsync(4000);
    document.body.dispatchEvent(new Event(tipo));
  }
  await vi.advanceTimersByTimeAsync(4000);
  expect(requestPermission).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(2000);
  expect(requestPermission).toHaveBeenCalledOnce();
  abrir();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requestPermission).toHaveBeenCalledOnce();
  vi.setSystemTime(new Date('2026-10-14T07:00:00'));
  abrir();
  await vi.advanceTimersByTimeAsync(7000);
  expect(requestPermission).toHaveBeenCalledTimes(2);
});

test('Firefox and Safari ask at the first press after that which stays on the page', async () => {
  vi.stubGlobal('navigator', {});
  abrir({});
  await vi.advanceTimersByTimeAsync(60_000);
  document.querySelector('a')?.click();
  await vi.advanceTimersByTimeAsync(0);
  expect(requestPermission).not.toHaveBeenCalled();
  document.querySelector('button')?.click();
  await vi.advanceTimersByTimeAsync(0);
  expect(requestPermission).toHaveBeenCalledOnce();
});

test('a phone that would ask its owner waits as well; one that has been allowed registers at once', async () => {
  const registrar = vi.fn(async () => {});
  abrirPagina('https://tesmor.example/tutor/dashboard.html');
  simularTelefono();
  void registrarEnCalma(registrar);
  await vi.advanceTimersByTimeAsync(0);
  expect(registrar).toHaveBeenCalledOnce();
  simularTelefono({ respuestas: { 'PushNotifications.checkPermissions': { receive: 'prompt' } } });
  void registrarEnCalma(registrar);
  await vi.advanceTimersByTimeAsync(4000);
  expect(registrar).toHaveBeenCalledOnce();
  await vi.advanceTimersByTimeAsync(3000);
  expect(registrar).toHaveBeenCalledTimes(2);
});

test('whoever has been shown round is asked on another page', async () => {
  abrir({});
  tomarTurno();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requestPermission).not.toHaveBeenCalled();
});

test('no teacher is asked in the middle of a roll', async () => {
  abrir({}, '/profesor/pase-lista.html');
  await vi.advanceTimersByTimeAsync(60_000);
  expect(requestPermission).not.toHaveBeenCalled();
});
