// Identity of a student. Every record that names one spreads it into itself.
import { type Registro, texto } from '../registro';

export interface Alumno {
  /** The school's own id. */
  id: string;
  /** The number on the student's card. */
  control: string;
  nombre: string;
  grado: string;
  grupo: string;
  turno: string;
}

/** Reads the student of any record: servers spell these fields anew in each answer. Missing ones are empty. */
export const leerAlumno = (crudo: Registro): Alumno => ({
  id: texto(crudo, 'Id_Alumnado', 'id_alumnado', 'IdAlumnado', 'idAlumnado', 'alumnoId'),
  control: texto(
    crudo,
    ...['Nro_de_Control', 'nro_control', 'nroControl', 'NroControl', 'No_Control', 'No_control', 'numeroControl'],
    ...['Nro_Control', 'NumeroControl', 'Matricula', 'matricula'],
  ),
  nombre: texto(
    crudo,
    ...['Nombre_Completo', 'nombre_completo', 'nombreCompleto', 'Nombre_Alumno', 'NombreAlumno', 'nombreAlumno'],
    ...['NombreCompleto', 'Alumno_Nombre', 'Nombre_Alu', 'alumno'],
  ),
  grado: texto(crudo, 'NomGrado', 'Grado', 'grado'),
  grupo: texto(crudo, 'Nombre_Grupo', 'Grupo', 'grupo'),
  turno: texto(crudo, 'Turno', 'turno'),
});
