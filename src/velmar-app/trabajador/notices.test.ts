import { expect, test, vi } from 'vitest';
import { openFromNotice, showPulse } from './notices';

test.each([
  [undefined, 'Velmar Quellin', 'Tienes un pulso proactivo en tu agenda ejecutiva.', './?quellin=1'],
  ['Hora de descansar', 'Velmar Quellin', 'Hora de descansar', './?quellin=1'],
  [
    '{"title":"Tu tarde","url":"./?vista=agenda"}',
    'Tu tarde',
    'Tienes un pulso proactivo en tu agenda ejecutiva.',
    './?vista=agenda',
  ],
])('the push %s is shown', async (text, title, body, url) => {
  const showNotification = vi.fn();
  vi.stubGlobal('registration', { showNotification });
  await showPulse(text);
  const data = { url, accionSugerida: null };
  expect(showNotification).toHaveBeenCalledWith(title, expect.objectContaining({ body, data }));
});

test('a click brings up the app, never a school page; without a window it opens one', async () => {
  const window = (url: string) => ({ url, focus: vi.fn(async () => undefined), postMessage: vi.fn() });
  const school = window('https://escuela.example/alumnos/dashboard.html');
  const app = window('https://escuela.example/velmar/?vista=agenda');
  const openWindow = vi.fn();
  const matchAll = vi.fn(async () => [school, app]);
  vi.stubGlobal('registration', { scope: 'https://escuela.example/velmar/' });
  vi.stubGlobal('clients', { matchAll, openWindow });
  const click = { notification: { close: vi.fn(), data: { url: './?quellin=1' } } } as unknown as NotificationEvent;
  await openFromNotice(click);
  expect([school.focus.mock.calls.length, app.focus.mock.calls.length, openWindow.mock.calls.length]).toEqual([
    0, 1, 0,
  ]);
  matchAll.mockResolvedValue([school]);
  await openFromNotice(click);
  expect(openWindow).toHaveBeenCalledWith('./?quellin=1');
});
