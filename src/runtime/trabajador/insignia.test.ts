import { expect, test, vi } from 'vitest';
import { actualizarInsignia } from './insignia';

test.each([
  [200, { success: true, unreadCount: 120 }, [[120]], 0],
  [200, { success: true, unreadCount: 0 }, [], 1],
  [200, { success: false, unreadCount: 3 }, [], 0],
  [401, { success: true, unreadCount: 3 }, [], 0],
])('an answer %i %j sets the badge to %j', async (status, respuesta, puestas, borradas) => {
  const setAppBadge = vi.fn();
  const clearAppBadge = vi.fn();
  vi.stubGlobal('navigator', { setAppBadge, clearAppBadge });
  vi.stubGlobal('fetch', async () => Response.json(respuesta, { status }));
  await actualizarInsignia();
  expect(setAppBadge.mock.calls).toEqual(puestas);
  expect(clearAppBadge).toHaveBeenCalledTimes(borradas);
});
