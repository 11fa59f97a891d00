import { expect, test } from 'vitest';
import { leerIdentificador } from './identificador';

test.each([
  [' +52 55 1234 5678', '5512345678'],
  ['(55) 1234 5678', '5512345678'],
  ['+52 1 55 1234 5678', '5512345678'],
  ['(55) 1234-5678', '5512345678'],
  ['222-123-4567', '2221234567'],
  ['+52 55.12.34.56.78', '5512345678'],
  ['+55 1234 5678', '5512345678'],
  ['123 456 7890', '1234567890'],
  ['\u202a5512345678\u202c', '5512345678'],
  ['\u2066Ana@escuela.mx\u2069', 'Ana@escuela.mx'],
  ['525512345678', '525512345678'],
  ['26-0001-1980', '26-0001-1980'],
  ['55 1234 5678 90', '55 1234 5678 90'],
  [' Ana@escuela.mx ', 'Ana@escuela.mx'],
  ['gusb090609hdfznra9 ', 'GUSB090609HDFZNRA9'],
  ['La CURP de Brayan es: GUSB090609HDFZNRA9', 'GUSB090609HDFZNRA9'],
  ['lopo1oo5o3hocrroao', 'LOPO100503HOCRROA0'],
  ['Gusb090609hdfznra9.', 'Gusb090609hdfznra9.'],
])('"%s" signs in as "%s"', (escrito, identificador) => {
  expect(leerIdentificador(escrito)).toBe(identificador);
});
