import { expect, test } from 'vitest';
import { type PersonaEscrita, puedenSerUno } from './pueden-ser-uno';

const GUADALUPE = {
  nombre: 'María Guadalupe Cano Ruiz',
  curp: 'CARG800412MDFNZD03',
  email: 'lupita@ejemplo.com',
  telefono: '5511112222',
};

const enAmbosSentidos = (una: PersonaEscrita, otra: PersonaEscrita) => [
  puedenSerUno(una, otra),
  puedenSerUno(otra, una),
];

test.each<Partial<PersonaEscrita>>([
  { nombre: 'MARIA GUADALUPE CANO RUIZ', telefono: '5599998888' },
  { nombre: 'CANO RUIZ MARÍA GUADALUPE' },
  { nombre: 'Ma. Guadalupe Cano' },
  { nombre: 'MA GPE CANO RUIZ' },
  { nombre: 'Guadalupe Cano' },
  { nombre: 'María Guadalupe Cano Ruiz de Soto' },
  { nombre: 'María Guadalupe Cano de Soto' },
  { nombre: 'María Guadalupe Cano Ruis', telefono: '5599998888', email: '' },
  { nombre: 'María Guadalpue Cano Ruiz' },
  { nombre: 'María Guadalupe Cano Solís', curp: '', email: '' },
  { nombre: 'María Guadalupe Luna Ruiz', telefono: '5599998888', email: '' },
  { nombre: '' },
  { nombre: '-' },
  { curp: '' },
  { curp: 'CARG800412MDFNZD' },
  { curp: 'CARG800421MDFNZD03' },
])('%j may be María Guadalupe Cano Ruiz', (cambios) => {
  expect(enAmbosSentidos(GUADALUPE, { ...GUADALUPE, ...cambios })).toEqual([true, true]);
});

test.each<Partial<PersonaEscrita>>([
  { nombre: 'María Elena Cano Ruiz' },
  { nombre: 'María Elena Cano Ruiz', curp: '' },
  { nombre: 'José Guadalupe Cano Ruiz' },
  { nombre: 'María Guadalupe Ruiz Solís' },
  { nombre: 'María Guadalupe Cano Solís', curp: '', telefono: '5599998888', email: '' },
  { nombre: 'María Guadalupe Cano Solís', curp: 'CASG520412MDFNZD09' },
  { nombre: 'Carmen Cano Ruiz' },
  { nombre: 'María Guadalupe de León' },
  { nombre: 'María Guadalupe Cano Ruiz', curp: 'CARG520412MDFNZD09' },
  { nombre: 'Cano Ruiz', curp: '' },
])('%j is somebody else', (cambios) => {
  expect(enAmbosSentidos(GUADALUPE, { ...GUADALUPE, ...cambios })).toEqual([false, false]);
});

test.each([
  ['José Torres Peña', 'José Luis Torres Díaz'],
  ['María Ruiz Solís', 'María Cano Ruiz'],
  ['Raúl Torres', 'Pedro Torres'],
  ['Ana Cano Ruiz', 'Antonia Cano Ruiz'],
])('%s is not %s, though they share a telephone', (uno, otro) => {
  const telefono = '5511112222';
  expect(enAmbosSentidos({ nombre: uno, telefono }, { nombre: otro, telefono })).toEqual([false, false]);
});

test.each([
  ['Ana Laura Cano Ruiz', 'Laura Cano Ruiz', true],
  ['Ana Laura Cano Ruiz', 'Laura Cano', false],
  ['Ana Laura Cano Ruiz', 'Laura Cano Solís', false],
])('who has two given names may be called by the second: %s, %s', (una, otra, esUna) => {
  expect(enAmbosSentidos({ nombre: una }, { nombre: otra })).toEqual([esUna, esUna]);
});

test('a second given name is no corrected surname', () => {
  const [rosaMaria, rosaElena] = ['Rosa María Ávila', 'Rosa Elena Ávila'].map((nombre) => ({
    nombre,
    apellidos: 'Ávila',
    telefono: '5511112222',
  }));
  expect(enAmbosSentidos(rosaMaria as PersonaEscrita, rosaElena as PersonaEscrita)).toEqual([false, false]);
});

test('names that differ in one letter are sisters, or a typing error where the telephone is the same', () => {
  const [marta, maria] = ['Marta Cano Ruiz', 'María Cano Ruiz'];
  expect(puedenSerUno({ nombre: marta, telefono: '5511112222' }, { nombre: maria, telefono: '5599998888' })).toBe(
    false,
  );
  expect(puedenSerUno({ nombre: marta, telefono: '5511112222' }, { nombre: maria, telefono: '5511112222' })).toBe(true);
});
