import { expect, test, vi } from 'vitest';
import { tienePermiso } from './permiso';

test.each([
  ['Chrome asks at once', { userAgentData: {} }, true],
  ['Firefox and Safari ask whoever presses a button', { userActivation: { isActive: true } }, true],
  ['Firefox and Safari wait for a press when a page asks by itself', { userActivation: { isActive: false } }, false],
])('%s', async (_, navegador, alMomento) => {
  vi.stubGlobal('navigator', navegador);
  const requestPermission = vi.fn(async () => 'granted');
  vi.stubGlobal('Notification', { permission: 'default', requestPermission });
  const permiso = tienePermiso();
  expect(requestPermission).toHaveBeenCalledTimes(Number(alMomento));
  dispatchEvent(new Event('click'));
  expect(await permiso).toBe(true);
  expect(requestPermission).toHaveBeenCalledOnce();
});
