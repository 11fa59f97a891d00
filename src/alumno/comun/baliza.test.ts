import { expect, test } from 'vitest';
import { anuncioDe, identidadDeBaliza } from './baliza';

const bytes = (identidad: string) => anuncioDe(identidad).manufacturerData[0x5457] ?? [];

test('the beacon names the student by control number', () => {
  const identidad = identidadDeBaliza('', '—', ' ab12cd34ef ', 57);
  expect(anuncioDe(identidad)).toEqual({
    name: 'TQ_AB12CD34EF',
    serviceUuids: ['0000tq01-0000-1000-8000-00805f9b34fb'],
    manufacturerData: { 21591: [0x54, 0x57, 0x41, 0x42, 0x31, 0x32, 0x43, 0x44, 0x33, 0x34, 0x45, 0x46] },
  });
});

test('a long one is whole in the name and cut in the bytes; each letter gives its low byte', () => {
  const larga = 'A'.repeat(25);
  expect(anuncioDe(larga).name).toBe(`TQ_${larga}`);
  expect(bytes(larga)).toHaveLength(24);
  expect(bytes(identidadDeBaliza('ñ'))).toEqual([0x54, 0x57, 0xd1]);
});
