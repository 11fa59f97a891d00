export type EstadoAlumno = 'Activo' | 'Inactivo' | 'Huerfano' | 'Eliminado';

/** A student as the server's lists give one. Ids and names may come with blanks around them. */
export interface AlumnoCrudo {
  Id_Alumnado: string | number;
  /** Enrolment number. */
  Nro_de_Control: string;
  Nombre_Completo: string;
  CURP?: string;
  Estado_Alu?: EstadoAlumno;
  Id_Grado?: string;
  NomGrado?: string;
  Id_Grupo?: string;
  Grupo?: string;
  Id_Turno?: string;
  Turno?: string;
  Id_Tutor?: string | number;
  Tutor_Nombre?: string;
}

/** Options of the filter bars (`/api/filtros/…`). */
export interface Grado {
  Id_Grado: string;
  NomGrado: string;
}

export interface Grupo {
  Id_Grupo: string;
  Grupo: string;
  Id_Turno?: string;
}

export interface Turno {
  Id_Turno: string;
  Turno: string;
}
