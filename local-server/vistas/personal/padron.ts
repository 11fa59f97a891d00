import type { Alumno } from '../../modelo/tipos';
import { esDeNuevoIngreso } from '../../tienda/personas/padron';
import type { Tienda } from '../../tienda/tienda';
import { bajo } from '../nombres';

/** Pads some codes and names with blanks, as old databases do. */
const conBlancos = (valor: string, { Id_Alumnado }: Alumno) => (Id_Alumnado % 5 === 0 ? `${valor}   ` : valor);

/** A student's record as the staff see it in the register. */
export function vistaExpedienteEscolar(tienda: Tienda, alumno: Alumno) {
  const { Id_Grado, Id_Grupo, Id_Turno } = alumno;
  const [tutor] = tienda.tutoresDe(alumno.Id_Alumnado);
  return {
    ...bajo(alumno.Id_Alumnado, 'Id_Alumnado', 'id_alumnado'),
    ...bajo(conBlancos(alumno.Nro_de_Control, alumno), 'Nro_de_Control', 'nro_control'),
    ...bajo(conBlancos(alumno.Nombre_Completo, alumno), 'Nombre_Completo', 'nombre_completo'),
    Nombre: alumno.Nombre,
    ApPat: alumno.Apellido_Paterno,
    ApMat: alumno.Apellido_Materno,
    CURP: alumno.CURP,
    Sexo: alumno.Sexo,
    Domicilio: alumno.Domicilio,
    Estado_Alu: alumno.Estado_Alu,
    Nuevo_Ingreso: esDeNuevoIngreso(tienda, alumno),
    Id_Grado: Id_Grado && conBlancos(Id_Grado, alumno),
    ...bajo(tienda.grados.get(Id_Grado ?? '')?.NomGrado ?? null, 'NomGrado', 'Grado'),
    Id_Grupo: Id_Grupo && conBlancos(Id_Grupo, alumno),
    ...bajo(tienda.grupos.get(Id_Grupo ?? '')?.Grupo ?? null, 'Grupo', 'Nombre_Grupo'),
    Id_Turno,
    Turno: tienda.turnos.get(Id_Turno ?? '')?.Turno ?? null,
    Id_Tutor: tutor?.Id ?? null,
    ...bajo(tutor?.Nombre ?? null, 'Tutor_Nombre', 'NombreTutor'),
    Tutor_ApPaterno: tutor?.ApPaterno ?? null,
    Tutor_ApMaterno: tutor?.ApMaterno ?? null,
    Tutor_CURP: tutor?.CURP ?? null,
    CorreoTutor: tutor?.Email ?? null,
    TelefonoTutor: tutor?.Telefono ?? null,
  };
}
