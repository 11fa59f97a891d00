import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { descargarHoja } from '../../../runtime/hoja';
import { nombreDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { activas } from '../../comun/datos/calificaciones/actividades';
import { puntosEn } from '../../comun/datos/calificaciones/alumnos';
import type { ClaseCargada } from '../clases/clase-cargada';
import { nivelSep } from '../notas/nivel-sep';
import { periodoYGrupo } from './acta';

/** Gives the grade sheet as a workbook. Missing grades are empty cells. */
function libroDe(clase: ClaseCargada, profesor: string) {
  const { materia, periodo, alumnos } = clase;
  const actividades = activas(clase.actividades);
  return {
    archivo: `Calificaciones_${materia}_${nombrarGrupo(clase)}_${periodo}.xlsx`,
    nombre: 'Calificaciones',
    filas: [
      ['Tesmor - Historial oficial de calificaciones'],
      [`Materia: ${materia}`, null, `Periodo: ${periodo}`, null, `Profesor: ${profesor}`],
      [periodoYGrupo(clase)],
      [
        '#',
        'Nombre del alumno',
        'No. control',
        ...actividades.map(({ nombre }) => nombre),
        'Calificación final (0-10)',
        'Nivel SEP',
      ],
      ...alumnos.map((alumno, lugar) => [
        lugar + 1,
        alumno.nombre,
        alumno.control,
        ...actividades.map((actividad) => puntosEn(alumno, actividad) ?? null),
        alumno.final ?? null,
        nivelSep(alumno.final).texto,
      ]),
    ],
    encabezado: 4,
    anchos: [5, 38, 16, ...actividades.map(() => 8), 14, 16],
  };
}

export async function exportarExcel(clase: ClaseCargada): Promise<void> {
  try {
    await descargarHoja(libroDe(clase, nombreDelProfesor()));
    mostrarNotificacion('Archivo Excel generado exitosamente', 'success');
  } catch (error) {
    console.error('[Calificaciones] Error Excel:', error);
    mostrarNotificacion('Error al generar Excel', 'error');
  }
}
