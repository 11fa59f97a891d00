import { porId } from '../../runtime/elementos';
import { desplazarHasta, reanimar } from '../../runtime/movimiento';

export const filaDe = (idAlumnado: string) =>
  porId('lista-alumnos').querySelector<HTMLElement>(`.alumno-row[data-id="${CSS.escape(idAlumnado)}"]`);

/** Scrolls to a student's row, and makes it stand out for a moment. */
export function resaltarFilaAlumno(idAlumnado: string): void {
  const fila = filaDe(idAlumnado);
  if (!fila) return;
  reanimar(fila, 'scanned-highlight');
  desplazarHasta(fila, 'nearest');
}
