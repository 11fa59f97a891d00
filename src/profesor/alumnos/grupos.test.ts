// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { leerGrupos } from '../comun/datos/grupos';
import { claveDeCopia } from './grupos';

const fila = (Id_Grado: unknown, Id_Grupo: unknown, Nombre_Materia = 'Física', Total_Alumnos: unknown = 28) => ({
  Id_Grado,
  Id_Grupo,
  Nombre_Grupo: Id_Grupo,
  Grado: Id_Grado && `${Id_Grado}°`,
  Nombre_Materia,
  Total_Alumnos,
});

test('a group is one card with all that its teacher gives there, whatever blanks its codes carry', () => {
  const grupos = leerGrupos([
    fila('3', 'A'),
    fila('1', 'A'),
    fila(' 3 ', 'A ', 'Química', 1),
    fila('3', 'A', 'Física'),
    fila(null, 'B'),
  ]);
  expect(grupos).toMatchObject([
    { clave: '3_A', nombre: '3° - A', materias: ['Física', 'Química'], alumnos: 28 },
    { clave: '1_A', nombre: '1° - A' },
    { clave: '_B', nombre: 'B', idGrado: '' },
  ]);
});

test('a group’s students lie where the week’s download has them, unless another grade has a group of that name', () => {
  const grupos = leerGrupos([fila('3', 'A'), fila('1', 'A'), fila('3', 'B')]);
  expect(grupos.map((grupo) => claveDeCopia(grupo, grupos))).toEqual(['3_A', '1_A', 'B']);
});
