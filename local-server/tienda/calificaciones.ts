import { huella, suerte } from '../azar';
import type { Calificacion } from '../modelo/calificaciones';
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

export const claveCalificacion = (una: Pick<Calificacion, 'Id_Alumnado' | 'Id_Materia' | 'Id_Periodo'>) =>
  [una.Id_Alumnado, una.Id_Materia, una.Id_Periodo].join('/');

/** The final grade as students see it, from 0 to 10: what a teacher has consolidated, else that of a closed period. */
function calificacionDe(tienda: Tienda, alumno: Alumno, materia: Materia, periodo: Periodo): number | null {
  const { Id_Alumnado } = alumno;
  const clave = claveCalificacion({ Id_Alumnado, Id_Materia: materia.Id_Materia, Id_Periodo: periodo.Id_Periodo });
  const capturada = tienda.calificaciones.get(clave);
  if (capturada?.consolidada) return capturada.Calificacion_Final;
  if (periodo.Estado !== 'CERRADO') return null;
  const azar = suerte(tienda.azar, Id_Alumnado, huella(materia.Id_Materia), periodo.Id_Periodo);
  const nivel = NIVEL[conductaDe(tienda, Id_Alumnado)] + (azar - 0.5) * 2.4;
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
