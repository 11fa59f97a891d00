import type { Asignacion, Materia } from '../../modelo/horarios';
import type { Profesor } from '../../modelo/tipos';
import { manana } from '../../tienda/horarios/vigencia';
import type { Tienda } from '../../tienda/tienda';
import { nombresDeClase } from '../clase';
import { bajo } from '../nombres';

export const vistaCarga = (tienda: Tienda, asignacion: Asignacion) => {
  const materia = tienda.materias.get(asignacion.Id_Materia);
  const { Termino: _, ...registro } = asignacion;
  const { NomGrado, Grupo, Turno } = nombresDeClase(tienda, asignacion);
  // Pages know themselves whose cycle is over, but not whose class has gone up.
  const Activo = asignacion.Activo && !tienda.haSubido(asignacion, manana(tienda));
  return {
    ...registro,
    ...bajo(
      tienda.profesores.get(asignacion.Id_Profesor)?.Nombre_Completo,
      'Profesor_Nombre',
      'Nombre_Docente',
      'Profesor',
    ),
    ...bajo(materia?.Nombre_Materia, 'Materia_Nombre', 'Nombre_Materia', 'Materia'),
    Materia_Clave: materia?.Clave_Materia,
    NomGrado,
    Grupo_Nombre: Grupo,
    Turno_Nombre: Turno,
    Activo,
    Estado_Asignacion: Activo ? 'ACTIVA' : 'INACTIVA',
  };
};

export const vistaProfesor = ({ Correo, CURP, RFC, ...profesor }: Profesor) => ({
  Id_Profesor: profesor.Id_Profesor,
  Nombre_Completo: profesor.Nombre_Completo,
  Nombre: profesor.Nombre,
  Apellido_Paterno: profesor.Apellido_Paterno,
  Nro_Empleado: profesor.Nro_Empleado,
  Telefono: profesor.Telefono,
  ...bajo(Correo, 'Correo', 'Email'),
  ...bajo(CURP, 'CURP', 'curp'),
  ...bajo(RFC, 'RFC', 'rfc'),
  Estado_Prof: profesor.Estado_Prof.toUpperCase(),
});

export const vistaDestinatario = ({ Id_Profesor, Nombre_Completo, Nro_Empleado, Estado_Prof }: Profesor) => ({
  Id_Profesor,
  Nombre_Completo,
  Nro_Empleado,
  Estado_Prof: Estado_Prof.toUpperCase(),
});

export function vistaHoras(tienda: Tienda, { Id_Profesor }: Profesor) {
  const suyas = tienda.asignacionesDeAhora(Id_Profesor);
  return {
    ...bajo(new Set(suyas.map(({ Id_Materia }) => Id_Materia)).size, 'ClasesAsignadas', 'Total_Materias'),
    Horas_Semana: suyas.reduce((horas, { Horas_Semana }) => horas + Horas_Semana, 0),
  };
}

export const vistaMateria = ({ Nombre_Materia, ...materia }: Materia) => ({
  ...materia,
  ...bajo(Nombre_Materia, 'Nombre_Materia', 'Nombre'),
});
