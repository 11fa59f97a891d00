import { expect, test } from 'vitest';
import { repartir, reunirTareas } from './tareas';

type Alumnos = Parameters<typeof reunirTareas>[0];
type Adeudos = Parameters<typeof reunirTareas>[1];

const alumnos = (...faltas: number[]) =>
  faltas.map((cuantas, lugar) => ({ id: String(lugar), nombre: 'Ana', grupo: 'A', faltas: cuantas })) as Alumnos;
const adeudos = (...totales: number[]) =>
  totales.map((total, lugar) => ({ id: String(lugar), nombre: 'Ana', grupo: 'A', total })) as Adeudos;

const ids = (tareas: { id: string }[]) => tareas.map(({ id }) => id);

test.each([
  ['two absences are no task', alumnos(3, 2), [], ['riesgo-0']],
  ['a small debt is none either', [], adeudos(500.01, 500), ['adeudo-0']],
  ['only the first five count', alumnos(2, 9, 2, 2, 2, 9), adeudos(1, 1, 1, 1, 1, 900), ['riesgo-1']],
  ['absences come before debts, also of the same student', alumnos(4), adeudos(900), ['riesgo-0', 'adeudo-0']],
])('%s', (_, riesgo, deuda, esperadas) => {
  expect(ids(reunirTareas(riesgo, deuda))).toEqual(esperadas);
});

test('what is done goes to the end, and keeps its order', () => {
  const { pendientes, resueltas } = repartir(reunirTareas(alumnos(9, 8, 7), adeudos(900)), ['riesgo-0', 'riesgo-7']);
  expect([ids(pendientes), ids(resueltas)]).toEqual([['riesgo-1', 'riesgo-2', 'adeudo-0'], ['riesgo-0']]);
});
