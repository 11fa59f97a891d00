import { idDe, type Registro, texto } from '../../../runtime/registro';

/** Class of students that a record belongs to: its codes, without blanks, and its names. */
export interface Clase {
  idGrado: string;
  grado: string;
  idGrupo: string;
  grupo: string;
  idTurno: string;
  turno: string;
}

/** Reads the class of a record, which spreads this into itself. */
export const leerClase = (crudo: Registro): Clase => ({
  idGrado: idDe(crudo.Id_Grado),
  grado: texto(crudo, 'NomGrado'),
  idGrupo: idDe(crudo.Id_Grupo),
  grupo: texto(crudo, 'Grupo_Nombre', 'Grupo', 'Id_Grupo'),
  idTurno: idDe(crudo.Id_Turno),
  turno: texto(crudo, 'Turno_Nombre', 'Turno', 'Id_Turno'),
});
