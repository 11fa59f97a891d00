import { beforeEach, expect, test, vi } from 'vitest';
import { anotarDescarga, averiguarVersion, esMasNueva, LA_APP } from './version';

beforeEach(() => {
  localStorage.clear();
  Object.assign(LA_APP, { version: '1.0.23', compilacion: 31 });
});

test.each([
  ['1.0.23 (31)', 'v1.0.23', 40, false],
  ['1.0.23 (31)', '1.0.22', 40, false],
  ['1.0.23 (31)', '1.0.24', 31, false],
  ['1.0.23 (31)', 'v1.0.30', '32', true],
  ['1.0.9 (31)', '1.0.10', 32, true],
  ['1.1 (31)', '1.1.0', 40, false],
  ['1.0.23 (31)', '1.0.24', 'x', false],
  ['1.0.23 (31)', undefined, 40, false],
])('with %s installed, %s (%s) is newer: %s', (instalada, latestVersionName, latestVersionCode, esNueva) => {
  LA_APP.version = instalada.replace(/ .*/, '');
  expect(esMasNueva({ success: true, latestVersionName, latestVersionCode })).toBe(esNueva);
});

test('a version is not offered again while it is being installed', () => {
  const publicada = { success: true, latestVersionName: 'v1.0.24', latestVersionCode: 32 };
  vi.useFakeTimers({ now: new Date(2026, 9, 13, 10) });
  anotarDescarga('v1.0.24');
  expect(localStorage.getItem('tesmor_apk_downloaded_version')).toBe('v1.0.24');
  vi.setSystemTime(new Date(2026, 9, 13, 10, 29, 59));
  expect(esMasNueva(publicada)).toBe(false);
  vi.setSystemTime(new Date(2026, 9, 13, 10, 30));
  expect(esMasNueva(publicada)).toBe(true);
});

test('the build number only rises, the name is the last one told', async () => {
  vi.stubGlobal('fetch', async () => Response.json({ versionCode: 25, versionName: 'v1.0.19' }));
  await averiguarVersion();
  expect(LA_APP).toMatchObject({ compilacion: 31, version: '1.0.19' });

  vi.stubGlobal('TesmorTelefono', {
    Plugins: {
      ScreenSecurity: { getAppVersion: async () => ({ versionCode: '33', versionName: '1.0.25' }) },
      App: { getInfo: () => Promise.reject(new Error('sin respuesta')) },
    },
  });
  await averiguarVersion();
  expect(LA_APP).toMatchObject({ compilacion: 33, version: '1.0.25' });
});
