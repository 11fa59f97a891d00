import { expect, test } from 'vitest';
import { iconoRecibido } from './icono';

test.each([
  ['payments', 'payments'],
  ['access_time', 'schedule'],
  ['rocket_launch', 'notifications'],
  [undefined, 'notifications'],
])('the server’s icon %s is drawn as %s', (recibido, dibujado) => {
  expect(iconoRecibido(recibido)).toBe(dibujado);
});
