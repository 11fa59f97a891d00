import { createRequire } from 'node:module';
import { resolve } from 'node:path';
import { outputFolder } from '../../../build/output-folder.mjs';
import type { generarExcelAvanzado, OpcionesReporte } from '../../../src/admin/export-excel/export-excel.server';
import type { Peticion } from '../../area';
import { TIPO_HOJA } from '../../respuestas';
import type { Tienda } from '../../tienda/tienda';
import { type RegistroDeAsistencia, resumirRegistros } from './registros-asistencia';

const MODULO = resolve(outputFolder, 'servidor/export-excel.cjs');

/** Lays the report out with the module of the latest build, also while this server runs. */
function maquetar(opciones: OpcionesReporte) {
  const traer = createRequire(MODULO);
  delete traer.cache[MODULO];
  const { Workbook }: typeof import('exceljs') = traer('exceljs');
  const maquetacion: { generarExcelAvanzado: typeof generarExcelAvanzado } = traer(MODULO);
  return maquetacion.generarExcelAvanzado(new Workbook(), opciones);
}

const TITULOS = {
  general: 'Reporte de asistencia al plantel',
  clases: 'Reporte de asistencia a clases',
  grupo: 'Reporte de asistencia por grupo',
  alumno: 'Reporte de asistencia por alumno',
};

export type Hoja = keyof typeof TITULOS;

const FILTROS = { idGrado: 'Grado', idGrupo: 'Grupo', idTurno: 'Turno' } as const;

/** Names the part of the school that was asked for, as far as it was: "Tercer Semestre A Matutino". */
const parteDe = (consulta: Peticion['consulta'], [primero]: RegistroDeAsistencia[]): string =>
  Object.entries(FILTROS)
    .flatMap(([filtro, campo]) => (consulta[filtro] && primero?.[campo]) || [])
    .join(' ');

const nombrarAlumno = ({ Nombre_Alumno, No_Control, Grado, Grupo, Turno }: RegistroDeAsistencia) =>
  `${Nombre_Alumno} · No. control ${No_Control} · ${Grado} ${Grupo} ${Turno}`;

/** Tells whether somebody opens or downloads the address, rather than a script asking for its data. */
export const seAbre = ({ peticion }: Peticion) => peticion.headers['sec-fetch-mode'] === 'navigate';

/** Hands over the attendance report as a spreadsheet. A student's holds one student, as its rows name none. */
export async function enviarHoja(
  tienda: Tienda,
  { consulta, respuesta }: Peticion,
  hoja: Hoja,
  encontrados: RegistroDeAsistencia[],
) {
  const registros =
    hoja === 'alumno' ? encontrados.filter(({ No_Control }) => No_Control === encontrados[0]?.No_Control) : encontrados;
  const { fechaInicio, fechaFin } = consulta;
  const parte = hoja === 'alumno' ? registros.slice(0, 1).map(nombrarAlumno).join('') : parteDe(consulta, registros);
  const archivo = await maquetar({
    tipoReporte: hoja === 'general' && parte ? undefined : hoja,
    titulo: TITULOS[hoja],
    subtitulo: parte || tienda.escuela.fullName,
    fechaInicio,
    fechaFin,
    datos: registros,
    estadisticas: resumirRegistros(registros),
  });
  return respuesta
    .type(TIPO_HOJA)
    .header('Content-Disposition', `attachment; filename="TESMOR_Asistencia_${hoja}_${tienda.reloj.hoy()}.xlsx"`)
    .send(archivo);
}
