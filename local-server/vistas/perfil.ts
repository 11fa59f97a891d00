import { nombreDe } from '../acceso/sesiones';
import type { Alumno, Cuenta, Profesor, Tutor, Usuario } from '../modelo/tipos';
import type { Tienda } from '../tienda/tienda';

/** The signed-in person, in every spelling that pages read from an answer or from the profile they keep. */
export function vistaPerfil(tienda: Tienda, cuenta: Cuenta) {
  const nombre = nombreDe(cuenta);
  const plantel = tienda.escuela.fullName;
  return {
    nombre,
    Nombre: nombre,
    Nombre_Completo: nombre,
    nombreCompleto: nombre,
    fullName: nombre,
    tipo: cuenta.portal,
    escuela: plantel,
    nombrePlantel: plantel,
    plantel,
    ...propios(tienda, cuenta),
  };
}

function propios(tienda: Tienda, { portal, persona }: Cuenta) {
  if (portal === 'personal') return deUsuario(persona);
  if (portal === 'profesor') return deProfesor(persona);
  return portal === 'alumno' ? vistaAlumno(tienda, persona) : deTutor(tienda, persona);
}

const enRol = (rol: string, id: string) => ({ role: rol, rol, ROL: rol, roleId: id, idRol: id, Id_ROL: id });

const deUsuario = ({ Id_Usuario: id, Nom_Usuario, Correo, Id_ROL, ROL }: Usuario) => ({
  id,
  userId: id,
  Id_Usuario: id,
  usuario: Nom_Usuario,
  email: Correo,
  correo: Correo,
  ...enRol(ROL, Id_ROL),
});

const deProfesor = ({ Id_Profesor: id, Nro_Empleado, Correo, Telefono, CURP, RFC }: Profesor) => ({
  id,
  userId: id,
  idProfesor: id,
  profesorId: id,
  Id_Profesor: id,
  nro_empleado: Nro_Empleado,
  email: Correo,
  correo: Correo,
  telefono: Telefono,
  curp: CURP,
  Curp: CURP,
  rfc: RFC,
  ...enRol('Docente', '4'),
});

export function vistaAlumno(tienda: Tienda, alumno: Alumno) {
  const {
    Id_Alumnado: id,
    Nro_de_Control: control,
    CURP,
    Correo_Alu,
    Telefono_Alu,
    Id_Grado,
    Id_Grupo,
    Id_Turno,
  } = alumno;
  return {
    id,
    userId: id,
    idAlumnado: id,
    alumnoId: id,
    Id_Alumnado: id,
    nroControl: control,
    matricula: control,
    Nro_de_Control: control,
    curp: CURP,
    CURP,
    email: Correo_Alu,
    telefono: Telefono_Alu,
    grado: Id_Grado ?? '',
    grupo: Id_Grupo ?? '',
    turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? '',
    Id_Grado,
    Id_Grupo,
    Id_Turno,
    encuestaCompletada: alumno.encuestaCompletada,
    role: 'alumno',
    rol: 'alumno',
  };
}

function deTutor(tienda: Tienda, { Id: id, Email, Telefono, CURP }: Tutor) {
  const [hijo] = tienda.hijosDe(id);
  return {
    id,
    userId: id,
    Id: id,
    email: Email,
    telefono: Telefono,
    curp: CURP,
    alumnoId: hijo?.Id_Alumnado,
    alumnoNombre: hijo?.Nombre_Completo,
    role: 'tutor',
    rol: 'tutor',
  };
}
