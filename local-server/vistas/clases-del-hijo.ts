import { agrupar } from '../agrupar';
import type { Alumno } from '../modelo/tipos';
import { tutoriaDe } from '../tienda/personas/tutorias';
import type { Tienda } from '../tienda/tienda';
import { porcentajeSabido, resumenesDe } from './alumno';
import { nombresDeClase } from './clase';

function vistaProfesor(tienda: Tienda, id: string) {
  const profesor = tienda.profesores.get(id);
  return {
    Id_Profesor: id,
    Profesor_Nombre: profesor?.Nombre_Completo,
    Profesor_Correo: profesor?.Correo,
    Profesor_Foto: null,
    Profesor_Telefono: profesor?.Telefono,
  };
}

const activas = (tienda: Tienda, hijo: Alumno) =>
  resumenesDe(tienda, hijo).filter(({ asignacion }) => asignacion.Activo);

/** What a child is taught, when and by whom, and how it attends. */
export function vistaClases(tienda: Tienda, hijo: Alumno) {
  const horarios = [...tienda.horariosClase.values()];
  const { NomGrado: Grado, Grupo, Turno } = nombresDeClase(tienda, hijo);
  const { Nombre_Completo, Nro_de_Control, Foto, Id_Alumnado } = hijo;
  return {
    alumno: { Nombre_Completo, Grado, Grupo, Turno, Nro_de_Control, Foto, Id_Alumnado },
    clases: activas(tienda, hijo).map(({ asignacion, materia, resumen }) => ({
      Clave_Materia: tienda.materias.get(asignacion.Id_Materia)?.Clave_Materia,
      Nombre_Materia: materia,
      PorcentajeAsistencia: porcentajeSabido(resumen),
      Asistencias: resumen.asistencias,
      Retardos: resumen.retardos,
      Faltas: resumen.faltas,
      ...vistaProfesor(tienda, asignacion.Id_Profesor),
      Horarios: horarios
        .filter(({ Id_Asignacion }) => Id_Asignacion === asignacion.Id_Asignacion)
        .map(({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula }) => ({ Dia_Semana, Hora_Inicio, Hora_Fin, Aula })),
    })),
  };
}

/** Who may write about the child, each once: its teachers, and whoever looks after its group. */
export function vistaProfesores(tienda: Tienda, hijo: Alumno) {
  const clases = activas(tienda, hijo).map(({ asignacion, materia }) => ({ id: asignacion.Id_Profesor, materia }));
  const tutoria = tutoriaDe(tienda, hijo);
  if (tutoria) clases.push({ id: tutoria.Id_Profesor, materia: 'Tutoría' });
  return agrupar(clases, ({ id }) => id).map(([id, suyas]) => ({
    ...vistaProfesor(tienda, id),
    MateriasQueImparte: suyas.map(({ materia }) => materia).join(', '),
  }));
}
