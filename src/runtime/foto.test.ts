import { expect, test, vi } from 'vitest';
import { aligerar, reducir } from './foto';

test.each([
  [4000, 3000, 500, 375],
  [3000, 4000, 375, 500],
  [800, 800, 500, 500],
  [300, 200, 300, 200],
  [4000, 3, 500, 1],
])('a photo of %i × %i becomes %i × %i', (ancho, alto, nuevoAncho, nuevoAlto) => {
  expect(reducir(ancho, alto, 500)).toEqual([nuevoAncho, nuevoAlto]);
});

test.each([
  ['receta.pdf', 'application/pdf'],
  ['IMG_1.heic', 'image/heic'],
])('%s, which the browser can’t make smaller, goes as it is', async (nombre, type) => {
  vi.spyOn(console, 'warn').mockReturnValue();
  vi.stubGlobal('createImageBitmap', () => Promise.reject(new DOMException('Not readable', 'InvalidStateError')));
  const archivo = new File([new Uint8Array(2 ** 20)], nombre, { type });
  expect(await aligerar(archivo)).toBe(archivo);
});
