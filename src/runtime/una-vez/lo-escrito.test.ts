import { expect, test } from 'vitest';
import { tieneLoEscrito } from './lo-escrito';

const CICLO = {
  id: '7',
  nombre: 'Verano 2027',
  descripcion: 'Curso de\r\nregularización',
  periodos: 3,
  monto: 1400.5,
  grado: { id: '2', nombre: 'Segundo' },
};

test.each([
  ['as it was sent', {}, true],
  ['with blanks around it, and lines that end otherwise', { nombre: 'Verano 2027 ' }, true],
  ['with another description', { descripcion: '' }, false],
  ['with another number', { periodos: '4' }, false],
  ['with another choice', { grado: '1' }, false],
  ['a box that is ticked only there', { activo: '' }, false],
])('a record is found again %s', (_, otros, esperado) => {
  const escrito = {
    nombre: 'Verano 2027',
    descripcion: 'Curso de\nregularización',
    periodos: '3',
    monto: '$1,400.5',
    grado: '2',
  };
  expect(
    tieneLoEscrito({ ...CICLO, activo: true, fin: '' }, { ...escrito, activo: 'on', fin: '2027-08-06', ...otros }),
  ).toBe(esperado);
});
