import { once } from 'node:events';
import { resolve } from 'node:path';
import { Worker } from 'node:worker_threads';
import { outputFolder } from '../../../build/output-folder.mjs';
import type { OpcionesReporte } from '../../../src/admin/export-excel/export-excel.server';
import type { Peticion } from '../../area';
import { TIPO_HOJA } from '../../respuestas';
import type { Tienda } from '../../tienda/tienda';
import { type RegistroDeAsistencia, resumirRegistros } from './registros-asistencia';

const MODULO = resolve(outputFolder, 'servidor/export-excel.cjs');

const MAQUETACION = `
  const { parentPort, workerData } = require('node:worker_threads');
  const traer = require('node:module').createRequire(workerData.modulo);
  const { Workbook } = traer('exceljs');
  const { generarExcelAvanzado } = traer(workerData.modulo);
  generarExcelAvanzado(new Workbook(), workerData.opciones).then((archivo) => parentPort.postMessage(archivo));`;

/**
 * Lays the report out with the module of the latest build. A large school's month takes long: it has a thread of its
 * own, and everybody else is answered meanwhile.
 */
async function maquetar(opciones: OpcionesReporte): Promise<Buffer> {
  const aparte = new Worker(MAQUETACION, { eval: true, execArgv: [], workerData: { modulo: MODULO, opciones } });
  const [archivo] = await once(aparte, 'message');
  return Buffer.from(archivo);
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
    tipoReporte: hoja === 'general' && parte ? undefined : hoja, // it would read as the whole school's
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
