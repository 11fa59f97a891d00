import { utils, write } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';

const ACTUAL = 'Daniel Martínez Morales'; // teaches Matemáticas III to 3 A

test.each([
  ['', ACTUAL],
  ['A-301', ACTUAL],
  ['Prof. Daniel', ACTUAL],
  ['Mtro. Martinez Morales Daniel', ACTUAL],
  ['Daniel Mendoza', 'Daniel Mendoza Rojas'],
  ['Mtra. Valeria Domínguez', 'Valeria Domínguez Ávila'],
  ['DOMÍNGUEZ ÁVILA VALERIA', 'Valeria Domínguez Ávila'],
  ['Profa. Esmeralda', undefined],
  ['Lic. Laura Gómez', undefined],
])('a file that names "%s" for a class means %s, and never silently whoever had it before', async (escrito, quien) => {
  const control = (await abrirPrueba()).como('control', 'personal');
  const semana = [
    ['Hora', 'Lunes'],
    ['07:00 - 07:50', `Matemáticas III\n${escrito}`],
  ];
  const { horarios } = await control.pedir('POST', '/api/horarios-clases/ia-analizar', {
    base64: write(utils.book_new(utils.aoa_to_sheet(semana)), { type: 'base64', bookType: 'xlsx' }),
    nombreArchivo: 'Horario 3A matutino.xlsx',
  });
  expect(control.tienda.profesores.get(horarios[0].idProfesor)?.Nombre_Completo).toBe(quien);
  expect(horarios[0].estadoValidacion).toBe(quien ? 'valido' : 'advertencia');
});

test('a CSV keeps its accents, whoever wrote it', async () => {
  const control = (await abrirPrueba()).como('control', 'personal');
  const escrito = 'Hora,Miércoles\n07:00 - 07:50,Matemáticas III';
  for (const codificacion of ['utf8', 'latin1'] as const) {
    const { horarios } = await control.pedir('POST', '/api/horarios-clases/ia-analizar', {
      base64: Buffer.from(escrito, codificacion).toString('base64'),
      nombreArchivo: 'Horario 3A matutino.csv',
    });
    expect(horarios).toMatchObject([{ dia: 'Miércoles', estadoValidacion: 'valido' }]);
  }
});
