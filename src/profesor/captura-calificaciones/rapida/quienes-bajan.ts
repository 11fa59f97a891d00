import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { enumerar } from '../../../runtime/formato/texto';
import { escribirCalificacion, leerCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { alDia, type ClaseCargada } from '../clases/clase-cargada';
import { borradorDe, escritoDe } from '../sin-guardar/borrador';

export type Calificado = [alumno: AlumnoCalificado, calificacion: string];

/** Gives the final grades that the table shows for the students of these rows. */
export function enLaTabla(clase: ClaseCargada, filas: [alumno: AlumnoCalificado, ...unknown[]][]): Calificado[] {
  const borrador = borradorDe(clase);
  return filas.map(([alumno]) => [alumno, escritoDe(alDia(clase, alumno), borrador).calificacion]);
}

/**
 * Names whoever had a higher grade in the table before all were filled in: the teacher may have raised it by hand, and copies
 * or imports them again because of somebody else.
 */
export function decirQuienesBajan(clase: ClaseCargada, antes: Calificado[]): void {
  const ahora = enLaTabla(clase, antes);
  const bajan = antes.flatMap(([{ nombre }, escrita], lugar) => {
    const tenia = escribirCalificacion(leerCalificacion(escrita));
    return Number(tenia) > Number(ahora[lugar]?.[1]) ? `${nombre} (${tenia})` : [];
  });
  if (bajan.length)
    mostrarNotificacion('Hay calificaciones que bajan', 'warning', {
      texto: `Antes tenían más: ${enumerar(bajan)}. Revísalas antes de publicar.`,
    });
}
