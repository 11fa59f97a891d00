import type { Workbook } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import { insertarAnalisisDetallado } from './analisis';
import { ajustarAnchoColumnas, obtenerConfiguracionColumnas } from './columnas';
import { insertarEncabezado, insertarInformacionPeriodo } from './encabezado';
import { hayEstadisticas, insertarEstadisticas, insertarResumenGrafico } from './estadisticas';
import { configurarPagina, insertarPiePagina } from './pagina';
import { insertarTablaPrincipal } from './tabla';

export interface OpcionesReporte {
  /** The rows of the table, in their order. */
  datos: Registro[];
  /** Figures of the period. Without them the report says that there are none. */
  estadisticas?: Registro | null;
  /** `alumno`, `grupo`, `general` or `clases`. */
  tipoReporte?: string;
  titulo: string;
  subtitulo: string;
  /** `YYYY-MM-DD` or a date, as `fechaFin`. */
  fechaInicio?: string | Date;
  fechaFin?: string | Date;
}

/** Lays out the attendance report in a workbook of the server's, and gives the finished file. */
export async function generarExcelAvanzado(workbook: Workbook, opciones: OpcionesReporte) {
  const { datos, tipoReporte } = opciones;
  if (!Array.isArray(datos)) throw new TypeError('The rows of the attendance report are no list');
  const estadisticas = opciones.estadisticas ?? {};
  const columnas = obtenerConfiguracionColumnas(tipoReporte);
  const hoja = workbook.addWorksheet('Reporte Asistencia', { views: [{ showGridLines: false }] });

  configurarPagina(hoja);
  let fila = await insertarEncabezado(hoja, opciones);
  fila = insertarInformacionPeriodo(hoja, fila, opciones);
  fila = insertarEstadisticas(hoja, fila, estadisticas);
  fila = await insertarTablaPrincipal(hoja, fila, columnas, datos);
  if (hayEstadisticas(estadisticas)) fila = insertarResumenGrafico(hoja, fila, estadisticas);
  fila = insertarAnalisisDetallado(hoja, fila, estadisticas);
  insertarPiePagina(hoja, fila);
  ajustarAnchoColumnas(hoja, columnas, datos);

  // The totals are formulas that nobody has worked out yet.
  workbook.calcProperties.fullCalcOnLoad = true;
  return workbook.xlsx.writeBuffer();
}
