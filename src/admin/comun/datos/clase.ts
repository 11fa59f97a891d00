import { idDe, type Registro, texto } from '../../../runtime/registro';

/** Reads the class of a record, which spreads this into itself. */
export const leerClase = (crudo: Registro) => ({
  idGrado: idDe(crudo.Id_Grado),
  grado: texto(crudo, 'NomGrado'),
  idGrupo: idDe(crudo.Id_Grupo),
  grupo: texto(crudo, 'Grupo_Nombre', 'Grupo', 'Id_Grupo'),
  idTurno: idDe(crudo.Id_Turno),
  turno: texto(crudo, 'Turno_Nombre', 'Turno', 'Id_Turno'),
});

/** Class of students that a record belongs to: its codes, without blanks, and its names. */
export type Clase = ReturnType<typeof leerClase>;
