import type { Worksheet } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import { arial, CENTRADO, enmarcar, insertarBanda, insertarTitulo, relleno, TESMOR_COLORS, unir } from './celdas';
import { decimal, entero, estaVacio, unDecimal } from './valores';

const { primary, secondary, accent, textDark, attendanceOnTime, attendanceLate, absence } = TESMOR_COLORS;

export const hayEstadisticas = (estadisticas: Registro) => Object.keys(estadisticas).length > 0;

interface Tarjeta {
  titulo: string;
  valor: string;
  color: string;
}

function crearTarjetaEstadistica(hoja: Worksheet, fila: number, columna: number, { titulo, valor, color }: Tarjeta) {
  enmarcar(hoja, { fila, columna, columnas: 3, fondo: 'FFFAFAFA', color });
  const enFila = (una: number) => `${hoja.getCell(una, columna).address}:${hoja.getCell(una, columna + 2).address}`;
  unir(hoja, enFila(fila), titulo, { font: arial(9, color), alignment: CENTRADO });
  unir(hoja, enFila(fila + 1), valor, { font: arial(14, textDark), alignment: CENTRADO });
}

function colorDeAsistencia(porcentaje: number) {
  if (porcentaje >= 85) return attendanceOnTime;
  return porcentaje >= 70 ? attendanceLate : absence;
}

function tarjetasDe(estadisticas: Registro): Tarjeta[][] {
  const cuenta = (campo: string) => (estaVacio(estadisticas[campo]) ? '0' : String(estadisticas[campo]));
  const promedio = (campo: string, unidad: string) => unDecimal(estadisticas[campo]) + unidad;
  return [
    [
      { titulo: 'TOTAL REGISTROS', valor: cuenta('TotalRegistros'), color: primary },
      { titulo: 'ASISTENCIAS PUNTUALES', valor: cuenta('AsistenciasPuntuales'), color: attendanceOnTime },
      { titulo: 'CON RETRASO', valor: cuenta('AsistenciasConRetraso'), color: accent },
      { titulo: 'FALTAS', valor: cuenta('Faltas'), color: absence },
    ],
    [
      {
        titulo: '% ASISTENCIA',
        valor: promedio('PorcentajeAsistencia', '%'),
        color: colorDeAsistencia(decimal(estadisticas.PorcentajeAsistencia)),
      },
      { titulo: 'PROM. RETRASOS', valor: promedio('PromedioRetrasos', ' min'), color: accent },
      { titulo: 'PROM. HORAS ESTUDIO', valor: promedio('PromedioHorasEstudio', ' hrs'), color: secondary },
    ],
  ];
}

export function insertarEstadisticas(hoja: Worksheet, fila: number, estadisticas: Registro) {
  insertarTitulo(hoja, fila, 'RESUMEN ESTADISTICO DE ASISTENCIA', secondary);
  if (!hayEstadisticas(estadisticas)) {
    insertarBanda(hoja, fila + 1, 'No se encontraron estadísticas para el período seleccionado');
    return fila + 3;
  }
  for (const [renglon, tarjetas] of tarjetasDe(estadisticas).entries())
    for (const [lugar, tarjeta] of tarjetas.entries())
      crearTarjetaEstadistica(hoja, fila + 1 + renglon * 3, 1 + lugar * 3, tarjeta);
  return fila + 8;
}

const CATEGORIAS = [
  { nombre: 'Asistencias Puntuales', campo: 'AsistenciasPuntuales', color: attendanceOnTime },
  { nombre: 'Con Retraso', campo: 'AsistenciasConRetraso', color: attendanceLate },
  { nombre: 'Faltas', campo: 'Faltas', color: absence },
];

/**
 * Counts each category. What is neither attendance nor absence has been justified: the table adds up to all records.
 */
function categoriasDe(estadisticas: Registro, total: number) {
  const contadas = CATEGORIAS.map(({ campo, ...categoria }) => ({
    ...categoria,
    cuantas: entero(estadisticas[campo]),
  }));
  const justificadas = contadas.reduce((quedan, { cuantas }) => quedan - cuantas, total);
  return justificadas > 0
    ? [...contadas, { nombre: 'Justificadas', cuantas: justificadas, color: secondary }]
    : contadas;
}

function crearTablaResumenVisual(hoja: Worksheet, fila: number, estadisticas: Registro) {
  const alignment = { horizontal: 'center' } as const;
  for (const [columna, rotulo] of Object.entries({ B: 'Categoría', C: 'Cantidad', D: 'Porcentaje' })) {
    hoja.getCell(`${columna}${fila}`).value = rotulo;
    hoja.getCell(`${columna}${fila}`).style = { font: arial(11), alignment };
  }
  unir(hoja, `E${fila}:H${fila}`, 'Visualización', { font: arial(11), alignment });

  const total = entero(estadisticas.TotalRegistros);
  const primera = fila + 1;
  const categorias = categoriasDe(estadisticas, total);
  const ultima = fila + categorias.length;
  for (const [lugar, { nombre, cuantas, color }] of categorias.entries()) {
    const parte = total > 0 ? (cuantas * 100) / total : 0;
    const una = primera + lugar;
    hoja.getCell(`B${una}`).value = nombre;
    hoja.getCell(`C${una}`).value = cuantas;
    hoja.getCell(`D${una}`).value = parte;
    hoja.getCell(`D${una}`).numFmt = '0.0"%"';
    unir(hoja, `E${una}:H${una}`, null, parte > 0 ? { fill: relleno(color) } : {});
  }
  const suma = (columna: string) => ({ formula: `SUM(${columna}${primera}:${columna}${ultima})` });
  for (const [columna, valor] of Object.entries({ B: 'Total', C: suma('C'), D: suma('D') })) {
    const celda = hoja.getCell(`${columna}${ultima + 1}`);
    celda.value = valor;
    celda.font = { name: 'Calibri', size: 11, bold: true };
  }
  hoja.getCell(`D${ultima + 1}`).numFmt = '0"%"';
}

export function insertarResumenGrafico(hoja: Worksheet, fila: number, estadisticas: Registro) {
  insertarTitulo(hoja, fila, 'ANALISIS GRAFICO DE ASISTENCIA', accent);
  crearTablaResumenVisual(hoja, fila + 2, estadisticas);
  return fila + 10;
}
