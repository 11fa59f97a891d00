import { type Actividad, activas } from '../../comun/datos/calificaciones/actividades';
import { type AlumnoCalificado, puntosEn } from '../../comun/datos/calificaciones/alumnos';

/**
 * The plain mean of a student's activities, from 0 to 10: each mark counts as its share of what the activity is worth. More
 * than that makes up for other activities, but not for more than a 10. Nothing for a student without a mark.
 */
export function promedioDeActividades(alumno: AlumnoCalificado, actividades: Actividad[]): number | undefined {
  const valores = activas(actividades).flatMap((actividad) => {
    const valor = puntosEn(alumno, actividad);
    return valor === undefined ? [] : (10 * valor) / actividad.Valor_Maximo;
  });
  const suma = valores.reduce((todos, valor) => todos + valor, 0);
  return valores.length ? Math.min(10, Math.max(0, suma / valores.length)) : undefined;
}
