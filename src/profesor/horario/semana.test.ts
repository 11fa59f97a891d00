import { expect, test } from 'vitest';
import { leerClaseSemanal } from '../comun/datos/horario';
import { clasesDeHoy } from './hoy';
import { coloresDe, contarSemana } from './resumen';
import { horasDeLaSemana, medidasDe } from './semana';

const clase = (hora_inicio: string, hora_fin: string, ademas = {}) =>
  leerClaseSemanal({ dia_semana: 'Martes', hora_inicio, hora_fin, ...ademas });

test.each([
  [[['07:00', '14:30']], 7, 15],
  [[['', '']], 7, 15],
  [[['05:00', '06:30']], 6, 7],
  [[['20:30', '23:00']], 20, 21],
  [
    [
      ['10:00', '11:00'],
      ['08:30', ''],
    ],
    8,
    11,
  ],
])('a week of %j has rows from %i to %i', (horas, primera, ultima) => {
  const filas = horasDeLaSemana(horas.map(([inicio = '', fin = '']) => clase(inicio, fin)));
  expect([filas[0], filas.at(-1)]).toEqual([primera, ultima]);
});

test('a class is as high as it is long, and never too low to be read', () => {
  expect(medidasDe(clase('08:30', '10:00'))).toEqual({ hora: 8, arriba: 30, alto: 90 });
  expect(medidasDe(clase('08:00', '08:20')).alto).toBe(30);
});

test('the figures count groups by their name alone, and hours only of classes that have both times', () => {
  const de = (nombre_materia: string, grado: string, fin: string) =>
    clase('08:00', fin, { nombre_materia, grado, grupo: 'A' });
  const semana = [de('Física', '1', '09:15'), de('Física', '3', '09:14'), de('Química', '3', '')];
  expect(contarSemana(semana)).toEqual({ clases: 3, materias: 2, grupos: 1, horas: 2 });
  expect(contarSemana([...semana, clase('08:00', '08:01')]).horas).toBe(3);
});

test('the eleventh subject has the colour of the first', () => {
  const materias = Array.from({ length: 11 }, (_, i) => `Materia ${i}`);
  const colorDe = coloresDe(materias.map((nombre_materia) => clase('', '', { nombre_materia })));
  expect(new Set(materias.map(colorDe)).size).toBe(10);
  expect(colorDe('Materia 10')).toBe(colorDe('Materia 0'));
});

test.each([
  ['10:20', '10:20', '10:40'],
  ['10:45', '10:40', '12:00'],
  ['11:30', undefined, undefined],
])('at %s the class of %s is on, and that of %s is next', (hora, actual, siguiente) => {
  const semana = [clase('12:00', '12:50'), clase('10:40', '11:30'), clase('10:20', '11:10')];
  const hoy = clasesDeHoy(semana, new Date(`2026-10-13T${hora}:00`));
  expect([hoy.actual?.inicio, hoy.siguiente?.inicio]).toEqual([actual, siguiente]);
});
