import { expect, test } from 'vitest';
import { colocarTarjeta, loQueSeEnmarca, marcoDe, porDesplazar } from './colocar';

const tarjeta = { width: 360, height: 200 };
const pantalla = { width: 1366, height: 768 };
const telefono = { width: 360, height: 740 };
const objetivo = { top: 300, left: 500, width: 200, height: 100 };

test.each([
  ['below its middle', 'bottom', objetivo, { lado: 'bottom', top: 416, left: 420, flecha: 180 }],
  ['above', 'top', objetivo, { lado: 'top', top: 84, left: 420, flecha: 180 }],
  ['to the right', 'right', objetivo, { lado: 'right', top: 250, left: 716, flecha: 100 }],
  ['to the left', 'left', objetivo, { lado: 'left', top: 250, left: 124, flecha: 100 }],
  [
    'below, from its left edge, where the preferred side is full',
    'left',
    { ...objetivo, left: 100 },
    { lado: 'bottom', left: 100, flecha: 100 },
  ],
  [
    'above, where there is no room below either',
    'bottom',
    { ...objetivo, top: 600 },
    { lado: 'top', top: 384, left: 500 },
  ],
  [
    'inside the window, with its arrow still on the target',
    'bottom',
    { ...objetivo, left: 1200, width: 150 },
    { left: 990, flecha: 285 },
  ],
  ['under a target in the corner', 'bottom', { ...objetivo, left: 0, width: 10 }, { left: 16, flecha: 16 }],
])('the card stands %s', (_, lado, lugar, esperado) => {
  expect(colocarTarjeta(lugar, lado, tarjeta, pantalla)).toMatchObject(esperado);
});

test('without a target the card is in the middle, without an arrow', () => {
  expect(colocarTarjeta(undefined, 'top', tarjeta, pantalla)).toEqual({ top: 264, left: 503 });
});

test.each([
  ['at the foot', { ...objetivo, left: 0 }, 524],
  ['at the head, so as not to cover a bar at the foot', { top: 660, left: 0, width: 360, height: 60 }, 16],
  ['at the foot, without a target', undefined, 524],
])('a phone has the card %s', (_, lugar, top) => {
  expect(colocarTarjeta(lugar, 'right', { ...tarjeta, width: 328 }, telefono)).toEqual({ top, left: 16 });
});

test('of a list higher than the window its beginning is shown, and framed beside the card', () => {
  const lista = { top: 500, left: 300, width: 1000, height: 13_000 };
  expect(porDesplazar(lista, tarjeta, pantalla)).toBe('start');
  const arriba = { ...lista, top: 68 };
  expect(porDesplazar(arriba, tarjeta, pantalla)).toBeUndefined();
  const marco = loQueSeEnmarca(arriba, tarjeta, pantalla);
  expect(marco.top).toBe(68);
  const { lado, top } = colocarTarjeta(marco, 'top', tarjeta, pantalla);
  expect(lado).toBe('bottom');
  expect(top).toBeGreaterThan(marco.top + marco.height);
});

test('what shows is not scrolled to, and the frame stays in the window', () => {
  expect(porDesplazar(objetivo, tarjeta, pantalla)).toBeUndefined();
  expect(porDesplazar({ ...objetivo, top: 700 }, tarjeta, pantalla)).toBe('center');
  expect(marcoDe({ top: 4, left: 100, width: 50, height: 20 })).toEqual({ top: 0, left: 92, width: 66, height: 36 });
});
