import { expect, test, vi } from 'vitest';
import { atenderToque, avisoDe } from './notificaciones';

test.each([
  ['without data', undefined],
  ['that leaves everything null', '{"title":null,"body":null,"type":null,"url":null}'],
])('a push %s is still a notice, and opens the guardian portal', (_, texto) => {
  expect(avisoDe(texto, 7)).toEqual([
    'Tesmor - Notificación',
    expect.objectContaining({
      body: 'Tiene una nueva notificación',
      tag: 'tesmor-default-7',
      timestamp: 7,
      data: expect.objectContaining({ url: '/tutor/dashboard.html' }),
    }),
  ]);
});

test.each(['Mañana no hay clases', '42', '{"title":'])('the text %s is shown as it came', (texto) => {
  vi.spyOn(console, 'error').mockReturnValue();
  const [titulo, { body }] = avisoDe(texto);
  expect([titulo, body]).toEqual(['Tesmor - Notificación', texto]);
});

test.each([
  ['FALTA', true],
  ['ENTRADA', false],
])('a notice of type %s stays on screen: %s', (type, fijo) => {
  expect(avisoDe(JSON.stringify({ type }))[1].requireInteraction).toBe(fijo);
});

test('an unreadable time becomes the time of arrival', () => {
  const hora = (timestamp: unknown) => avisoDe(JSON.stringify({ timestamp }), 7)[1].timestamp;
  expect([hora('2026-10-09T08:00:00Z'), hora(5000), hora('ayer'), hora(null)]).toEqual([1791532800000, 5000, 7, 7]);
});

test('a touched notice keeps the worker awake until the server knows that it was read', async () => {
  let contestar = () => {};
  const contestacion = new Promise<void>((listo) => {
    contestar = listo;
  });
  const fetch = vi.fn(() => contestacion);
  const openWindow = vi.fn();
  vi.stubGlobal('fetch', fetch);
  vi.stubGlobal('clients', { matchAll: async () => [], openWindow });
  const notification = { close() {}, data: { url: '/tutor/clases.html', notificationId: 7 } };
  let termino = false;
  const atendido = atenderToque({ notification, action: '' } as unknown as NotificationEvent).then(() => {
    termino = true;
  });
  await vi.waitFor(() => expect(openWindow).toHaveBeenCalledWith('/tutor/clases.html'));
  expect(fetch).toHaveBeenCalledWith('/api/notifications/7/read', { method: 'PUT' });
  expect(termino).toBe(false);
  contestar();
  await atendido;
});
