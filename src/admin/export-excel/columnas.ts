import type { Worksheet } from 'exceljs';
import type { Registro } from '../../runtime/registro';
import type { TipoValor } from './valores';

export interface Columna {
  titulo: string;
  campo: string;
  tipo: TipoValor;
}

const columna = (titulo: string, campo: string, tipo: TipoValor = 'texto'): Columna => ({ titulo, campo, tipo });

const CONTROL = columna('No. Control', 'No_Control');
const NOMBRE = columna('Nombre del Alumno', 'Nombre_Alumno');
const FECHA = columna('Fecha', 'Fecha', 'fecha');
const DIA = columna('Día', 'Dia_Semana');
const ENTRADA = columna('Hora Entrada', 'Hora_Entrada', 'hora');
const SALIDA = columna('Hora Salida', 'Hora_Salida_Final', 'hora');
const ESTADO = columna('Estado', 'Estatus');

const ALUMNO = [
  FECHA,
  DIA,
  ENTRADA,
  SALIDA,
  columna('Retraso (min)', 'Retraso', 'numero'),
  columna('Hrs. Estudio', 'Horas_Estudio', 'decimal'),
  ESTADO,
  columna('Observaciones', 'Observaciones'),
];
const GRUPO = [CONTROL, NOMBRE, FECHA, DIA, ENTRADA, SALIDA, columna('Retraso', 'Retraso', 'numero'), ESTADO];
const GENERAL = [
  CONTROL,
  NOMBRE,
  columna('Grado', 'Grado'),
  columna('Grupo', 'Grupo'),
  columna('Turno', 'Turno'),
  FECHA,
  ENTRADA,
  ESTADO,
];
const CLASES = [...GENERAL, columna('Materia', 'Materia')];

const TIPOS = new Map([
  ['alumno', { descripcion: 'Reporte Individual por Alumno', columnas: ALUMNO }],
  ['grupo', { descripcion: 'Reporte por Aula (Grado-Grupo-Turno)', columnas: GRUPO }],
  ['general', { descripcion: 'Reporte General del Plantel', columnas: GENERAL }],
  ['clases', { descripcion: 'Reporte de Asistencia', columnas: CLASES }],
]);

const tipoDe = (tipoReporte: unknown) => TIPOS.get(String(tipoReporte).toLowerCase());

export const obtenerConfiguracionColumnas = (tipoReporte: unknown) => tipoDe(tipoReporte)?.columnas ?? GENERAL;

export const obtenerDescripcionTipoReporte = (tipoReporte: unknown) =>
  tipoDe(tipoReporte)?.descripcion ?? 'Reporte de Asistencia';

/** Widest column that spreadsheet programs open. */
const ANCHO_MAXIMO = 255;

const largoDe = (valor: unknown) => {
  if (!valor) return 0;
  return valor instanceof Date ? 'AAAA-MM-DD'.length : String(valor).length;
};

export function ajustarAnchoColumnas(hoja: Worksheet, columnas: Columna[], datos: Registro[]) {
  for (const [lugar, { titulo, campo }] of columnas.entries()) {
    const largo = datos.reduce((maximo, fila) => Math.max(maximo, largoDe(fila[campo])), titulo.length);
    hoja.getColumn(lugar + 1).width = largo < 10 ? 12 : Math.min(largo + 4, ANCHO_MAXIMO);
  }
}
