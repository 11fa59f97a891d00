import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { hoy } from '../../runtime/formato/fecha';
import { nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import { descargarExcel } from '../comun/excel';
import { porcentajeDe } from './dibujo';
import { type Reporte, reporteAbierto } from './reporte';

const ANCHOS = [5, 14, 35, 12, 12, 12, 14, 14];
const CUENTAS = ['Presentes', 'Ausentes', 'Retardos', 'Justificados', '% Asistencia'];

const filasDe = ({ clase, desde, hasta, datos: { totales, alumnos } }: Reporte) => [
  ['TESMOR — Reporte de Asistencia'],
  [`Materia: ${clase.materia || 'N/A'}`, undefined, `Grupo: ${clase.grupo || 'N/A'}, ${clase.hora}`],
  [`Profesor: ${nombreDelProfesor() || 'N/A'}`, undefined, `Período: ${desde} a ${hasta}`],
  [],
  ['Resumen de asistencia'],
  CUENTAS,
  [totales.presentes, totales.ausentes, totales.retardos, totales.justificados, `${porcentajeDe(totales)}%`],
  [],
  ['Detalle por alumno'],
  ['#', 'ID alumno', 'Nombre completo', ...CUENTAS],
  ...alumnos.map(({ id, nombre, presentes, ausentes, retardos, justificados, porcentaje }, i) => [
    ...[i + 1, id, nombre],
    ...[presentes, ausentes, retardos, justificados, `${porcentaje}%`],
  ]),
];

export async function exportarExcel(): Promise<void> {
  const reporte = reporteAbierto();
  if (!reporte) return mostrarNotificacion('Genera un reporte primero', 'warning');
  const { materia, grupo, hora } = reporte.clase;
  await descargarExcel(['Reporte_Asistencia', materia, grupo, hora, hoy()], {
    nombre: 'Reporte Asistencia',
    filas: filasDe(reporte),
    encabezado: 10,
    anchos: ANCHOS,
  });
}
