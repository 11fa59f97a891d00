import { type Actividad, activas } from '../../comun/datos/calificaciones/actividades';
import { type AlumnoCalificado, puntosEn } from '../../comun/datos/calificaciones/alumnos';
import type { ClaseCargada } from '../clases/clase-cargada';
import { CREIBLE_SOBRE_CIEN, parecenSobreDiez } from '../notas/escala';

/** Gives the points out of which marks were given, in an activity that says it is worth these. */
const escalaDe = (puntos: number[], maximo: number): number => (parecenSobreDiez(puntos, maximo) ? 10 : maximo);

/** Gives the class's activities that count, each worth the points out of which its marks were given. */
export const conSuEscala = ({ alumnos, actividades }: Pick<ClaseCargada, 'alumnos' | 'actividades'>): Actividad[] =>
  activas(actividades).map((una) => {
    const puntos = alumnos.flatMap((alumno) => puntosEn(alumno, una) ?? []);
    return { ...una, valorMaximo: escalaDe(puntos, una.valorMaximo) };
  });

/** Gives a mark as a grade from 0 to 10. Out of 10 points, 12 has extra ones, and 85 is an 8.5. */
const calificacionEn = (puntos: number, maximo: number): number =>
  (10 * puntos) / (maximo === 10 && puntos >= CREIBLE_SOBRE_CIEN ? 100 : maximo);

/**
 * Gives the mean of a student's activities, from 0 to 10: each counts the same, whatever points it is worth, and those of
 * the group from which he came do, too. Extra points make up for other activities, but the mean is never above 10. Nothing for
 * a student without a mark.
 */
export function promedioDeActividades(alumno: AlumnoCalificado, actividades: Actividad[]): number | undefined {
  const deLaClase = activas(actividades).map((una) => ({ valor: puntosEn(alumno, una), maximo: una.valorMaximo }));
  const deOtroGrupo = alumno.deOtroGrupo.map(({ valor, maximo }) => ({
    valor,
    maximo: escalaDe([valor ?? 0], maximo),
  }));
  const valores = [...deLaClase, ...deOtroGrupo].flatMap(({ valor, maximo }) =>
    valor === undefined ? [] : calificacionEn(valor, maximo),
  );
  const suma = valores.reduce((todos, valor) => todos + valor, 0);
  return valores.length ? Math.min(10, Math.max(0, suma / valores.length)) : undefined;
}

/** Tells whether the mean lacks work of a student who has been in the group all the time. */
export const leFaltaAlguna = (alumno: AlumnoCalificado, actividades: Actividad[]): boolean =>
  !alumno.deOtroGrupo.length && activas(actividades).some((una) => puntosEn(alumno, una) === undefined);
