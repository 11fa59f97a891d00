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
  general: 'Reporte general de asistencia',
  clases: 'Reporte de asistencia a clases',
  grupo: 'Reporte de asistencia por grupo',
  alumno: 'Reporte de asistencia por alumno',
};

export type Hoja = keyof typeof TITULOS;

const claseDe = ({ Grado, Grupo, Turno }: RegistroDeAsistencia) => `${Grado} ${Grupo} ${Turno}`;

function sujetoDe(hoja: Hoja, { escuela }: Tienda, registros: RegistroDeAsistencia[]) {
  const [primero] = registros;
  const clase = primero && claseDe(primero);
  if (hoja === 'alumno' && primero) return `${primero.Nombre_Alumno} · No. control ${primero.No_Control} · ${clase}`;
  const esDeUnGrupo = hoja === 'grupo' && clase && registros.every((uno) => claseDe(uno) === clase);
  return esDeUnGrupo ? clase : escuela.fullName;
}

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
  const archivo = await maquetar({
    tipoReporte: hoja,
    titulo: TITULOS[hoja],
    subtitulo: sujetoDe(hoja, tienda, registros),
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
