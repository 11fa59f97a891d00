import { agrupar } from '../../src/runtime/agrupar';
import { escribirGrado } from '../../src/runtime/formato/grado';
import type { EstadoMarca } from '../modelo/asistencia';
import type { Alumno, Dia, Situacion } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

/** Gives a part in per cent, with one decimal. */
export const porcentaje = (parte: number, total: number) => (total ? Math.round((parte / total) * 1000) / 10 : 0);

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

/** Names the grade with the group: `A` exists in every grade. */
export const gradoYGrupo = (tienda: Tienda, { Id_Grado, Id_Grupo }: Situacion) => ({
  Grado: escribirGrado(Id_Grado),
  Grupo: tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? '',
});

/** Counts each student's part with `contar`, and names the class in which he was. */
export const porAlumno = <Uno extends { alumno: Alumno; fecha: Dia }, Cuenta>(
  tienda: Tienda,
  todos: Uno[],
  contar: (suyos: Uno[]) => Cuenta,
) =>
  agrupar(todos, ({ alumno }) => alumno.Nro_de_Control).flatMap(([Nro_de_Control, suyos]) =>
    suyos.slice(-1).map(({ alumno, fecha }) => ({
      Nombre_Completo: alumno.Nombre_Completo,
      Nro_de_Control,
      ...gradoYGrupo(tienda, tienda.situacionEn(alumno, fecha)),
      ...contar(suyos),
    })),
  );
