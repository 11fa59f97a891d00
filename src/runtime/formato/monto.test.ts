import { expect, test } from 'vitest';
import { escribirMonto, FORMA_DE_MONTO, leerMonto, sumarMontos } from './monto';

const campo = new RegExp(`^(?:${FORMA_DE_MONTO})$`, 'v');

test.each([
  ['850,70', 850.7],
  ['850.70', 850.7],
  ['1,400', 1400],
  ['$ 1,234,567.8', 1_234_567.8],
  ['1400', 1400],
  ['.5', 0.5],
  ['12.', 12],
  ['0', 0],
  [' 7 ', 7],
  ['', undefined],
  ['.', undefined],
  ['-5', undefined],
  ['1.400', undefined],
  ['1,40,000', undefined],
  ['12 pesos', undefined],
  ['1e3', undefined],
])('"%s" typed in a field for money is %s', (escrito, monto) => {
  expect(leerMonto(escrito)).toBe(monto);
  expect(campo.test(escrito)).toBe(monto !== undefined);
});

test('what a field shows of an amount is read back as the same', () => {
  expect(escribirMonto(1350.8)).toBe('1,350.80');
  for (const monto of [0, 0.01, 999.99, 1400, 1_234_567.89]) expect(leerMonto(escribirMonto(monto))).toBe(monto);
  expect(escribirMonto(undefined)).toBe('');
});

test('sums are exact to the cent', () => {
  expect(sumarMontos([500.1, 850.7])).toBe(1350.8);
  expect(sumarMontos([0.1, 0.2, -0.3])).toBe(0);
});
