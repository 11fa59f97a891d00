import { expect, test } from 'vitest';
import type { Asignacion } from '../../comun/datos/asignaciones';
import { agrupar, cuantosGrupos, porProfesor, siDistingue } from './agrupar';

const fila = (idProfesor: string, profesor = '') => ({ idProfesor, profesor }) as Asignacion;

test.each([
  ['as they come', ['PROF000002', 'PROF000001', 'PROF000002'], ['PROF000002', 'PROF000001']],
  ['whole numbers first, rising', ['P1', '20', '3', '007', ''], ['3', '20', 'P1', '007', 'SIN_PROF']],
  ['whatever they are called', ['__proto__', 'constructor'], ['__proto__', 'constructor']],
])('teachers stand in order: %s', (_, llegan, quedan) => {
  expect(
    agrupar(
      llegan.map((id) => fila(id)),
      porProfesor,
    ).map(({ clave }) => clave),
  ).toEqual(quedan);
});

test('a teacher is called as in his first row, and has all of his rows', () => {
  const filas = [fila('P1', 'Ana'), fila('P2', 'Luis'), fila('P1', 'Ana María')];
  const [ana] = agrupar(filas, porProfesor);
  expect([ana?.primera.profesor, ana?.filas.length]).toEqual(['Ana', 2]);
});

test('only groups of the same letter are told apart by their grade or shift', () => {
  const grupo = (grado: string, letra: string, turno: string) => ({ grado, grupo: letra, turno }) as Asignacion;
  const filas = [
    grupo('Primero', 'A', 'Matutino'),
    grupo('Tercero', 'A', 'Matutino'),
    grupo('Tercero', 'B', 'Vespertino'),
  ];
  expect(filas.map((una) => siDistingue('grado', una, filas))).toEqual(['Primero', 'Tercero', '']);
  expect(filas.map((una) => siDistingue('turno', una, filas))).toEqual(['', '', '']);
});

test('a group with two subjects of one teacher is one group, and its letter in another grade another one', () => {
  const clase = (idGrado: string, idMateria: string) =>
    ({ idGrado, idGrupo: 'A', idTurno: 'MAT', idMateria }) as Asignacion;
  expect(cuantosGrupos([clase('3', 'M1'), clase('3', 'M2'), clase('1', 'M3')])).toBe(2);
});
