import { expect, test, vi } from 'vitest';
import { simularTelefono } from './simuladores/telefono';
import { bluetooth, enTelefono, nfc, preferencias } from './telefono';

test('a facility that the phone lacks is undefined, and so is every one in a browser', () => {
  expect([enTelefono(), nfc(), preferencias()]).toEqual([false, undefined, undefined]);
  simularTelefono({ sin: ['TesmorNfc'] });
  expect([enTelefono(), nfc()]).toEqual([true, undefined]);
  expect(preferencias()).toBeDefined();
});

test('what the phone keeps outlives the page', async () => {
  simularTelefono({ preferencias: { tesmor_token: 'primero', tesmor_tenant_id: 'orvic318' } });
  await preferencias()?.guardar('tesmor_token', 'segundo');
  await preferencias()?.borrar('tesmor_tenant_id');
  simularTelefono({ preferencias: { tesmor_token: 'primero', tesmor_tenant_id: 'orvic318' } });
  expect(await preferencias()?.leer('tesmor_token')).toBe('segundo');
  expect(await preferencias()?.leer('tesmor_tenant_id')).toBeNull();
});

test('a scan reports the bytes of every advertisement until it ends', async () => {
  const simulado = simularTelefono();
  const alOir = vi.fn();
  const terminar = await bluetooth()?.escanear(alOir);
  const oir = (bytes: string) =>
    simulado.emitir('BluetoothLe.onScanResult', { rssi: -60, manufacturerData: { 21591: bytes } });
  oir('54 57 41');
  oir('545742');
  await terminar?.();
  oir('545743');
  expect(alOir.mock.calls.map(([{ manufacturerData }]) => [...manufacturerData[21591]])).toEqual([
    [0x54, 0x57, 0x41],
    [0x54, 0x57, 0x42],
  ]);
  expect(simulado.recibe('BluetoothLe')).toBe(false);
});

test('a scan that cannot start leaves no listener', async () => {
  const simulado = simularTelefono({ fallas: { 'BluetoothLe.requestLEScan': 'Bluetooth apagado' } });
  const alOir = vi.fn();
  await expect(bluetooth()?.escanear(alOir)).rejects.toThrow('Bluetooth apagado');
  simulado.emitir('BluetoothLe.onScanResult', { rssi: -60 });
  expect(alOir).not.toHaveBeenCalled();
});
