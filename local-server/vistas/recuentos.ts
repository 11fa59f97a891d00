import { agrupar } from '../../src/runtime/agrupar';
import { escribirGrado } from '../../src/runtime/formato/grado';
import type { EstadoMarca } from '../modelo/asistencia';
import type { Alumno, Clase, Dia, Situacion } from '../modelo/tipos';
import type { JornadaConRegistro } from '../tienda/asistencia/jornada';
import { margenDeFaltas, type Resumen } from '../tienda/asistencia/por-materia';
import { clasesActivas } from '../tienda/personas/tutorias';
import type { Tienda } from '../tienda/tienda';
import { nombreDeGrupo } from './clase';

/** Gives the minutes by which a student came late to school. Within the tolerance nobody does. */
export const minutosTarde = ({ estado, acceso }: JornadaConRegistro): number =>
  estado === 'RETARDO' ? (acceso?.Retrasos ?? 0) : 0;

/** Gives a part in per cent, with one decimal. */
export const porcentaje = (parte: number, total: number) => (total ? Math.round((parte / total) * 1000) / 10 : 0);

/** Gives the attendance in per cent, at the gate as in class. Who is excused has missed nothing. */
export const porcentajeAsistido = (faltas: number, total: number) => porcentaje(total - faltas, total);

/** Counts the lessons by how they were attended. */
export function contarEstados(marcas: { estado: EstadoMarca }[]) {
  const con = (...estados: EstadoMarca[]) => marcas.filter(({ estado }) => estados.includes(estado)).length;
  return {
    presentes: con('PRESENTE', 'EN_PAUSA'),
    ausentes: con('AUSENTE'),
    retardos: con('RETARDO'),
    justificados: con('JUSTIFICADO'),
  };
}

/**
 * Tells how a student of several subjects stands against the 80 % rule, which counts each by itself: as in the one
 * where he has the fewest absences left. One without lessons in this period can't be lost.
 */
export function margenEnVarias(materias: Resumen[]) {
  const margenes = materias.filter(({ previstas }) => previstas > 0).map(margenDeFaltas);
  return {
    restantes: margenes.length ? Math.min(...margenes.map(({ restantes }) => restantes)) : null,
    enRiesgo: margenes.some(({ enRiesgo }) => enRiesgo),
    reprobado: margenes.some(({ reprobado }) => reprobado),
  };
}

/** Names the grade with the group, `A` exists in every grade, and with the shift where these classes have it in several. */
export const gradoYGrupo = (tienda: Tienda, clase: Situacion, entre: readonly Pick<Situacion, keyof Clase>[] = []) => ({
  Grado: escribirGrado(clase.Id_Grado),
  Grupo: nombreDeGrupo(tienda, clase, entre),
});

/** Counts each student's part with `contar`, and names the class in which he was, with its shift where need be. */
export const porAlumno = <Uno extends { alumno: Alumno; fecha: Dia }, Cuenta>(
  tienda: Tienda,
  todos: Uno[],
  contar: (suyos: Uno[]) => Cuenta,
) => {
  const clases = clasesActivas(tienda);
  return agrupar(todos, ({ alumno }) => alumno.Nro_de_Control).flatMap(([Nro_de_Control, suyos]) =>
    suyos.slice(-1).map(({ alumno, fecha }) => ({
      Nombre_Completo: alumno.Nombre_Completo,
      Nro_de_Control,
      ...gradoYGrupo(tienda, tienda.situacionEn(alumno, fecha), clases),
      ...contar(suyos),
    })),
  );
};
