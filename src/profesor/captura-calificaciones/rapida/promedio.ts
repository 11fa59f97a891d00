import { type Actividad, type AlumnoCalificado, activas, puntosEn } from '../datos';

/**
 * The plain mean of a student's activities, from 0 to 10: each mark counts as its share of what the activity is worth.
 * Nothing for a student without a mark.
 */
export function promedioDeActividades(alumno: AlumnoCalificado, actividades: Actividad[]): number | undefined {
  const valores = activas(actividades).flatMap((actividad) => {
    const valor = puntosEn(alumno, actividad);
    return valor === undefined ? [] : (10 * valor) / actividad.Valor_Maximo;
  });
  return valores.length ? valores.reduce((suma, valor) => suma + valor, 0) / valores.length : undefined;
}
