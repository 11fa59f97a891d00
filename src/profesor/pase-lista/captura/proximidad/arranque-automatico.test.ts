import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { abrirClaseDePrueba, alumno } from '../../clase-de-prueba';
import { soltarSesion } from '../../sesion';
import { empezarReceptores } from './receptores';

const escuchar = () => {};
const radar = {
  isScanning: false,
  oyeTelefonos: true,
  setClassContext() {},
  startRadar: vi.fn(),
  onStatusChange: escuchar,
  onStudentDetected: escuchar,
  onStudentLeftClassroom: escuchar,
  onStudentReturnedClassroom: escuchar,
  onError: escuchar,
};

beforeEach(() => {
  radar.isScanning = false;
  radar.startRadar = vi.fn(async () => {
    radar.isScanning = true;
  });
  const capacidades = (supported: boolean) => async () => ({ supported, enabled: supported, label: '' });
  Object.assign(window, {
    TesmorBLE: radar,
    TesmorBridge: { checkBleCapabilities: capacidades(true), checkNfcCapabilities: capacidades(false) },
  });
  abrirClaseDePrueba([alumno(1)]);
});
afterEach(() => {
  Object.assign(window, { TesmorBLE: undefined, TesmorBridge: undefined });
});

test('a class that is opened and then loaded starts the radar once, and says so', async () => {
  const avisos = vi.spyOn(console, 'log');
  await Promise.all([empezarReceptores({ silencioso: true }), empezarReceptores()]);
  await empezarReceptores();
  expect(radar.startRadar).toHaveBeenCalledOnce();
  expect(avisos.mock.calls.flat().filter((texto) => /Modalidad dual/.test(texto))).toEqual([
    '[SUCCESS] Modalidad dual activa: Bluetooth (Radar BLE)',
  ]);
});

test('nothing starts for a class that was left meanwhile', async () => {
  const arranque = empezarReceptores();
  soltarSesion();
  await arranque;
  expect(radar.startRadar).not.toHaveBeenCalled();
});

test('nothing starts in a browser that hears no beacons', async () => {
  vi.stubGlobal('navigator', { bluetooth: {} });
  await empezarReceptores();
  expect(radar.startRadar).not.toHaveBeenCalled();
});
