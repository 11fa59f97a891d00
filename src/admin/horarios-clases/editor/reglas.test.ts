import { expect, test } from 'vitest';
import { duracionDe, fallasDe } from './reglas';

const datos = {
  idGrado: '3',
  idGrupo: 'A',
  idTurno: 'MAT',
  idMateria: 'M1',
  idAsignacion: 'A1',
  inicio: '08:00',
  fin: '09:00',
};

const AL_REVES = 'La hora de inicio debe ser menor que la hora de fin';
const CORTA = 'La clase debe durar al menos 30 minutos';

test.each([
  ['08:30', []],
  ['12:00', []],
  ['08:29', [CORTA]],
  ['12:01', ['La clase no puede durar más de 4 horas']],
  ['08:00', [AL_REVES, CORTA]],
  ['25:10', ['“25:10” no es una hora. Escríbela como 07:30.']],
  ['', ['Debe especificar la hora de fin']],
])('a class from 08:00 to %s: %j', (fin, fallas) => {
  expect(fallasDe({ datos: { ...datos, fin }, dias: ['Lunes'] })).toEqual(fallas);
});

test('all that is missing is told at once, in the order of the form', () => {
  expect(fallasDe({ datos: { inicio: '08:00', fin: '09:00' }, dias: [] })).toEqual([
    'Debe seleccionar un grado',
    'Debe seleccionar un grupo',
    'Debe seleccionar un turno',
    'Debe seleccionar una materia',
    'Debe seleccionar un docente asignado',
    'Debe seleccionar al menos un día aplicable',
  ]);
  expect(fallasDe({ id: '7', datos, dias: [] })).toEqual(['Debe seleccionar un día de la semana']);
});

test('how long a class lasts, as people read it', () => {
  expect([duracionDe('08:00', '08:50'), duracionDe('08:00', '09:30')]).toEqual(['50m', '1h 30m']);
});
