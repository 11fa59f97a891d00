import { nombreDe } from '../acceso/sesiones';
import type { Alumno, Cuenta, Profesor, Tutor, Usuario } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';
import { bajo } from './nombres';

/** The signed-in person, in every spelling that pages read from an answer or from the profile they keep. */
export function vistaPerfil(tienda: Tienda, cuenta: Cuenta) {
  return {
    ...bajo(nombreDe(cuenta), 'nombre', 'Nombre', 'Nombre_Completo', 'nombreCompleto', 'fullName'),
    tipo: cuenta.portal,
    ...bajo(tienda.escuela.fullName, 'escuela', 'nombrePlantel', 'plantel'),
    ...propios(tienda, cuenta),
  };
}

function propios(tienda: Tienda, { portal, persona }: Cuenta) {
  if (portal === 'personal') return deUsuario(persona);
  if (portal === 'profesor') return deProfesor(persona);
  return portal === 'alumno' ? vistaAlumno(tienda, persona) : deTutor(tienda, persona);
}

const enRol = (rol: string, id: string) => ({
  ...bajo(rol, 'role', 'rol', 'ROL'),
  ...bajo(id, 'roleId', 'idRol', 'Id_ROL'),
});

const deUsuario = ({ Id_Usuario, Nom_Usuario, Correo, Id_ROL, ROL }: Usuario) => ({
  ...bajo(Id_Usuario, 'id', 'userId', 'Id_Usuario'),
  usuario: Nom_Usuario,
  ...bajo(Correo, 'email', 'correo'),
  ...enRol(ROL, Id_ROL),
});

const deProfesor = ({ Id_Profesor, Nro_Empleado, Correo, Telefono, CURP, RFC }: Profesor) => ({
  ...bajo(Id_Profesor, 'id', 'userId', 'idProfesor', 'profesorId', 'Id_Profesor'),
  nro_empleado: Nro_Empleado,
  ...bajo(Correo, 'email', 'correo'),
  telefono: Telefono,
  ...bajo(CURP, 'curp', 'Curp'),
  rfc: RFC,
  ...enRol('Docente', '4'),
});

export function vistaAlumno(tienda: Tienda, alumno: Alumno) {
  const { Id_Grado, Id_Grupo, Id_Turno } = alumno;
  return {
    ...bajo(alumno.Id_Alumnado, 'id', 'idAlumnado', 'alumnoId', 'Id_Alumnado', 'id_alumnado'),
    userId: alumno.Id_Alumnado,
    ...bajo(alumno.Nro_de_Control, 'nroControl', 'matricula', 'Nro_de_Control', 'Matricula'),
    ...bajo(alumno.CURP, 'curp', 'CURP'),
    email: alumno.Correo_Alu,
    telefono: alumno.Telefono_Alu,
    ...bajo(Id_Grado ?? '', 'grado', 'Grado'),
    ...bajo(Id_Grupo ?? '', 'grupo', 'Grupo'),
    ...bajo(tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '', 'turno', 'Turno'),
    Id_Grado,
    Id_Grupo,
    Id_Turno,
    encuestaCompletada: alumno.encuestaCompletada,
    ...bajo('alumno', 'role', 'rol'),
  };
}

/** Leaves out how to reach a guardian: whoever has the child's CURP may be in the account. */
function deTutor(tienda: Tienda, { Id }: Tutor) {
  const [hijo] = tienda.hijosDe(Id);
  return {
    ...bajo(Id, 'id', 'userId', 'Id'),
    alumnoId: hijo?.Id_Alumnado,
    alumnoNombre: hijo?.Nombre_Completo,
    ...bajo('tutor', 'role', 'rol'),
  };
}
