// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { leerAlumno } from '../../runtime/datos/alumno';
import { distinguir } from '../../runtime/formulario/opciones';
import { leerClaseSemanal } from '../comun/datos/horario';
import { clasesDe } from './clases';
import { porcentajeDe } from './dibujo';
import { unirReportes } from './union';

test.each([
  [2, 0, 1, 0, 67],
  [1, 2, 0, 1, 50],
  [0, 0, 0, 0, 0],
])('of %i present, %i absent, %i late and %i justified so many have attended: %i %%', (...casos) => {
  const [presentes, ausentes, retardos, justificados, porcentaje] = casos;
  expect(porcentajeDe({ presentes, ausentes, retardos, justificados })).toBe(porcentaje);
});

test('a class is offered with all its hours, then each of them; the shift tells groups of one name apart', () => {
  const fila = (id_horario_clase: number, materia: string, dia_semana = 'Lunes', turno = 'Matutino') =>
    leerClaseSemanal({ id_horario_clase, materia, dia_semana, turno, hora_inicio: '07:00', grado: '3', grupo: 'A' });
  const horario = [
    fila(1, 'Física'),
    fila(2, 'Química'),
    fila(1, 'Otra'),
    fila(3, 'Física', 'Martes'),
    fila(4, 'Física', 'Jueves', 'Vespertino'),
    fila(5, 'Física'),
    fila(6, 'Química'),
  ];
  expect(distinguir(clasesDe(horario)).map(({ horas, nombre, hora }) => [horas.join(), nombre, hora])).toEqual([
    ['1,3,5', 'Física — 3 A (Matutino)', 'todas sus horas (Matutino)'],
    ['2,6', 'Química — 3 A', 'Lunes 07:00'],
    ['4', 'Física — 3 A (Vespertino)', 'Jueves 07:00'],
    ['1,5', 'Física — 3 A, Lunes 07:00', 'Lunes 07:00'],
    ['3', 'Física — 3 A, Martes 07:00', 'Martes 07:00'],
  ]);
});

test("a class's report counts all its hours, also of who came to the group later", () => {
  const alumno = (id: string, presentes: number, ausentes: number) => ({
    ...leerAlumno({ Id_Alumnado: id }),
    porcentaje: 0,
    ...{ presentes, ausentes, retardos: 0, justificados: 0 },
  });
  const reporte = (fechas: string[], porcentaje: number, ...alumnos: ReturnType<typeof alumno>[]) => ({
    totales: { presentes: 3, ausentes: 1, retardos: 0, justificados: 0 },
    dias: fechas.map((fecha) => ({ fecha, porcentaje })),
    alumnos,
  });
  const unido = unirReportes([
    reporte(['2026-10-05', '2026-10-12'], 100, alumno('Ana', 2, 0)),
    reporte(['2026-10-12', '2026-10-06'], 50, alumno('Luis', 0, 1), alumno('Ana', 0, 1)),
  ]);
  expect(unido.totales).toEqual({ presentes: 6, ausentes: 2, retardos: 0, justificados: 0 });
  expect(unido.dias.map(({ fecha, porcentaje }) => [fecha, porcentaje])).toEqual([
    ['2026-10-05', 100],
    ['2026-10-06', 50],
    ['2026-10-12', 75],
  ]);
  expect(unido.alumnos).toMatchObject([
    { id: 'Ana', presentes: 2, ausentes: 1, porcentaje: 66.7 },
    { id: 'Luis', presentes: 0, ausentes: 1, porcentaje: 0 },
  ]);
});
