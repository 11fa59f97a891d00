import { agrupar } from '../../src/runtime/agrupar';
import type { Alumno } from '../modelo/tipos';
import { tutoriaDe } from '../tienda/personas/tutorias';
import type { Tienda } from '../tienda/tienda';
import { porcentajeSabido, resumenesDe } from './alumno';
import { nombresDeClase } from './clase';

export function vistaProfesor(tienda: Tienda, id: string) {
  const profesor = tienda.profesores.get(id);
  return {
    Id_Profesor: id,
    Profesor_Nombre: profesor?.Nombre_Completo,
    Profesor_Correo: profesor?.Correo,
    Profesor_Foto: null,
    Profesor_Telefono: profesor?.Telefono,
  };
}

/** Lists what a child is taught, when and by whom, and how it attends. */
export function vistaClases(tienda: Tienda, hijo: Alumno) {
  const semana = tienda.semanaDe(hijo);
  const { NomGrado: Grado, Grupo, Turno } = nombresDeClase(tienda, hijo);
  const { Nombre_Completo, Nro_de_Control, Foto, Id_Alumnado } = hijo;
  return {
    alumno: { Nombre_Completo, Grado, Grupo, Turno, Nro_de_Control, Foto, Id_Alumnado },
    clases: resumenesDe(tienda, hijo).flatMap(({ activas, materia, resumen }) => {
      const [asignacion] = activas;
      if (!asignacion) return [];
      return {
        Clave_Materia: materia?.Clave_Materia,
        Nombre_Materia: materia?.Nombre_Materia,
        PorcentajeAsistencia: porcentajeSabido(resumen),
        Asistencias: resumen.asistencias,
        Retardos: resumen.retardos,
        Faltas: resumen.faltas,
        ...vistaProfesor(tienda, asignacion.Id_Profesor),
        Horarios: semana
          .filter((horario) => activas.includes(tienda.asignacionDe(horario)))
          .map(({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula }) => ({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula })),
      };
    }),
  };
}

/**
 * Lists who may write about the child, each once: its teachers, and whoever looks after its group. Who has left has
 * none.
 */
export function vistaProfesores(tienda: Tienda, hijo: Alumno) {
  if (hijo.Estado_Alu !== 'Activo') return [];
  const clases = tienda
    .asignacionesDelGrupo(hijo)
    .map(({ Id_Profesor, Id_Materia }) => ({ id: Id_Profesor, materia: tienda.materiaDe(Id_Materia) }));
  const tutoria = tutoriaDe(tienda, hijo);
  if (tutoria) clases.push({ id: tutoria.Id_Profesor, materia: 'Tutoría' });
  return agrupar(clases, ({ id }) => id).map(([id, suyas]) => ({
    ...vistaProfesor(tienda, id),
    MateriasQueImparte: suyas.map(({ materia }) => materia).join(', '),
  }));
}
