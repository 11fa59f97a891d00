import { expect, test } from 'vitest';
import { leerDocumento, type RegistroExtraido } from '../../comun/datos/calificaciones/documento';
import { clase } from '../clases/clase-de-prueba';
import { buscarCoincidencias } from './coincidencias';

const { alumnos } = clase(
  ['Ana García López', 'Ana Ruiz Soto', 'Mariana Díaz', 'Luis Peña', 'Luis Peña'].map((Nombre_Completo, lugar) => ({
    Id_Alumnado: lugar + 1,
    Nombre_Completo,
    Nro_de_Control: `C-0${lugar + 1}`,
  })),
);

/** Rows as control number, name and grade; expected: the grade by student. */
test.each([
  [
    'a control number beats an earlier row that holds only a first name',
    [
      ['', 'ANA', 5],
      [' c-01 ', 'X', 9],
    ],
    { 1: 9 },
  ],
  ['a first name that several bear is nobody’s', [['', 'Ana', 5]], {}],
  [
    'a name inside another word is another name',
    [
      ['', 'María', 5],
      ['', 'Ana Mar', 6],
    ],
    {},
  ],
  ['the beginning of one name is enough', [['', 'ana garcía', 8.7]], { 1: 8.7 }],
  [
    'two rows that could be hers are left to the teacher',
    [
      ['', 'Ana García', 8],
      ['', 'García López', 6],
    ],
    {},
  ],
  [
    'the whole name beats a part of it',
    [
      ['', 'Ana Ruiz', 5],
      ['', 'ana ruiz soto', 9],
    ],
    { 2: 9 },
  ],
  [
    'students of one name need their control number',
    [
      ['', 'Luis Peña', 5],
      ['C-05', 'Luis Peña', 7],
    ],
    { 5: 7 },
  ],
  [
    'a row that belongs to one student serves no other',
    [
      ['C-02', 'Mariana', 7],
      ['C-02', 'Mariana', 6],
    ],
    { 2: 7 },
  ],
  [
    'numbers beside other students’ names are places in the list, also where a name is misspelt',
    [
      ['C-01', 'DIAZ MARIANA', 7],
      ['C-02', 'García López Ana', 8],
      ['C-03', 'Ruis Soto Ana', 9],
    ],
    { 1: 8, 3: 7 },
  ],
  [
    'so are they where the list has one surname each',
    [
      ['C-01', 'Ana Ruiz', 7],
      ['C-02', 'Ana García', 8],
    ],
    { 1: 8, 2: 7 },
  ],
  [
    'one wrong number beside a name leaves the others as they are',
    [
      ['C-01', 'Ana García', 8],
      ['C-02', 'Mariana Díaz', 6],
      ['C-05', 'Luis Peña', 7],
    ],
    { 1: 8, 3: 6, 5: 7 },
  ],
  [
    'surnames first, capitals and missing accents make no other name',
    [
      ['', 'GARCIA LOPEZ, ANA', 8],
      ['', 'Díaz Mariana', 7],
    ],
    { 1: 8, 3: 7 },
  ],
  [
    'two rows with her whole name are nobody’s, nor is then a part of it',
    [
      ['', 'Ana Ruiz Soto', 5],
      ['', 'RUIZ SOTO ANA', 9],
      ['', 'Ana Ruiz', 7],
    ],
    {},
  ],
])('%s', (_, filas, esperadas) => {
  const escritos = filas.map(([nroControl, nombre, calificacion]) => ({ nroControl, nombre, calificacion }));
  const registros = leerDocumento({ registros: escritos }, () => true);
  const halladas = buscarCoincidencias(alumnos, registros);
  expect(Object.fromEntries(halladas.map((una) => [una.alumno.id, una.registro.calificacion]))).toEqual(esperadas);
});

test.each([
  ['out of 100', ['85', 9, 100, 'pendiente'], [8.5, 0.9, 10, undefined]],
  ['out of 100, of students most of whom have handed in nothing', [0, 0, 0, 15, 70, 85], [0, 0, 0, 1.5, 7, 8.5]],
  ['out of 100, of students most of whom have failed', [12, 15, 18, 9, 70, 85], [1.2, 1.5, 1.8, 0.9, 7, 8.5]],
  ['out of 10, with extra points', [10.5, '8,75', 6], [10, 8.8, 6]],
  ['out of 10, with one that lacks its point', [8.5, 9, 7.2, 85], [8.5, 9, 7.2, 8.5]],
])('a document %s has that scale in all its rows', (_, escritas, leidas) => {
  const registros = escritas.map((calificacion) => ({ calificacion }));
  expect(leerDocumento({ registros }, () => true).map(({ calificacion }) => calificacion)).toEqual(leidas);
});

test('counts below the list say nothing of its scale', () => {
  const registros = [
    { nombre: 'Mariana Díaz', calificacion: 8.5 },
    { nombre: 'APROBADOS', calificacion: 22 },
  ];
  const esDeAlumno = (registro: RegistroExtraido) => buscarCoincidencias(alumnos, [registro]).length > 0;
  expect(leerDocumento({ registros }, esDeAlumno)[0]?.calificacion).toBe(8.5);
});
