import type { DetectedBarcode } from 'barcode-detector/ponyfill';
import { expect, test, vi } from 'vitest';
import { elegirCamara } from './camara';
import { prepararLector, SinLector } from './lector';
import { masCentrado } from './lectura';

test.each([
  [['camera2 1, facing front', 'camera2 2, facing back (ultra wide)', 'camera2 0, facing back'], 2],
  [['Frontal', 'Posterior ultra gran angular', 'Cámara trasera'], 2],
  [['Front', 'Back telephoto'], 1],
  [['Integrada', 'USB'], 0],
  [[], -1],
])('among %j the main one at the back is chosen', (nombres, esperada) => {
  const camaras = nombres.map((label) => ({ label }) as MediaDeviceInfo);
  expect(camaras.indexOf(elegirCamara(camaras) as MediaDeviceInfo)).toBe(esperada);
});

test('of two codes side by side the one in the middle counts', () => {
  const en = (x: number, rawValue: string) =>
    ({ rawValue, boundingBox: { x, y: 200, width: 80, height: 80 } }) as DetectedBarcode;
  expect(masCentrado([en(10, 'SALIDA'), en(260, 'ENTRADA')], 640, 480)).toBe('ENTRADA');
  expect(masCentrado([], 640, 480)).toBeUndefined();
});

test('a reader that can’t be fetched is named as such: the camera is allowed all the same', async () => {
  vi.doMock('barcode-detector/ponyfill', () => {
    throw new Error('not loaded');
  });
  await expect(prepararLector()).rejects.toThrow(SinLector);
  vi.doUnmock('barcode-detector/ponyfill');
});
