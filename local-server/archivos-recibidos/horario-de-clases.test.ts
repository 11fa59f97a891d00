import { utils, write } from '@e965/xlsx';
import { expect, test } from 'vitest';
import { abrirPrueba } from '../servidor-de-prueba';
import { registrarProfesor } from '../tienda/personas/plantilla';

const ACTUAL = 'Daniel Martínez Morales'; // teaches Matemáticas III to 3 A

test.each([
  ['', ACTUAL],
  ['A-301', ACTUAL, 'A-301'],
  ['Laboratorio', ACTUAL, 'Laboratorio'],
  ['Prof. Daniel', ACTUAL],
  ['Mtro. Martinez Morales Daniel', ACTUAL],
  ['Daniel Mendoza', 'Daniel Mendoza Rojas'],
  ['Mtra. Valeria Domínguez', 'Valeria Domínguez Ávila'],
  ['DOMÍNGUEZ ÁVILA VALERIA', 'Valeria Domínguez Ávila'],
  ['Profa. Esmeralda', undefined],
  ['Prof. ?', undefined],
  ['Lic. Laura Gómez', undefined],
  ['Óscar Herrera Cervantes', undefined], // there are two
])('a file that names "%s" for a class means %s, never silently whoever had it', async (escrito, quien, aula = '') => {
  const control = (await abrirPrueba()).como('control', 'personal');
  const datos = { Nro_Empleado: 'E777', Telefono: '', Correo: '', CURP: '', RFC: '' };
  registrarProfesor(control.tienda, { Nombre_Completo: 'Óscar Herrera Cervantes', ...datos });
  const semana = [
    ['Hora', 'Lunes'],
    ['07:00 - 07:50', `Matemáticas III\n${escrito}`],
  ];
  const { horarios } = await control.pedir('POST', '/api/horarios-clases/ia-analizar', {
    base64: write(utils.book_new(utils.aoa_to_sheet(semana)), { type: 'base64', bookType: 'xlsx' }),
    nombreArchivo: 'Horario 3A matutino.xlsx',
  });
  expect(control.tienda.profesores.get(horarios[0].idProfesor)?.Nombre_Completo).toBe(quien);
  expect(horarios).toMatchObject([{ aula, estadoValidacion: quien ? 'valido' : 'advertencia' }]);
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

test('a cell that is merged over two hours, or over two days, is a lesson in each', async () => {
  const control = (await abrirPrueba()).como('control', 'personal');
  const hoja = utils.aoa_to_sheet([
    ['Hora', 'Lunes', 'Martes', 'Miércoles'],
    ['07:00 - 07:50', 'Matemáticas III', 'Inglés III'],
    ['07:50 - 08:40', '', 'Ecosistemas'],
    ['08:40 - 09:00', 'RECESO'],
  ]);
  hoja['!merges'] = ['B2:B3', 'C2:D2', 'B4:D4'].map(utils.decode_range);
  const { horarios } = await control.pedir('POST', '/api/horarios-clases/ia-analizar', {
    base64: write(utils.book_new(hoja), { type: 'base64', bookType: 'xlsx' }),
    nombreArchivo: 'Horario 3A matutino.xlsx',
  });
  expect(horarios.map((una: Record<string, string>) => `${una.dia} ${una.horaInicio} ${una.materiaTexto}`)).toEqual([
    'Lunes 07:00 Matemáticas III',
    'Martes 07:00 Inglés III',
    'Miércoles 07:00 Inglés III',
    'Lunes 07:50 Matemáticas III',
    'Martes 07:50 Ecosistemas',
  ]);
});

test.each([
  [['7:00 - 7:50', '12:00 – 12:50', '12:50 a 1:40'], '07:00 07:50 12:00 12:50 12:50 13:40'],
  [['1:30 - 2:20 p.m.', '5:40 - 6:30', '6:30 - 7:20'], '13:30 14:20 17:40 18:30 18:30 19:20'],
  [['12:50 - 13:40', '18:30 - 19:20'], '12:50 13:40 18:30 19:20'],
  [['12 - 1', '5 - 6', '6 - 7'], '12:00 13:00 17:00 18:00 18:00 19:00'],
])('hours that a school writes as %s are %s', async (horas, leidas) => {
  const control = (await abrirPrueba()).como('control', 'personal');
  const hoja = utils.aoa_to_sheet([['Hora', 'Lunes'], ...horas.map((una) => [una, 'Inglés III'])]);
  const { horarios } = await control.pedir('POST', '/api/horarios-clases/ia-analizar', {
    base64: write(utils.book_new(hoja), { type: 'base64', bookType: 'xlsx' }),
    nombreArchivo: 'Horario 3A.xlsx',
  });
  expect(horarios.map((una: Record<string, string>) => `${una.horaInicio} ${una.horaFin}`).join(' ')).toBe(leidas);
});
