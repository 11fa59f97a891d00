import { expect, test } from 'vitest';
import { leerLoEscrito } from './lo-escrito';

const campoCon = (value: string) => Object.assign(document.createElement('input'), { value });

test.each([
  ['baca101114hdfrrna1', 'BACA101114HDFRRNA1'],
  [' BACA101114HDFRRNA1 ', 'BACA101114HDFRRNA1'],
  [' mi clave ', ' mi clave '],
  ['baca101114', 'baca101114'],
])('the password "%s" goes out as "%s"', (escrita, enviada) => {
  const escrito = leerLoEscrito({ identificador: campoCon('baca101114hdfrrna1 '), clave: campoCon(escrita) }, '', '');
  expect(escrito).toEqual({ identificador: 'BACA101114HDFRRNA1', contrasena: enviada });
});
