import { expect, test } from 'vitest';
import type { Prestador } from '../comun/datos/servicio-social';
import { prestadorDelAviso } from './tramites';

const PADRON = [
  { id: '1', nombre: 'Ana Luna' },
  { id: '2', nombre: 'José Ruiz' },
  { id: '3', nombre: 'José Ruiz' },
] as Prestador[];

test.each([
  ['A-7', 'José Ruiz', { idAlumnado: 'A-7' }],
  ['', 'Ana Luna', { id: '1' }],
  ['', 'José Ruiz', undefined],
  ['', 'Alumno', undefined],
])('an alert with the id "%s" about %s releases only whom it is sure to mean', (id, nombre, cual) => {
  expect(prestadorDelAviso(id, nombre, PADRON)).toEqual(cual);
});
