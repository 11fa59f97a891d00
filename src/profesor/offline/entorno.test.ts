import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { ORIGEN_CENTRAL } from '../../runtime/ajustes';
import { abrirPagina, enElTelefono } from '../../runtime/pagina-de-prueba';
import { Env } from './entorno';

beforeEach(() => abrirPagina('https://secundaria7.tesmor.example/profesor/pase-lista.html'));
afterEach(() => {
  globalThis.TesmorTelefono = undefined;
});

describe('on a page without the bridge', () => {
  test('a browser asks its own server, the apps ask the service', () => {
    expect(Env.resolveApiUrl('api/x')).toBe('api/x');
    expect(Env.resolveApiUrl('')).toBe('');
    enElTelefono();
    expect(Env.resolveApiUrl('api/x')).toBe(`${ORIGEN_CENTRAL}/api/x`);
    expect(Env.resolveApiUrl('https://otro.example/x')).toBe('https://otro.example/x');
  });

  test('requests name the teacher and the school', () => {
    expect(Env.getAuthHeaders({ Accept: 'a' })).toEqual({
      'Content-Type': 'application/json',
      Accept: 'a',
      'X-Tenant-ID': 'orvic318',
    });
    localStorage.setItem('tesmor_token', 'ficha');
    expect(Env.getAuthHeaders()).toMatchObject({ Authorization: 'Bearer ficha' });
  });
});

test('a stored profile that cannot be read is none', () => {
  localStorage.setItem('tesmor_cached_profesor', '{"nombre":');
  expect(Env.getCachedProfesor()).toBe(null);
});

test('the phone pulses by kind, and vibrates where it has no pulses', () => {
  const vibrate = vi.fn();
  vi.stubGlobal('navigator', { vibrate });
  Env.hapticFeedback('medium');
  Env.hapticFeedback('warning');
  expect(vibrate.mock.calls).toEqual([[[35]], [[80, 50, 80]]]);

  enElTelefono();
  const impact = vi.fn(async () => {});
  const plugins = globalThis.TesmorTelefono?.Plugins;
  if (plugins) plugins.Haptics = { impact, notification: vi.fn(async () => {}) };
  Env.hapticFeedback('medium');
  expect(impact).toHaveBeenCalledWith({ style: 'LIGHT' });
  expect(vibrate).toHaveBeenCalledTimes(2);
});
