// Identity of a student. Every record that names one spreads it into itself.
import { type Registro, texto } from '../registro';

/** Reads the student of any record: servers spell these fields anew in each answer. Missing ones are empty. */
export const leerAlumno = (crudo: Registro) => ({
  /** The school's own id. */
  id: texto(crudo, 'Id_Alumnado', 'id_alumnado', 'IdAlumnado', 'idAlumnado', 'alumnoId'),
  /** The number on the student's card. */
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

export type Alumno = ReturnType<typeof leerAlumno>;
