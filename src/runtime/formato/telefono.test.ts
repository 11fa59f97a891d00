import { expect, test } from 'vitest';
import {
  esDeNadie,
  esTelefono,
  esTelefonoEntero,
  leerTelefono,
  leerTelefonoDeLista,
  telefonoGuardado,
} from './telefono';

test.each([
  ['55 1234-5678', '5512345678', 'whole'],
  ['+52 55 1234 5678', '5512345678', 'whole'],
  ['+52 1 (55) 1234 5678', '5512345678', 'whole'],
  ['+55 9988 7766', '5599887766', 'whole'],
  ['044 55 1234 5678', '5512345678', 'whole'],
  ['01 (951) 123 4567', '9511234567', 'whole'],
  ['\u202a+52 55 1234 5678\u202c', '5512345678', 'whole'],
  ['55123456789', '5512345678', 'whole'],
  ['+52 55 1234 5678 ext. 12', '5512345678', 'whole'],
  ['0445512345', '0445512345', 'incomplete'],
  ['044 55 1234 567', '551234567', 'incomplete'],
  ['5255123456', '5255123456', 'incomplete'],
  ['+52 55 1234 567', '551234567', 'incomplete'],
  ['521551234567', '551234567', 'incomplete'],
  ['tel. 5512', '5512', 'incomplete'],
  ['+1 (915) 555-0142', '+19155550142', 'foreign'],
  ['+1 915 555 01423', '+19155550142', 'foreign'],
  ['1 915 555 0142', '+19155550142', 'foreign'],
  ['+1 915 555 014', '+1915555014', 'incomplete'],
  ['1 915 555 014', '1915555014', 'incomplete'],
  ['+44 20 7946 0958', '+442079460958', 'foreign'],
  ['\u2066+34 612 34 56 78\u2069', '+34612345678', 'foreign'],
  ['+55 11 91234 5678', '+5511912345678', 'foreign'],
  ['+55 11 3123 4567', '+551131234567', 'foreign'],
  ['+56 9 1234 5678', '+56912345678', 'foreign'],
  ['+502 5555 1234', '+50255551234', 'foreign'],
  ['+501 610 1234', '+5016101234', 'foreign'],
  ['+53 5 234 5678', '+5352345678', 'foreign'],
  ['', '', 'incomplete'],
])('%s is read as %s, pasted or typed, and is %s', (escrito, telefono, como) => {
  expect(leerTelefono(escrito)).toBe(telefono);
  expect(leerTelefono([...escrito].reduce((campo, letra) => leerTelefono(campo + letra, true), ''))).toBe(telefono);
  expect([esTelefono(telefono), esTelefonoEntero(telefono)]).toEqual([como === 'whole', como !== 'incomplete']);
});

test.each([
  [445512345678, '5512345678'],
  ['456141234567', '6141234567'],
  ['442 123 4567 12', '4421234567'],
])('%s from a spreadsheet is %s: it drops the first 0', (celda, telefono) =>
  expect(leerTelefono(celda)).toBe(telefono),
);

test.each([
  ['55987765432', ''],
  ['55 9877 65432', ''],
  ['+52 55 9877 65432', ''],
  ['044 55 9877 65432', ''],
  ['+1 915 555 01423', ''],
  ['5598765432 (2)', '5598765432'],
  ['55 9876 5432 ext 1', '5598765432'],
  ['5598765432.0', '5598765432'],
  [445512345678, '5512345678'],
  ['52 55 5555 5555', '5555555555'],
  ['559876543', '559876543'],
  ['no tiene', ''],
])('a list that has %s means "%s"', (celda, telefono) => expect(leerTelefonoDeLista(celda)).toBe(telefono));

test.each([
  ['(55) 1234 5678', '5512345678'],
  ['+1 (915) 555-0142', '+1 (915) 555-0142'],
  ['19155550142', '19155550142'],
  ['no tiene', ''],
])('%s stands in a form as %s', (guardado, telefono) => expect(telefonoGuardado(guardado)).toBe(telefono));

test.each([
  ['0000000000', true],
  ['0000000000000', true],
  ['0000000012', true],
  ['1234567890', true],
  ['0005512345678', false],
  ['0445512345', false],
  ['', false],
])('%s is written for somebody without a telephone: %s', (telefono, esperado) => {
  expect(esDeNadie(telefono)).toBe(esperado);
});
