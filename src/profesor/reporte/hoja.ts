import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { hoy } from '../../runtime/formato/fecha';
import { nombreInstitucion } from '../../runtime/sesion/institucion';
import type { Sesion } from '../comun/datos/reportes';
import { descargarExcel } from '../comun/excel';
import { fechaDe, horarioDe } from './dibujo';
import { sesionAbierta } from './reporte';

const ANCHOS = [5, 16, 32, 14, 14, 14, 18, 10];

const filasDe = (sesion: Sesion) => {
  const { clase, resumen, alumnos } = sesion;
  return [
    [`${nombreInstitucion()} — Reporte de Asistencia a Clase`],
    [],
    ['Información de la clase'],
    ['Materia', clase.materia || 'N/A', '', 'Grupo', clase.grupo || 'N/A'],
    ['Profesor', clase.profesor || 'N/A', '', 'Fecha', fechaDe(sesion)],
    ['Horario', horarioDe(sesion), '', 'Aula', clase.aula || 'N/A'],
    [],
    ['Resumen de asistencia'],
    ['Total alumnos', 'Asistencias', 'Parciales', 'Inasistencias', 'Retardos', '% Asistencia'],
    [
      ...[resumen.total, resumen.asistencias, resumen.parciales, resumen.inasistencias, resumen.retardos],
      `${resumen.porcentaje}%`,
    ],
    [],
    ['Detalle de alumnos'],
    [
      ...['#', 'No. control', 'Nombre del alumno', 'Hora entrada', 'Hora salida'],
      ...['Min. ausente', 'Estado', 'Retardo'],
    ],
    ...alumnos.map(({ control, nombre, entrada, salida, minutosAusente, estado, retardo }, i) => [
      ...[i + 1, control, nombre, entrada, salida],
      ...[minutosAusente, estado, retardo ? 'Sí' : 'No'],
    ]),
  ];
};

export async function exportarExcel(): Promise<void> {
  const sesion = sesionAbierta();
  if (!sesion) return mostrarNotificacion('Espera a que cargue el reporte antes de exportar', 'warning');
  const { materia, grupo, fecha } = sesion.clase;
  await descargarExcel(['Reporte_Clase', materia || 'clase', grupo, fecha.slice(0, 10) || hoy()].filter(Boolean), {
    nombre: 'Reporte de Clase',
    filas: filasDe(sesion),
    encabezado: 13,
    anchos: ANCHOS,
  });
}
