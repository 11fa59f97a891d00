import { beforeEach, expect, test, vi } from 'vitest';
import { registrarTelefono } from '../../shell/push/telefono';
import { abrirPagina } from '../pagina-de-prueba';
import { type OpcionesTelefono, simularTelefono } from '../plataforma/simuladores/telefono';
import { sesionLista } from '../sesion/hidratacion';
import { quitarSesion } from '../sesion/salida';

const conRed = vi.fn(() => true);

/** The next page of the app, with what the one before left on the device. */
function abrir(opciones: OpcionesTelefono = {}) {
  abrirPagina('https://localhost/index.html', { ...localStorage });
  const { llamadas } = simularTelefono(opciones);
  return () =>
    llamadas.flatMap(({ operacion }) => operacion.match(/PushNotifications\.(register|unregister)/)?.[1] ?? []);
}

beforeEach(() => {
  localStorage.clear();
  conRed.mockReturnValue(true);
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(conRed);
  vi.spyOn(console, 'warn').mockReturnValue();
});

test('a phone gets no more messages of whoever has signed out', async () => {
  const primera = abrir();
  await quitarSesion([]);
  expect(primera()).toEqual(['unregister']);
  const segunda = abrir();
  await sesionLista();
  expect(segunda()).toEqual([]);
});

test.each([
  ['without a network', false, {}],
  ['while the phone refuses', true, { fallas: { 'PushNotifications.unregister': 'Sin servicio' } }],
])('who signs out %s is forgotten by the next page, before somebody else registers', async (_, hayRed, telefono) => {
  conRed.mockReturnValue(hayRed);
  abrir(telefono);
  await quitarSesion([]);
  conRed.mockReturnValue(true);
  const siguiente = abrir();
  const enviar = vi.fn(async () => {});
  await registrarTelefono({ portal: 'Tutor', enviar, alLlegar: () => {}, alPulsar: () => {} });
  expect(siguiente()).toEqual(['unregister', 'register']);
});

test('a phone that takes its time keeps nobody from leaving', async () => {
  vi.useFakeTimers();
  abrir();
  const unregister = vi.fn(() => new Promise<void>(() => {}));
  Object.assign(globalThis.TesmorTelefono?.Plugins.PushNotifications ?? {}, { unregister });
  const alSalir = vi.fn();
  void quitarSesion([]).then(alSalir);
  await vi.advanceTimersByTimeAsync(0);
  expect(unregister).toHaveBeenCalledOnce();
  expect(alSalir).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
