import { beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { type OpcionesTelefono, simularTelefono } from '../plataforma/simuladores/telefono';
import { quitarSesion } from '../sesion/salida';
import { despedirAlAnterior } from './dueno-del-telefono';
import { registrarTelefono } from './registrar-telefono';

const conRed = vi.fn(() => true);

/** Opens the app's next page, with what the one before left on the device. Gives what it asks of the phone. */
function abrir(opciones: OpcionesTelefono = {}) {
  abrirPagina('https://localhost/index.html', { ...localStorage });
  const { llamadas } = simularTelefono(opciones);
  return () =>
    llamadas.flatMap(({ operacion }) => operacion.match(/PushNotifications\.(register|unregister)/)?.[1] ?? []);
}

async function abrirEntrada(opciones?: OpcionesTelefono) {
  const pedido = abrir(opciones);
  despedirAlAnterior();
  await vi.waitFor(() => expect(pedido().length + vi.mocked(console.warn).mock.calls.length).toBeGreaterThan(0));
  return pedido;
}

const registrar = () =>
  registrarTelefono({ portal: 'Tutor', enviar: async () => {}, alLlegar: () => {}, alPulsar: () => {} });

beforeEach(async () => {
  localStorage.clear();
  conRed.mockReturnValue(true);
  vi.spyOn(navigator, 'onLine', 'get').mockImplementation(conRed);
  vi.spyOn(console, 'warn').mockReturnValue();
  abrir();
  await registrar();
});

test('a phone gets the messages of whoever is signed in, page after page, and no more once they have signed out', async () => {
  const otra = abrir();
  await registrar();
  expect(otra()).toEqual(['register']);
  await quitarSesion([]);
  expect((await abrirEntrada())()).toEqual(['unregister']);
  const siguiente = abrir();
  await registrar();
  expect(siguiente()).toEqual(['register']);
});

test.each([
  ['without a network', false, {}],
  ['while the phone refuses', true, { fallas: { 'PushNotifications.unregister': 'Sin servicio' } }],
])('who signs out %s is forgotten before somebody else registers', async (_, hayRed, telefono) => {
  conRed.mockReturnValue(hayRed);
  await quitarSesion([]);
  await abrirEntrada(telefono);
  expect(await registrar()).toBe(false);
  conRed.mockReturnValue(true);
  const siguiente = abrir();
  await registrar();
  expect(siguiente()).toEqual(['unregister', 'register']);
});

test('who signs out without a network is forgotten as soon as it is back', async () => {
  conRed.mockReturnValue(false);
  await quitarSesion([]);
  const entrada = await abrirEntrada();
  expect(entrada()).toEqual([]);
  conRed.mockReturnValue(true);
  dispatchEvent(new Event('online'));
  expect(entrada()).toContain('unregister');
});
