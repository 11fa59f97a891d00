import { expect, test } from 'vitest';
import { QRDecoder } from './credencial';

const rotativa = {
  t: 'ALU_TOTP',
  a: '812',
  c: 'PEGA080101HDFRRN09',
  k: '123456',
  ts: 1791908400,
  ten: 'orvic318',
  bio: 1,
};
const contacto = { alumnoId: '812', id: '812', matricula: '23314', m: '23314', curp: 'X', t: 'orvic318', bio: true };
const enCodigo = (datos: object) => btoa(JSON.stringify(datos));

test.each([
  [
    'a rotating credential',
    ` ${enCodigo(rotativa)} `,
    {
      isDynamicTOTP: true,
      alumnoId: '812',
      matricula: '812',
      curp: rotativa.c,
      timestampGenerado: rotativa.ts,
      tenantId: 'orvic318',
      tieneBiometria: true,
      raw: rotativa,
    },
  ],
  ['one that names no school', enCodigo({ ...rotativa, ten: undefined }), { tenantId: null }],
  [
    'a contact as a code',
    enCodigo(contacto),
    { isDynamicTOTP: false, alumnoId: '23314', tenantId: 'orvic318', curp: 'X' },
  ],
  [
    'a contact as a record',
    JSON.stringify(contacto),
    {
      isDynamicTOTP: false,
      alumnoId: '812',
      id_alumno: '812',
      id_alumnado: '812',
      matricula: '23314',
      curp: 'X',
      raw: contacto,
    },
  ],
  ['a typed control number', ' 23314 ', { alumnoId: '23314', matricula: '23314', curp: '', raw: '23314' }],
  ['a beacon name', 'tw_23314', { alumnoId: '23314', raw: 'tw_23314' }],
  ['a record without an id', '{"nombre":"Ana"}', { alumnoId: '{"nombre":"Ana"}' }],
  ['a credential without an id', enCodigo({ t: 'ALU_TOTP' }), { alumnoId: enCodigo({ t: 'ALU_TOTP' }) }],
  ['an address', 'https://x.example/c?id=&alumno=812', { alumnoId: '812', matricula: '812' }],
  ['blanks', '  ', { alumnoId: '' }],
])('%s tells its student', (_, texto, esperada) => {
  expect(QRDecoder.parse(texto)).toMatchObject(esperada);
});

test.each([[''], [null], [812], [rotativa], ['https://x.example/c?grupo=3'], ['https://']])(
  '%o names nobody',
  (texto) => {
    expect(QRDecoder.parse(texto)).toBe(null);
  },
);
