import type { Actividad } from '../../modelo/calificaciones';
import type { Asignacion, Periodo } from '../../modelo/horarios';
import { type Alumno, claveDeClase } from '../../modelo/tipos';
import { capturadaDe, claseCalificada, claveDeNota } from '../../tienda/calificaciones';
import { clasesActivas } from '../../tienda/personas/tutorias';
import type { Tienda } from '../../tienda/tienda';
import { nombreDeGrupo } from '../clase';
import { bajo } from '../nombres';

/** A class as its teacher chooses it in the gradebook. */
export function vistaAsignacion(tienda: Tienda, asignacion: Asignacion) {
  const { Id_Materia, Id_Grado } = asignacion;
  const materia = tienda.materias.get(Id_Materia);
  return {
    Id_Materia,
    NomMat: materia?.Nombre_Materia,
    Clave: materia?.Clave_Materia,
    Id_Grado,
    NomGrado: tienda.grados.get(Id_Grado)?.NomGrado,
    Id_Grupo: claveDeClase(asignacion),
    Grupo: nombreDeGrupo(tienda, asignacion, clasesActivas(tienda)),
  };
}

export function vistaActividad(tienda: Tienda, actividad: Actividad) {
  const { Id_Actividad, Id_Tipo, Id_Criterio } = actividad;
  const notas = [...tienda.notas.values()].filter((una) => una.Id_Actividad === Id_Actividad && una.Valor !== null);
  return {
    ...actividad,
    Id_Grupo: claveDeClase(actividad),
    Tipo_Nombre: tienda.tiposActividad.get(Id_Tipo ?? 0)?.Nombre ?? null,
    Criterio_Nombre: tienda.criterios.get(Id_Criterio ?? 0)?.Nombre ?? null,
    Total_Calificaciones: notas.length,
  };
}

/** A student's row in the drawer of one activity. */
export function vistaNota(tienda: Tienda, { Id_Actividad }: Actividad, alumno: Alumno) {
  const { Id_Alumnado, Nombre_Completo, Nro_de_Control } = alumno;
  const nota = tienda.notas.get(claveDeNota(Id_Actividad, Id_Alumnado));
  return {
    Id_Alumnado,
    Nombre_Completo,
    Nro_de_Control,
    Calificacion: nota?.Valor ?? null,
    Entregado: nota?.entregado ?? null,
    Retroalimentacion: nota?.retroalimentacion || null,
  };
}

/**
 * Gives what a student got in this subject and period before he changed his group: his class has none of those
 * activities.
 */
function notasEnOtroGrupo(tienda: Tienda, alumno: Alumno, idMateria: string, periodo: Periodo) {
  const suya = claveDeClase(claseCalificada(tienda, alumno, periodo));
  return [...tienda.actividades.values()].flatMap((una) => {
    const { Id_Actividad, Estado, Id_Materia, Id_Periodo, Valor_Maximo } = una;
    const cuenta = Estado === 'ACTIVA' && Id_Materia === idMateria && Id_Periodo === periodo.Id_Periodo;
    const Valor = tienda.notas.get(claveDeNota(Id_Actividad, alumno.Id_Alumnado))?.Valor ?? null;
    return cuenta && claveDeClase(una) !== suya && Valor !== null ? { Valor, Valor_Maximo } : [];
  });
}

/** A student's row in the gradebook of a subject and period. */
export function vistaAlumnoCalificado(tienda: Tienda, alumno: Alumno, idMateria: string, periodo: Periodo) {
  const { Id_Alumnado } = alumno;
  const capturada = capturadaDe(tienda, alumno, idMateria, periodo);
  return {
    ...bajo(Id_Alumnado, 'Id_Alumnado', 'id_alumnado'),
    ...bajo(alumno.Nombre_Completo, 'Nombre_Completo', 'NombreCompleto'),
    ...bajo(alumno.Nro_de_Control, 'Nro_de_Control', 'NumeroControl'),
    Calificacion_Final: capturada.calificacion,
    Observaciones: capturada.observaciones,
    calificaciones: [...tienda.notas.values()]
      .filter((nota) => nota.Id_Alumnado === Id_Alumnado && nota.Valor !== null)
      .map(({ Id_Actividad, Valor }) => ({ Id_Actividad, Valor })),
    Notas_En_Otro_Grupo: notasEnOtroGrupo(tienda, alumno, idMateria, periodo),
  };
}
