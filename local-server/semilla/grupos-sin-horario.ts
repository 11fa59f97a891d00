import type { Clase } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

/**
 * Gives the teacher on a new device two groups that have no lesson yet, so that nobody's day changes: one whose letter
 * he has in another grade too, and one that no student has joined.
 */
export function sembrarGruposSinHorario(tienda: Tienda) {
  const profesor = tienda.cuentaDe('docente.nuevo', 'profesor');
  const materia = [...tienda.materias.values()].find(({ Id_Grado }) => Id_Grado === '1');
  if (profesor?.portal !== 'profesor' || !materia) return;
  const asignar = (clase: Clase) => {
    const Id_Asignacion = `${clase.Id_Grado}${clase.Id_Grupo}-${materia.Id_Materia}`;
    tienda.asignaciones.set(Id_Asignacion, {
      Id_Asignacion,
      Id_Profesor: profesor.persona.Id_Profesor,
      Id_Materia: materia.Id_Materia,
      ...clase,
      Periodo_Escolar: tienda.cicloDeSiembra.Id_Ciclo,
      Horas_Semana: 0,
      Activo: true,
    });
  };
  asignar({ Id_Grado: '1', Id_Grupo: 'A', Id_Turno: 'MAT' });
  asignar({ Id_Grado: '2', Id_Grupo: 'B', Id_Turno: 'MAT' });
}
