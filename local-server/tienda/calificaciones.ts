import { redondear } from '../../src/runtime/formato/redondear';
import { promediar } from '../agrupar';
import { huella, suerte } from '../azar';
import type { Calificacion } from '../modelo/calificaciones';
import type { Materia, Periodo } from '../modelo/horarios';
import type { Alumno } from '../modelo/tipos';
import { type Conducta, conductaDe } from './asistencia/conducta';
import { avisarFamilia } from './avisos/avisos';
import type { Tienda } from './tienda';

/** The grade around which a student's own lie. */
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
  `${una.Id_Alumnado}/${una.Id_Materia}/${una.Id_Periodo}`;

/** Works out a grade of a period that was over when this school was laid out: such a past is not stored. */
function calificacionPasada(tienda: Tienda, { Id_Alumnado }: Alumno, idMateria: string, periodo: Periodo) {
  if (periodo.Fecha_Fin >= tienda.diaDeSiembra || tienda.inscripciones.has(Id_Alumnado)) return null;
  const azar = suerte(tienda.azar, Id_Alumnado, huella(idMateria), periodo.Id_Periodo);
  const nivel = NIVEL[conductaDe(tienda, Id_Alumnado)] + (azar - 0.5) * 2.4;
  return Math.round(Math.min(10, Math.max(5, nivel)) * 10) / 10;
}

const buscar = (tienda: Tienda, { Id_Alumnado }: Alumno, Id_Materia: string, { Id_Periodo }: Periodo) =>
  tienda.calificaciones.get(claveCalificacion({ Id_Alumnado, Id_Materia, Id_Periodo }));

/** Gives the final grade as its teacher sees it, published or not. */
export function capturadaDe(tienda: Tienda, alumno: Alumno, idMateria: string, periodo: Periodo) {
  const capturada = buscar(tienda, alumno, idMateria, periodo);
  return {
    calificacion: capturada?.Calificacion_Final ?? calificacionPasada(tienda, alumno, idMateria, periodo),
    observaciones: capturada?.Observaciones || null,
  };
}

/** Counts the grades of a period: one for each student and subject. */
export function contarCalificaciones(tienda: Tienda, periodo: Periodo): number {
  const materias = [...tienda.materias.values()];
  const notas = [...tienda.alumnos.values()].flatMap((alumno) =>
    materias
      .filter(({ Id_Grado }) => Id_Grado === alumno.Id_Grado)
      .map(({ Id_Materia }) => capturadaDe(tienda, alumno, Id_Materia, periodo).calificacion),
  );
  return notas.filter((nota) => nota !== null).length;
}

/** Gives the final grade as students see it, 0 to 10: what a teacher has consolidated, else that of a past period. */
function publicadaDe(tienda: Tienda, alumno: Alumno, { Id_Materia }: Materia, periodo: Periodo) {
  const capturada = buscar(tienda, alumno, Id_Materia, periodo);
  return capturada?.consolidada
    ? { calificacion: capturada.Calificacion_Final, observaciones: capturada.Observaciones || null }
    : { calificacion: calificacionPasada(tienda, alumno, Id_Materia, periodo), observaciones: null };
}

/** Gives a student's grade for the year: the mean of the cycle's periods that have one. */
export function calificacionAnual(tienda: Tienda, alumno: Alumno, materia: Materia, idCiclo: string): number | null {
  const notas = tienda.periodos
    .filter(({ Id_Ciclo }) => Id_Ciclo === idCiclo)
    .flatMap((periodo) => publicadaDe(tienda, alumno, materia, periodo).calificacion ?? []);
  const promedio = promediar(notas);
  return promedio && redondear(promedio);
}

/** Makes the captured grades of these students visible to them and their guardians, and tells them of what is new. */
export function publicarNotas(tienda: Tienda, alumnos: Alumno[], Id_Materia: string, Id_Periodo: number): void {
  const materia = tienda.materiaDe(Id_Materia);
  const periodo = tienda.periodos.find((uno) => uno.Id_Periodo === Id_Periodo)?.Nombre;
  for (const alumno of alumnos) {
    const { Id_Alumnado } = alumno;
    const calificacion = tienda.calificaciones.get(claveCalificacion({ Id_Alumnado, Id_Materia, Id_Periodo }));
    if (!calificacion || calificacion.consolidada) continue;
    calificacion.consolidada = true;
    avisarFamilia(tienda, Id_Alumnado, {
      Tipo: 'CALIFICACION_PUBLICADA',
      Titulo: 'Calificación publicada',
      Mensaje: `${alumno.Nombre_Completo} tiene ${calificacion.Calificacion_Final.toFixed(1)} en ${materia}, ${periodo}.`,
      Origen_Rol: 'PROFESOR',
    });
  }
}

/** Lists a student's grades, subject by subject. */
export function boletaDe(tienda: Tienda, alumno: Alumno) {
  return [...tienda.materias.values()]
    .filter(({ Id_Grado }) => Id_Grado === alumno.Id_Grado)
    .flatMap((materia) =>
      tienda.periodos.flatMap((periodo) => {
        const { calificacion, observaciones } = publicadaDe(tienda, alumno, materia, periodo);
        return calificacion === null ? [] : [{ materia, periodo, calificacion, observaciones }];
      }),
    );
}
