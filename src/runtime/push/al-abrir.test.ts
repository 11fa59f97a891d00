import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirPagina } from '../pagina-de-prueba';
import { simularTelefono } from '../plataforma/simuladores/telefono';
import { prepararAvisosPush } from './al-abrir';
import { registrarTelefono } from './registrar-telefono';

const CLAVE = Uint8Array.of(4, 250, 251, 252);
const CLAVE_EN_TEXTO = 'BPr7_A';
const TOKENS = { tesmor_admin_token: 'personal', tesmor_profesor_token: 'Bearer docente', tesmor_tenant_id: 'tolmera' };

const enviados = vi.fn();
const suscribir = vi.fn();

const suscripcion = (nombre: string, clave: Uint8Array) => ({
  options: { applicationServerKey: clave.buffer },
  toJSON: () => ({ endpoint: nombre }),
  unsubscribe: vi.fn(),
});

/** A browser whose person allows notices. */
function conNavegador(previa: ReturnType<typeof suscripcion> | null = null) {
  const pushManager = { getSubscription: async () => previa, subscribe: suscribir };
  vi.stubGlobal('navigator', { serviceWorker: { register: vi.fn(), ready: Promise.resolve({ pushManager }) } });
  vi.stubGlobal('PushManager', class {});
  vi.stubGlobal('Notification', { permission: 'granted' });
}

async function abrir(ruta: string) {
  abrirPagina(`https://tesmor.example${ruta}`, TOKENS);
  prepararAvisosPush();
  await vi.advanceTimersByTimeAsync(3000);
  await vi.dynamicImportSettled();
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockReturnValue();
  enviados.mockReset();
  suscribir.mockReset().mockResolvedValue(suscripcion('nueva', CLAVE));
  vi.stubGlobal('fetch', async (direccion: string, { body, headers }: { body?: string; headers?: object } = {}) => {
    if (body) enviados(direccion, JSON.parse(body), headers);
    return Response.json({ publicKey: CLAVE_EN_TEXTO });
  });
});

afterEach(() => {
  globalThis.TesmorTelefono = undefined;
});

test.each([
  ['/admin/tutores.html', '/api/asistencia-plantel/push/subscribe', 'Bearer personal'],
  ['/profesor/tutorados.html', '/api/profesor-alertas/subscribe-push', 'Bearer docente'],
])('%s subscribes at its own portal', async (ruta, direccion, Authorization) => {
  conNavegador();
  await abrir(ruta);
  expect(suscribir).toHaveBeenCalledWith({ userVisibleOnly: true, applicationServerKey: CLAVE });
  expect(enviados.mock.calls).toEqual([
    [
      direccion,
      { subscription: { endpoint: 'nueva' } },
      expect.objectContaining({ Authorization, 'X-Tenant-ID': 'tolmera' }),
    ],
  ]);
});

test.each(['/', '/index.html', '/profesor/login.html', '/tutor/dashboard.html', '/admin/x.html?asistencia_admin=1'])(
  '%s subscribes nobody',
  async (ruta) => {
    conNavegador();
    await abrir(ruta);
    expect(enviados).not.toHaveBeenCalled();
  },
);

test.each([
  ['the same', CLAVE, 'previa'],
  ['another', Uint8Array.of(9), 'nueva'],
])('a subscription made with %s key ends as %3$s', async (_, clave, queda) => {
  const previa = suscripcion('previa', clave);
  conNavegador(previa);
  await abrir('/admin/dashboard.html');
  expect(enviados.mock.calls[0]?.[1]).toEqual({ subscription: { endpoint: queda } });
  expect(previa.unsubscribe).toHaveBeenCalledTimes(queda === 'nueva' ? 1 : 0);
});

test('the phone of a teacher registers itself, shows what comes, and a touched notice opens only their pages', async () => {
  abrirPagina('https://tesmor.example/profesor/dashboard.html', TOKENS);
  const { emitir } = simularTelefono();
  prepararAvisosPush();
  await vi.advanceTimersByTimeAsync(3001);
  await vi.waitFor(() => expect(enviados).toHaveBeenCalled());
  expect(enviados.mock.calls[0]?.slice(0, 2)).toEqual([
    '/api/profesor-alertas/subscribe-push',
    { deviceToken: 'aparato-simulado', platform: 'android' },
  ]);
  emitir('PushNotifications.pushNotificationReceived', { title: 'Alumnos esperando en el aula', body: 'A-301' });
  expect(document.body.textContent).toContain('Alumnos esperando en el aula');
  const abierta = vi.spyOn(location, 'href', 'set').mockReturnValue();
  for (const url of ['/admin/dashboard.html', '/profesor/mensajes.html'])
    emitir('PushNotifications.pushNotificationActionPerformed', { notification: { data: { url } } });
  expect(abierta.mock.calls).toEqual([['/profesor/mensajes.html']]);
});

test('a phone that had to try twice tells of each message once', async () => {
  abrirPagina('https://tesmor.example/tutor/preferences.html', TOKENS);
  const { emitir } = simularTelefono();
  const alLlegar = vi.fn();
  const avisos = { portal: 'Tutor', enviar: async () => {}, alLlegar, alPulsar: () => {} };
  await registrarTelefono(avisos);
  await registrarTelefono(avisos);
  emitir('PushNotifications.pushNotificationReceived', { title: 'Entrada' });
  expect(alLlegar).toHaveBeenCalledOnce();
});

test('staff are not asked for notices in an app that takes none', async () => {
  conNavegador();
  const requestPermission = vi.fn(async () => 'granted');
  vi.stubGlobal('Notification', { permission: 'default', requestPermission });
  abrirPagina('https://tesmor.example/admin/dashboard.html', TOKENS);
  simularTelefono();
  prepararAvisosPush();
  await vi.advanceTimersByTimeAsync(3001);
  expect(requestPermission).not.toHaveBeenCalled();
});

test('a phone whose owner refuses notices is left alone', async () => {
  abrirPagina('https://tesmor.example/profesor/dashboard.html', TOKENS);
  const { llamadas } = simularTelefono({
    respuestas: { 'PushNotifications.checkPermissions': { receive: 'denied' } },
  });
  conNavegador();
  prepararAvisosPush();
  await vi.advanceTimersByTimeAsync(3001);
  await vi.dynamicImportSettled();
  expect(llamadas.map(({ operacion }) => operacion)).not.toContain('PushNotifications.register');
  expect(enviados).not.toHaveBeenCalled();
});
