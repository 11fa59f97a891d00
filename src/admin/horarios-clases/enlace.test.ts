import { expect, test } from 'vitest';
import { propuestaDe } from './enlace';

const FISICA = { id: 'A1', idMateria: 'FIS', idGrado: '3', idGrupo: 'A', idTurno: 'MAT', nombre: 'Ana - Física' };
const conocido = {
  asignaciones: [
    FISICA,
    { ...FISICA, id: 'A2', idMateria: 'QUI', idGrado: '' },
    { ...FISICA, id: 'A3', idMateria: 'BIO', idGrado: '5' },
    { ...FISICA, id: 'A4', idMateria: 'MAT', idGrado: '5', idTurno: 'VES' },
  ],
  materias: [
    { id: 'QUI', idGrado: '4' },
    { id: 'ART', idGrado: '1' },
    { id: 'BIO', idGrado: '5' },
  ],
  grupos: [
    { id: 'B', nombre: 'B', idTurno: 'VES' },
    { id: 'C', nombre: 'C' },
  ],
};

test.each([
  ['its assignment', ['A1', '', ''], ['A1', 'FIS', 'A', '3', 'MAT']],
  ['an assignment that is gone, by subject and group', ['A9', 'FIS', 'A'], ['A1', 'FIS', 'A', '3', 'MAT']],
  [
    'an assignment that is gone, of a letter in two shifts',
    ['A9', 'BIO', 'A'],
    [undefined, 'BIO', 'A', '5', undefined],
  ],
  ['an assignment that names no grade', ['A2', '', ''], ['A2', 'QUI', 'A', '4', 'MAT']],
  ['what nobody gives yet', ['', 'ART', 'B'], [undefined, 'ART', 'B', '1', 'VES']],
  ['a group that is in every shift', ['', 'ART', 'C'], [undefined, 'ART', 'C', '1', undefined]],
])('a link proposes %s', (_, [asignacion = '', materia = '', grupo = ''], propuesta) => {
  const { idAsignacion, idMateria, idGrupo, idGrado, idTurno } = propuestaDe({ asignacion, materia, grupo }, conocido);
  expect([idAsignacion, idMateria, idGrupo, idGrado, idTurno]).toEqual(propuesta);
});
