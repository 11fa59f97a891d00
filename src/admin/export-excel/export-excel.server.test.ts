import { readFileSync } from 'node:fs';
import { readFile } from 'node:fs/promises';
import { type Cell, Workbook, type Worksheet } from 'exceljs';
import { beforeEach, expect, test, vi } from 'vitest';
import { TESMOR_COLORS } from './celdas';
import { generarExcelAvanzado, type OpcionesReporte } from './export-excel.server';

vi.mock('node:fs/promises');

beforeEach(() => {
  vi.mocked(readFile).mockResolvedValue(readFileSync('public/IMG/LOGO.png'));
});

const ESTADISTICAS = {
  TotalRegistros: 40,
  AsistenciasPuntuales: 30,
  AsistenciasConRetraso: '6',
  Faltas: 4,
  PorcentajeAsistencia: 92.25,
  PromedioRetrasos: 3,
};

/** Makes a report, and opens it as a spreadsheet program does. */
async function abrir(opciones: Partial<OpcionesReporte>): Promise<Worksheet> {
  const archivo = await generarExcelAvanzado(new Workbook(), {
    datos: [],
    tipoReporte: 'general',
    titulo: 'Asistencia',
    subtitulo: 'Orvic 318',
    fechaInicio: '2025-03-01',
    fechaFin: '2025-03-31',
    ...opciones,
  });
  const libro = new Workbook();
  await libro.xlsx.load(archivo);
  const hoja = libro.getWorksheet('Reporte Asistencia');
  if (!hoja) throw new Error('The workbook has no report');
  return hoja;
}

const colorDe = ({ font }: Cell) => font?.color?.argb;

/** Gives the texts in column A or, where that is empty, in the next one: `[row, text]`. */
function renglones(hoja: Worksheet) {
  const textos: [number, string][] = [];
  hoja.eachRow((fila, numero) => {
    const texto = ['A', 'B', 'C'].map((columna) => fila.getCell(columna).value).find(Boolean);
    if (texto) textos.push([numero, String(texto)]);
  });
  return textos;
}

test('every part of the report stands in its place, with lines of its own colour around it', async () => {
  const datos = ['Ana', 'Luis', 'Eva'].map((Nombre_Alumno) => ({ No_Control: `1${Nombre_Alumno}`, Nombre_Alumno }));
  const hoja = await abrir({ datos, estadisticas: ESTADISTICAS });
  expect(renglones(hoja)).toEqual([
    [1, 'TESMOR'],
    [2, 'Asistencia'],
    [3, 'Orvic 318'],
    [5, 'Período del reporte:'],
    [6, 'Fecha de generación:'],
    [8, 'RESUMEN ESTADISTICO DE ASISTENCIA'],
    [9, 'TOTAL REGISTROS'],
    [10, '40'],
    [12, '% ASISTENCIA'],
    [13, '92.3%'],
    [16, 'REGISTRO DETALLADO DE ASISTENCIAS'],
    [17, 'No. Control'],
    [18, '1Ana'],
    [19, '1Luis'],
    [20, '1Eva'],
    [22, 'ANALISIS GRAFICO DE ASISTENCIA'],
    [24, 'Categoría'],
    [25, 'Asistencias Puntuales'],
    [26, 'Con Retraso'],
    [27, 'Faltas'],
    [28, 'Total'],
    [32, 'ANALISIS DETALLADO Y RECOMENDACIONES'],
    [34, 'Patrones identificados'],
    [35, '[OK] Buen nivel de asistencia (85-94%)'],
    [36, '[OK] Puntualidad buena (2-5 min promedio)'],
    [38, 'Recomendaciones'],
    [39, 'Mantener las estrategias actuales, excelente desempeño en asistencia.'],
    [43, expect.stringContaining('información confidencial')],
  ]);
  expect(hoja.getCell('C5').text).toBe('Del 1 de marzo de 2025 al 31 de marzo de 2025');
  expect([25, 26, 27].map((fila) => hoja.getCell(`D${fila}`).value)).toEqual([75, 15, 10]);
  expect(hoja.getCell('C28').formula).toBe('SUM(C25:C27)');
  expect([18, 19, 20].map((fila) => hoja.getCell(`A${fila}`).fill)).toMatchObject(
    ['none', 'solid', 'none'].map((pattern) => ({ pattern })),
  );

  const { primary, attendanceOnTime } = TESMOR_COLORS;
  const bordes = (direccion: string) =>
    Object.entries(hoja.getCell(direccion).border ?? {}).map(([lado, linea]) => [lado, linea?.color?.argb]);
  expect(Object.fromEntries(bordes('A9'))).toEqual({ top: primary, left: primary });
  expect(Object.fromEntries(bordes('C10'))).toEqual({ bottom: primary, right: primary });
  expect(Object.fromEntries(bordes('D9'))).toEqual({ top: attendanceOnTime, left: attendanceOnTime });
  expect(bordes('E5')).toEqual([['top', primary]]);
});

test('the closing table adds up to all records: what is neither attendance nor absence was justified', async () => {
  const hoja = await abrir({ estadisticas: { ...ESTADISTICAS, TotalRegistros: 50 } });
  const textos = renglones(hoja);
  const [fila = 0] = textos.find(([, texto]) => texto === 'Justificadas') ?? [];
  expect([hoja.getCell(`C${fila}`).value, hoja.getCell(`D${fila}`).value]).toEqual([10, 20]);
  expect(hoja.getCell(`C${fila + 1}`).formula).toBe(`SUM(C${fila - 3}:C${fila})`);
});

test.each([[undefined], [null], [{}]])('statistics that are %s are said to be missing', async (estadisticas) => {
  const hoja = await abrir({ estadisticas });
  expect(renglones(hoja).slice(5)).toEqual([
    [8, 'RESUMEN ESTADISTICO DE ASISTENCIA'],
    [9, 'No se encontraron estadísticas para el período seleccionado'],
    [11, 'REGISTRO DETALLADO DE ASISTENCIAS'],
    [12, 'No. Control'],
    [14, 'ANALISIS DETALLADO Y RECOMENDACIONES'],
    [16, 'Patrones identificados'],
    [17, '[X] Nivel de asistencia bajo (<70%)'],
    [18, '[OK] Puntualidad excelente (<=2 min promedio)'],
    [20, 'Recomendaciones'],
    [21, expect.stringMatching(/^Implementar programa/)],
    [22, expect.stringMatching(/^Establecer comunicación/)],
    [26, expect.stringContaining('información confidencial')],
  ]);
});

test.each([
  // field, as the server has it, as the sheet shows it
  ['Fecha', '2025-03-05', new Date('2025-03-05')],
  ['Fecha', '2025-03-05T20:30:00', new Date('2025-03-05')],
  ['Fecha', new Date('2025-03-05T20:30:00Z'), new Date('2025-03-05')],
  ['Fecha', '05/10/2025', '05/10/2025'],
  ['Fecha', new Date(Number.NaN), 'Invalid Date'],
  ['Hora_Entrada', ' 07:45:10 ', '07:45'],
  ['Hora_Entrada', new Date('1970-01-01T07:45:00Z'), '07:45'],
  ['Hora_Entrada', '2025-03-05T13:45:00', '01:45 PM'],
  ['Hora_Entrada', 'Salida 2', 'Salida 2'],
  ['Retraso', '12 min', 12],
  ['Retraso', 'sin dato', 0],
  ['Horas_Estudio', '5.5', 5.5],
  ['Estatus', 0, '0'],
  ['Observaciones', '', null],
  ['Observaciones', '=1+1', '=1+1'],
])('%s: %s', async (campo, valor, mostrado) => {
  const hoja = await abrir({ tipoReporte: 'ALUMNO', datos: [{ [campo]: valor }] });
  const campos = ['Fecha', '', 'Hora_Entrada', '', 'Retraso', 'Horas_Estudio', 'Estatus', 'Observaciones'];
  const celda = hoja.getCell(13, campos.indexOf(campo) + 1);
  expect(celda.value).toEqual(mostrado);
  expect(celda.border?.bottom?.style).toBe('thin');
});

test('a glance at the colours tells who was late and who was missing', async () => {
  const { accent, absence, attendanceOnTime, textDark } = TESMOR_COLORS;
  const estados = {
    Retardo: accent,
    'RETRASO CON ASISTENCIA': accent,
    FALTÓ: absence,
    INASISTENCIA: absence,
    'no asistió': absence,
    Asistió: attendanceOnTime,
    ENTRADA: attendanceOnTime,
    Justificado: textDark,
    AUSENTE: textDark,
  };
  const datos = Object.keys(estados).map((Estatus, Retraso) => ({ Estatus, Retraso }));
  const hoja = await abrir({ tipoReporte: 'grupo', datos });
  const columna = (letra: string) => datos.map((_, lugar) => colorDe(hoja.getCell(`${letra}${13 + lugar}`)));
  expect(columna('H')).toEqual(Object.values(estados));
  expect(columna('G')).toEqual([textDark, ...Array(datos.length - 1).fill(accent)]);
});

const [SEGUIMIENTO, HORARIOS, DIGITAL, MANTENER, SATISFACTORIO] = [
  'Implementar programa',
  'Revisar horarios',
  'Implementar sistema',
  'Mantener las estrategias',
  'El desempeño',
];

test.each([
  // attendance, average lateness, absences, patterns, colour of the card, recommendations
  [95, 2, 5, ['Excelente', 'Puntualidad excelente'], 'attendanceOnTime', [MANTENER]],
  [94.9, 5, 6, ['Buen nivel', 'Puntualidad buena'], 'attendanceOnTime', [DIGITAL, MANTENER]],
  ['85', '5', '5', ['Buen nivel', 'Puntualidad buena'], 'attendanceOnTime', [SATISFACTORIO]],
  [84.9, 5.1, 0, ['regular', 'Puntualidad regular'], 'attendanceLate', [SEGUIMIENTO, 'Establecer', HORARIOS]],
  [70, 10, 0, ['regular', 'Puntualidad regular'], 'attendanceLate', [SEGUIMIENTO, 'Establecer', HORARIOS]],
  [69.9, 10.1, 0, ['bajo', 'Problemas'], 'absence', [SEGUIMIENTO, 'Establecer', HORARIOS]],
] as const)('%s percent present, %s minutes late, %s absences', async (...caso) => {
  const [PorcentajeAsistencia, PromedioRetrasos, Faltas, patrones, color, consejos] = caso;
  const hoja = await abrir({ estadisticas: { PorcentajeAsistencia, PromedioRetrasos, Faltas } });
  const textos = renglones(hoja).map(([, texto]) => texto);
  const analisis = textos.slice(textos.indexOf('Patrones identificados') + 1, -1);
  const esperados = [...patrones, 'Recomendaciones', ...consejos];
  expect(analisis).toEqual(esperados.map((parte) => expect.stringContaining(parte)));
  expect(colorDe(hoja.getCell('A12'))).toBe(TESMOR_COLORS[color]);
});

test.each([
  ['alumno', [12, 12, 16, 15, 17, 16, 12, 17], 'Reporte Individual por Alumno'],
  ['General', [15, 21, 12, 12, 12, 12, 16, 12], 'Reporte General del Plantel'],
  ['constructor', [15, 21, 12, 12, 12, 12, 16, 12], 'Reporte de Asistencia'],
])('columns of the report "%s" are as wide as their titles', async (tipoReporte, anchos, descripcion) => {
  const hoja = await abrir({ tipoReporte });
  expect(anchos.map((_, lugar) => hoja.getColumn(lugar + 1).width)).toEqual(anchos);
  expect(hoja.getCell('H5').text).toBe(descripcion);
});

test('a column is as wide as its longest text', async () => {
  const datos = [{ Nombre_Alumno: 'Ñ'.repeat(30), Fecha: new Date(), Estatus: 'x'.repeat(400) }];
  const hoja = await abrir({ datos });
  expect(['B', 'F', 'H'].map((columna) => hoja.getColumn(columna).width)).toEqual([34, 14, 255]);
});

test('the logo keeps its proportions; without it the report is complete', async () => {
  const [logo] = (await abrir({})).getImages();
  expect(logo?.range).toMatchObject({ ext: { width: 80, height: 80 } });

  const aviso = vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.mocked(readFile).mockRejectedValue(new Error('ENOENT'));
  const hoja = await abrir({});
  expect(hoja.getImages()).toEqual([]);
  expect(hoja.getCell('C1').text).toBe('TESMOR');
  expect(aviso.mock.calls[0]?.[0]).toContain('No se pudo cargar el logo');
});

test('without a list of rows there is no report', async () => {
  await expect(abrir({ datos: undefined })).rejects.toThrow('no list');
});
