import { expect, test } from 'vitest';
import { formatearNombreConTitulo, saludoDe } from './saludo';

test.each([
  ['MTRA GUADALUPE ORTEGA RUIZ', 'Mtra. Guadalupe Ortega'],
  ['Mtra. María Elena Solís Vega', 'Mtra. María Elena Solís'],
  ['INGENIERO Saúl Peña', 'Ing. Saúl Peña'],
  ['ORTEGA RUIZ GUADALUPE', 'Lic. Guadalupe Ortega'],
  ['DE LA CRUZ PEÑA JUAN', 'Lic. Juan de la Cruz'],
  ['JUAN CARLOS DE LA TORRE', 'Lic. Juan Carlos de la Torre'],
  ['DR JUAN DE LA CRUZ PEÑA', 'Dr. Juan de la Cruz'],
  ['Drago Peña', 'Lic. Drago Peña'],
  ['élida', 'Lic. Élida'],
  [' Profesor ', 'Profesor'],
  [undefined, 'Profesor'],
])('%j is greeted as %s', (nombre, saludado) => {
  expect(formatearNombreConTitulo(nombre)).toBe(saludado);
});

test('the greeting follows the hours', () => {
  expect([4, 5, 11, 12, 18, 19].map(saludoDe)).toEqual([
    'Buenas noches',
    'Buenos días',
    'Buenos días',
    'Buenas tardes',
    'Buenas tardes',
    'Buenas noches',
  ]);
});
