import { utils, write } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';
import { leerRegistros } from './calificaciones';

function hoja(...filas: unknown[][]): Buffer {
  const libro = utils.book_new();
  utils.book_append_sheet(libro, utils.aoa_to_sheet(filas));
  return write(libro, { type: 'buffer', bookType: 'xlsx' });
}

const ANA = { nroControl: '0012', nombre: 'Ana Núñez', calificacion: 8.5, observaciones: 'Muy bien' };

test.each([
  [
    'columns in any order under a title',
    hoja(['Mis notas'], [], ['Comentarios', 'Promedio', 'Alumno', 'Matrícula'], ['Muy bien', 8.5, 'Ana Núñez', '0012']),
  ],
  ['a CSV file', Buffer.from('No. control,Nombre,Calificación,Observaciones\n0012,Ana Núñez,"8,5",Muy bien\n')],
  [
    'the final grade behind the marks of activities',
    hoja(
      ['Nombre', 'Control', 'Examen final', 'Calificación final (0-10)', 'Observaciones'],
      ['Ana Núñez', '0012', 60, 8.5, 'Muy bien'],
    ),
  ],
])('reads %s', (_, documento) => {
  expect(leerRegistros(documento).registros).toEqual([ANA]);
});

test.each([
  ['Segundo parcial', '2do parcial', 8.5],
  ['Parcial 1', '1er parcial', 6],
  ['Tercer parcial', 'Promedio', 7.3],
  ['Final', 'Promedio', 7.3],
])('of a sheet with several periods, %s is column "%s"', (periodo, columna, calificacion) => {
  const titulos = ['', 'Alumno', '1er parcial', '2do parcial', 'Examen 3', 'Promedio'];
  const leido = leerRegistros(hoja(titulos, [1, 'Ana Núñez', 6, 8.5, 10, 7.3]), periodo);
  expect(leido).toMatchObject({ columna, registros: [{ calificacion }] });
});

test('a cycle that closes gives each student the mean of the published periods', async () => {
  const docente = (await abrirPrueba()).como('docente', 'profesor');
  const activo = docente.tienda.periodoActivo();
  const [{ Id_Materia: idMateria }] = (await docente.pedir('GET', '/api/profesor-dashboard/mis-asignaciones')).data
    .asignaciones;
  const clase = { idMateria, idGrupo: 'A', idCiclo: activo?.Id_Ciclo, idPeriodo: activo?.Id_Periodo };
  const cerrar = async () => (await docente.pedir('POST', '/api/calificaciones/cerrar-ciclo', clase)).data;
  const antes = await cerrar();
  const [{ Id_Alumnado: idAlumnado, Calificacion_Anual: primera }] = antes.calificaciones;
  const captura = { ...clase, calificaciones: [{ idAlumnado, calificacionFinal: 10 }] };
  await docente.pedir('POST', '/api/calificaciones/captura', captura);
  expect(await cerrar()).toEqual(antes);
  await docente.pedir('POST', '/api/calificaciones/consolidar-periodo', clase);
  expect((await cerrar()).calificaciones[0].Calificacion_Anual).toBeCloseTo((primera + 10) / 2, 0);
});
