import { expect, test } from 'vitest';
import { actividad, clase } from '../clases/clase-de-prueba';
import { conSuEscala, leFaltaAlguna, promedioDeActividades } from '../rapida/promedio';
import { conLoEnviado, type EnCola, faltaPublicar } from './pendientes';

const deA = clase([{ Id_Alumnado: 1, Calificacion_Final: 6 }, { Id_Alumnado: 2 }]);

const parcial = (calificacionFinal: number, ademas = {}): EnCola => ({
  tipo: 'PARCIAL',
  payload: {
    idPeriodo: 2,
    idMateria: 'MAT',
    idGrupo: 'A',
    calificaciones: [{ idAlumnado: '1', calificacionFinal, observaciones: null }],
    ...ademas,
  },
});

test('what waits on the device lies over the server’s rows, the newest on top', () => {
  const cola: EnCola[] = [
    parcial(70),
    parcial(95),
    parcial(1, { idMateria: 'FIS' }),
    parcial(0, { calificaciones: [{ idAlumnado: '1', observaciones: 'Bien' }] }), // its grade is nobody's change
    { tipo: 'ACTIVIDAD', payload: { idActividad: 5, calificaciones: [{ idAlumnado: '2', valor: 8 }] } },
  ];
  const [ana, beto] = conLoEnviado(deA.alumnos, deA, cola);
  expect(ana).toMatchObject({ final: 9.5, observaciones: 'Bien' });
  expect(beto?.calificaciones).toEqual([{ idActividad: '5', valor: 8 }]);
  expect(faltaPublicar(deA, cola)).toBe(true);
  expect(faltaPublicar(deA, cola.slice(2, 3))).toBe(false);
});

test('grades that have waited since their class had another name are still its own, and no other’s', () => {
  const manana = clase([{ Id_Alumnado: 1 }], { idGrupo: '3-A-MAT' });
  const tarde = clase([{ Id_Alumnado: 2 }], { idGrupo: '3-A-VES' });
  const cola = [parcial(95)];
  expect([manana, tarde].map((una) => conLoEnviado(una.alumnos, una, cola)[0]?.final)).toEqual([9.5, undefined]);
  expect([manana, tarde].map((una) => faltaPublicar(una, cola))).toEqual([true, false]);
});

test.each([
  [
    '10 of 10 and 80 of 100',
    [
      [10, 10],
      [80, 100],
    ],
    9,
  ],
  [
    '15 and 18 of 20',
    [
      [15, 20],
      [18, 20],
    ],
    8.25,
  ],
  [
    '80 and 90 of 100',
    [
      [80, 100],
      [90, 100],
    ],
    8.5,
  ],
  [
    '120 of 100, which makes up for the other',
    [
      [120, 100],
      [60, 100],
    ],
    9,
  ],
  ['120 of 100 alone', [[120, 100]], 10],
  ['nothing', [], undefined],
])('the mean of %s', (_, notas, promedio) => {
  const [alumno] = clase([{ calificaciones: notas.map(([Valor], i) => ({ Id_Actividad: i + 1, Valor })) }]).alumnos;
  const actividades = [...notas.map(([, maximo], i) => actividad(i + 1, maximo ?? 0)), actividad(9, 10, 'INACTIVA')];
  expect(alumno && promedioDeActividades(alumno, actividades)).toBe(promedio);
});

test.each([
  ['from 0 to 10 where the activity is worth 100', 100, [8, 7, 85], [8, 7, 8.5]],
  ['from 0 to 100 where it is worth 10', 10, [85, 100, 12], [8.5, 10, 10]],
  ['as it says', 100, [80, 70, 5], [8, 7, 0.5]],
])('the mean goes by the marks, which were given %s', (_, maximo, valores, promedios) => {
  const { alumnos } = clase(valores.map((Valor) => ({ calificaciones: [{ Id_Actividad: 1, Valor }] })));
  const actividades = conSuEscala({ alumnos, actividades: [actividad(1, maximo)] });
  expect(alumnos.map((alumno) => promedioDeActividades(alumno, actividades))).toEqual(promedios);
});

test('the mean of who has changed his group counts what he got in the other one', () => {
  const antes = [
    { Valor: 9, Valor_Maximo: 10 },
    { Valor: 90, Valor_Maximo: 100 },
  ];
  const [alumno] = clase([{ calificaciones: [{ Id_Actividad: 1, Valor: 6 }], Notas_En_Otro_Grupo: antes }]).alumnos;
  expect(alumno && promedioDeActividades(alumno, [actividad(1, 10), actividad(2, 10)])).toBe(8);
});

test('what he got there from 0 to 10 counts as such, also where the activity is worth 100', () => {
  const antes = [8, 90, 0].map((Valor) => ({ Valor, Valor_Maximo: 100 }));
  const [alumno] = clase([{ calificaciones: [{ Id_Actividad: 1, Valor: 7 }], Notas_En_Otro_Grupo: antes }]).alumnos;
  expect(alumno && promedioDeActividades(alumno, [actividad(1, 10)])).toBe(6);
});

test.each([
  ['has a mark in each activity', { calificaciones: [1, 2] }, false],
  ['lacks one', { calificaciones: [1] }, true],
  ['came from another group', { calificaciones: [1], Notas_En_Otro_Grupo: [{ Valor: 9, Valor_Maximo: 10 }] }, false],
])('the mean of who %s', (_, { calificaciones, ...resto }, falta) => {
  const notas = calificaciones.map((Id_Actividad) => ({ Id_Actividad, Valor: 0 }));
  const [alumno = expect.fail()] = clase([{ calificaciones: notas, ...resto }]).alumnos;
  expect(leFaltaAlguna(alumno, [actividad(1, 10), actividad(2, 10), actividad(9, 10, 'INACTIVA')])).toBe(falta);
});
