import { huella, suerte } from '../azar';
import type { Materia, Periodo } from '../modelo/horarios';
import type { Alumno } from '../modelo/tipos';
import { type Conducta, conductaDe } from './conducta';
import type { Tienda } from './tienda';

/** Around what a student's grades lie. */
const NIVEL: Record<Conducta, number> = {
  puntual: 9,
  regular: 8,
  irregular: 6.9,
  ausente: 5.6,
  evasivo: 5.9,
  tardio: 7.6,
  sinChecar: 8.6,
};

/** The final grade of a closed period, from 5 to 10 with one decimal; none while the period is open. */
export function calificacionDe(tienda: Tienda, alumno: Alumno, materia: Materia, periodo: Periodo): number | null {
  if (periodo.Estado !== 'CERRADO') return null;
  const azar = suerte(tienda.azar, alumno.Id_Alumnado, huella(materia.Id_Materia), periodo.Id_Periodo);
  const nivel = NIVEL[conductaDe(tienda, alumno.Id_Alumnado)] + (azar - 0.5) * 2.4;
  return Math.round(Math.min(10, Math.max(5, nivel)) * 10) / 10;
}

/** What a student has been graded in, subject by subject. */
export function boletaDe(tienda: Tienda, alumno: Alumno) {
  return [...tienda.materias.values()]
    .filter(({ Id_Grado }) => Id_Grado === alumno.Id_Grado)
    .flatMap((materia) =>
      tienda.periodos.flatMap((periodo) => {
        const calificacion = calificacionDe(tienda, alumno, materia, periodo);
        return calificacion === null ? [] : [{ materia, periodo, calificacion }];
      }),
    );
}
