// Takes the final grades to save out of the draft. Only fields that the teacher wrote are sent: the page may have been open
// for hours, and the others may have been corrected on another device since.

import { calificacionFinal, leerCalificacion, sobreDiez } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { CalificacionEscrita } from '../../comun/datos/calificaciones/enviadas';
import type { ClaseCargada } from '../clases/clase-cargada';
import type { Apunte, Borrador } from '../sin-guardar/borrador';

export interface Captura {
  escritas: CalificacionEscrita[];
  /** Students whose saved grade was emptied. They keep it: a saved grade can be changed, but not withdrawn. */
  conservan: AlumnoCalificado[];
  /** Students with a remark but no grade. It has to wait: the server takes no remark without a grade. */
  sinCalificacion: AlumnoCalificado[];
  /** Students with a grade who have left the group since the page loaded it. Their grade stays in the draft. */
  seFueron: AlumnoCalificado[];
  /** The part of the draft that this save settles. */
  tomado: Borrador;
}

/** Rounds a grade that has more than the one decimal with which it is shown and stored: 5.95 passes. */
const comoSeMuestra = (valor: number) =>
  sobreDiez(valor) === calificacionFinal(valor) ? valor : calificacionFinal(valor);

function escritaDe({ id, final }: AlumnoCalificado, apunte: Apunte): CalificacionEscrita | undefined {
  const escrita = leerCalificacion(apunte.calificacion ?? '');
  const { observaciones } = apunte;
  if (escrita === undefined && (observaciones === undefined || final === undefined)) return undefined;
  return {
    idAlumnado: id,
    ...(escrita !== undefined && { calificacionFinal: comoSeMuestra(escrita) }),
    criterios: [],
    ...(observaciones !== undefined && { observaciones: observaciones.trim() || null }),
  };
}

export function capturaDe(
  { alumnos }: Pick<ClaseCargada, 'alumnos'>,
  borrador: Borrador,
  alCargar: AlumnoCalificado[] = [],
): Captura {
  const conApunte = alumnos.map((alumno) => ({ alumno, apunte: borrador[alumno.id] ?? {} }));
  const escritas = conApunte.flatMap(({ alumno, apunte }) => escritaDe(alumno, apunte) ?? []);
  const enviados = new Set(escritas.map(({ idAlumnado }) => idAlumnado));
  const de = (elegidos: typeof conApunte) => elegidos.map(({ alumno }) => alumno);
  return {
    escritas,
    conservan: de(
      conApunte.filter(({ alumno, apunte }) => apunte.calificacion?.trim() === '' && alumno.final !== undefined),
    ),
    sinCalificacion: de(
      conApunte.filter(({ alumno, apunte }) => apunte.observaciones?.trim() && !enviados.has(alumno.id)),
    ),
    seFueron: alCargar.filter(({ id }) => borrador[id]?.calificacion && !alumnos.some((uno) => uno.id === id)),
    tomado: Object.fromEntries(
      conApunte.map(({ alumno: { id }, apunte }) => [
        id,
        enviados.has(id) ? apunte : { calificacion: apunte.calificacion },
      ]),
    ),
  };
}
