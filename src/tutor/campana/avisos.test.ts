import { expect, test, vi } from 'vitest';
import { abrirPagina, notificaciones } from '../../runtime/pagina-de-prueba';
import { anunciarSinLeer } from '../comun/sin-leer';
import { arrancarGestor } from './gestor';
import { escribirHace } from './hace';
import { suscribirSiQuiere } from './push-del-tutor';

const AHORA = new Date('2026-10-13T10:20:00').getTime();

test.each([
  ['', ''],
  ['ayer', ''],
  ['2026-10-13T10:21:00', 'Ahora mismo'],
  ['2026-10-13T09:21:00', 'Hace 59 min'],
  ['2026-10-13T09:20:00', 'Hace 1 hora'],
  ['2026-10-11T10:20:00', 'Hace 2 días'],
  ['2026-10-06T10:20:00', '6 oct, 10:20 a.m.'],
])('what happened at "%s" was "%s"', (fecha, hace) => {
  expect(escribirHace(fecha, AHORA)).toBe(hace);
});

test.each([
  ['the guardian', '', ['/api/notifications/subscribe']],
  ['nobody while an administrator helps', '?asistencia_admin=1', []],
])('this browser is subscribed for %s', async (_, consulta, esperadas) => {
  abrirPagina(`https://tesmor.example/tutor/dashboard.html${consulta}`, {});
  const clave = Uint8Array.of(4, 250, 251, 252);
  const previa = { options: { applicationServerKey: clave.buffer }, unsubscribe: vi.fn() };
  const pushManager = { getSubscription: async () => previa };
  vi.stubGlobal('navigator', { serviceWorker: { register: vi.fn(), ready: Promise.resolve({ pushManager }) } });
  vi.stubGlobal('PushManager', class {});
  vi.stubGlobal('Notification', { permission: 'granted' });
  const enviadas: string[] = [];
  vi.stubGlobal('fetch', async (direccion: string, { body }: { body?: string } = {}) => {
    if (body) enviadas.push(direccion);
    return Response.json({ success: true, publicKey: 'BPr7_A' });
  });
  await suscribirSiQuiere();
  expect(enviadas).toEqual(esperadas);
  expect(previa.unsubscribe).not.toHaveBeenCalled();
});

test('whoever puts the phone away while news are on their way is told of what comes later, not of old notices', async () => {
  abrirPagina('https://tesmor.example/tutor/clases.html', {});
  const respuestas: ((avisos: object[]) => void)[] = [];
  vi.stubGlobal('fetch', () => {
    return new Promise((listo) => {
      respuestas.push((notifications) => listo(Response.json({ success: true, notifications })));
    });
  });
  arrancarGestor();
  await vi.waitFor(() => {
    anunciarSinLeer(1, 100);
    expect(document.title).toContain('(1)');
  });
  anunciarSinLeer(2, 101);
  document.dispatchEvent(new Event('visibilitychange'));
  respuestas.at(-1)?.([{ Id: 90, Titulo: 'De ayer' }]);
  await new Promise((listo) => setTimeout(listo));
  anunciarSinLeer(2, 101);
  anunciarSinLeer(3, 102);
  respuestas.at(-1)?.([{ Id: 102, Titulo: 'De ahora' }]);
  await vi.waitFor(() => expect(notificaciones()).toEqual(['De ahora']));
});
