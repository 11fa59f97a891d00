// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { leerClaseSemanal } from '../comun/datos/horario';
import { clasesDe } from './clases';
import { porcentajeDe } from './dibujo';

test.each([
  [2, 0, 1, 0, 67],
  [1, 2, 0, 1, 50],
  [0, 0, 0, 0, 0],
])('of %i present, %i absent, %i late and %i justified so many have attended: %i %%', (...casos) => {
  const [presentes, ausentes, retardos, justificados, porcentaje] = casos;
  expect(porcentajeDe({ presentes, ausentes, retardos, justificados })).toBe(porcentaje);
});

test('a class is offered once, and says its hour where the week has it several times', () => {
  const fila = (id_horario_clase: number, materia: string, dia_semana = 'Lunes') =>
    leerClaseSemanal({ id_horario_clase, materia, dia_semana, hora_inicio: '07:00', grado: '3', grupo: 'A' });
  const horario = [fila(1, 'Física'), fila(2, 'Química'), fila(1, 'Otra'), fila(3, 'Física', 'Martes')];
  expect(clasesDe(horario).map(({ id, nombre }) => [id, nombre])).toEqual([
    ['1', 'Física — 3 A, Lunes 07:00'],
    ['2', 'Química — 3 A'],
    ['3', 'Física — 3 A, Martes 07:00'],
  ]);
});
