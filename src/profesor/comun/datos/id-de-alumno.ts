import { idDe, primero, type Registro } from '../../../runtime/registro';

/** Reads the school's own id of a student, under any of its names. */
export const idDeAlumno = (alumno: Registro): string =>
  idDe(primero(alumno, 'Id_Alumnado', 'id_alumnado', 'Id_Alumno', 'id', 'matricula'));
