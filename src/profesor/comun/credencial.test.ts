import { expect, test } from 'vitest';
import { QRDecoder } from '../offline/credencial';
import { alumnoDeCredencial, talComoEsta } from './credencial';

const CLASE = [
  { Id_Alumnado: 57, Nombre_Completo: 'Ana', Nro_de_Control: 'A-100', CURP: 'RUAA090101MDFZNNA1' },
  { id_alumnado: '58', nombre_completo: 'Beto', matricula: '57', curp: 'LABB090101HDFRTTA2' },
];

test.each([
  ['a credential, by the internal id', btoa('{"t":"ALU_TOTP","a":57}'), 0],
  ['a printed code, by the control number', '57', 1],
  ['a code with our prefix', 'TQ_58', 1],
  ['a control number written otherwise', 'a100', 0],
  ['a credential whose id is new, by its CURP', btoa('{"t":"ALU_TOTP","a":99,"c":"labb-090101-hdfrtta2"}'), 1],
  ['nobody of this class', '99', undefined],
])('%s', (_, texto, lugar) => {
  const credencial = QRDecoder.parse(texto);
  expect(credencial && alumnoDeCredencial(CLASE, credencial)).toBe(lugar === undefined ? undefined : CLASE[lugar]);
});

test.each([
  ['A-100 ', 'Ana'],
  ['a100', undefined],
])('%j to the letter is %s', (texto, nombre) => {
  const credencial = QRDecoder.parse(texto);
  expect(credencial && alumnoDeCredencial(CLASE, credencial, talComoEsta)?.Nombre_Completo).toBe(nombre);
});
