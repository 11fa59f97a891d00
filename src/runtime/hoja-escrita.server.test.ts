// Reads the sheets back with the other spreadsheet kit, which runs in Node only.
import { Workbook } from 'exceljs';
import { expect, test } from 'vitest';
import { escribirHoja } from './hoja-escrita';

/** Writes a sheet, and opens it as a spreadsheet program does. */
async function abrir(hoja: Parameters<typeof escribirHoja>[0]) {
  const libro = new Workbook();
  await libro.xlsx.load(await escribirHoja(hoja));
  const [primera] = libro.worksheets;
  if (!primera) throw new Error('the workbook has no sheet');
  return primera;
}

test('labels around the table are read whole, also those in the narrow column of the list numbers', async () => {
  const hoja = await abrir({
    nombre: 'Reporte',
    filas: [
      ['Reporte de asistencia'],
      ['Profesor: Daniel Martínez Morales', undefined, 'Grupo: 3 A'],
      ['#', 'Clave', 'Alumno'],
      [1, 12, 'Ana'],
      [],
      ['Presentes', 'Ausentes', 'Retardos', 'Sin marcar', 'Total'],
    ],
    encabezado: 3,
    anchos: [5, 10, 30],
  });
  const [numero = 0, clave = 0, alumno] = [1, 2, 3].map((columna) => hoja.getColumn(columna).width);
  expect(numero).toBeGreaterThan('Presentes'.length);
  expect(numero + clave).toBeGreaterThan('Profesor: Daniel Martínez Morales'.length);
  expect(alumno).toBeLessThan(32);
  expect(hoja.getColumn(4).width).toBeGreaterThan('Sin marcar'.length);
});

const NOMBRES = [
  '=HYPERLINK("http://x","Ñ")',
  '+52 PEÑA',
  '@SUMA(1)',
  "D'ÁVALOS & <b>HIJOS</b>",
  'Ñ'.repeat(60),
  'Arte\nAula 5',
];

test('a spreadsheet keeps every name as text with room for it, and each printed page begins with the headings', async () => {
  const hoja = await abrir({
    nombre: 'Pase de Lista',
    filas: [
      ['Lista'],
      [],
      ['#', 'Alumno', 'Proyecto integrador de la unidad'],
      ...NOMBRES.map((nombre, i) => [i + 1, nombre]),
      [],
      ['RESUMEN'],
    ],
    encabezado: 3,
    anchos: [5, 20, 12],
  });
  const celdas = NOMBRES.map((_, i) => hoja.getCell(i + 4, 2));
  expect(celdas.map(({ value }) => value)).toEqual(NOMBRES);
  // Only those that have several lines wrap: a heading runs on over the empty cells beside it.
  expect(celdas.map(({ alignment }) => alignment?.wrapText === true)).toEqual(
    NOMBRES.map((nombre) => nombre.includes('\n')),
  );
  expect(hoja.getCell('A4').value).toBe(1);
  expect(hoja.getColumn(2).width).toBeGreaterThan(68); // capitals are wide
  expect(hoja.pageSetup.printTitlesRow).toBe('3:3');
});

test.each([
  { actividades: 2, orientation: 'portrait' },
  { actividades: 12, orientation: 'landscape' },
])(
  'grades of $actividades activities are as wide as the sheet of paper, under headings of several lines',
  async ({ actividades, orientation }) => {
    const titulo = 'Proyecto integrador de la unidad';
    const titulos = Array.from({ length: actividades }, () => titulo);
    const hoja = await abrir({
      nombre: 'Calificaciones',
      filas: [
        ['Alumno', ...titulos],
        ['Ana', ...titulos.map(() => 10)],
      ],
      encabezado: 1,
      anchos: [38, ...titulos.map(() => 8)],
    });
    expect(hoja.pageSetup).toMatchObject({ orientation, fitToPage: true, fitToHeight: 0 });
    expect(hoja.getCell('B1')).toMatchObject({ value: titulo, alignment: { wrapText: true } });
    expect(hoja.getColumn(2).width).toBeLessThan(titulo.length / 2);
    expect(hoja.getRow(1).height).toBeGreaterThan(2 * (hoja.properties.defaultRowHeight || 15));
  },
);
