/** The demo school's records, each stored once. What goes out to the pages is written by `vistas/`. */

/** A part of the service with accounts, cookies and tokens of its own. */
export type Portal = 'personal' | 'profesor' | 'alumno' | 'tutor';
export type Rol = '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9';
/** `YYYY-MM-DD` */
export type Dia = string;
/** `HH:MM` */
export type Hora = string;
/** Local date and time without a zone: `YYYY-MM-DDTHH:MM:SS` */
export type Momento = string;
export type DiaSemana = 'Lunes' | 'Martes' | 'Miércoles' | 'Jueves' | 'Viernes' | 'Sábado' | 'Domingo';

export interface Institucion {
  id: string;
  name: string;
  fullName: string;
  dominio: string;
  location: string;
  ciudad: string;
  estado: string;
  logo: string;
  isDemo: boolean;
  active: boolean;
}

export interface Usuario {
  Id_Usuario: number;
  Nombre_Completo: string;
  Nom_Usuario: string;
  Correo: string;
  Id_ROL: Rol;
  ROL: string;
  Activo: boolean;
}

export interface Profesor {
  Id_Profesor: string;
  Nombre_Completo: string;
  Nombre: string;
  Apellido_Paterno: string;
  Nro_Empleado: string;
  Telefono: string;
  Correo: string;
  CURP: string;
  RFC: string;
  Estado_Prof: 'Activo' | 'Inactivo';
  /** Empty until the school knows it. */
  sexo: 'H' | 'M' | '';
  fecha_nacimiento: Dia;
  domicilio: string;
}

/** A class is these three codes together: group `A` exists in every grade. */
export interface Clase {
  Id_Grado: string;
  Id_Grupo: string;
  Id_Turno: string;
}

/** Names a class among all of the school, "5-A-VES": group "A" exists in every grade. */
export const claveDeClase = ({ Id_Grado, Id_Grupo, Id_Turno }: { [Campo in keyof Clase]: string | null }): string =>
  [Id_Grado, Id_Grupo, Id_Turno].map((parte) => parte?.trim()).join('-');

export interface Alumno {
  Id_Alumnado: number;
  Nro_de_Control: string;
  Nombre_Completo: string;
  Nombre: string;
  Apellido_Paterno: string;
  Apellido_Materno: string;
  CURP: string;
  Sexo: 'H' | 'M';
  Domicilio: string;
  Correo_Alu: string;
  Telefono_Alu: string;
  Foto: string | null;
  Estado_Alu: 'Activo' | 'Inactivo' | 'Huerfano' | 'Eliminado';
  Id_Grado: string | null;
  Id_Grupo: string | null;
  Id_Turno: string | null;
  encuestaCompletada: boolean;
  /** The guardian's number as the student gave it. */
  telefonoTutor?: string;
}

/** The class in which a student is. Whoever isn't `Activo` is in none, though it names the last one. */
export type Situacion = Pick<Alumno, keyof Clase | 'Estado_Alu'>;

export const dejoLaEscuela = ({ Estado_Alu }: Situacion): boolean =>
  Estado_Alu === 'Inactivo' || Estado_Alu === 'Eliminado';

/** The situation in which a student was up to a day, which belongs to the next one but for its lessons until then. */
export interface SituacionAnterior extends Situacion {
  hasta: Dia;
  aLas: Hora;
}

export interface Tutor {
  Id: number;
  Nombre: string;
  ApPaterno: string;
  ApMaterno: string;
  CURP: string;
  Email: string;
  Telefono: string;
  Activo: boolean;
}

export const nombreDeTutor = (tutor?: Pick<Tutor, 'Nombre' | 'ApPaterno' | 'ApMaterno'>): string =>
  [tutor?.Nombre, tutor?.ApPaterno, tutor?.ApMaterno].filter(Boolean).join(' ');

export interface Vinculo {
  Id_Tutor: number;
  Id_Alumnado: number;
  Parentesco: string;
  EsPrincipal: boolean;
  /** The guardian has added the child to an account in use. Its CURP doesn't open that. */
  PorSuTutor?: boolean;
}

type Persona =
  | { portal: 'personal'; persona: Usuario }
  | { portal: 'profesor'; persona: Profesor }
  | { portal: 'alumno'; persona: Alumno }
  | { portal: 'tutor'; persona: Tutor };

/** A person's account. `portal` tells which record `persona` is. */
export type Cuenta = Persona & {
  /** Unique among all schools. */
  id: string;
  /** The name by which the start list shows it, and the first of its identifiers. */
  usuario: string;
  /** Why the list of demo accounts names it; `null` for everybody else. */
  muestra: string | null;
  /**
   * Hashed. `null`: still the first password, which is the demo password, or the CURP until the account is activated.
   */
  contrasena: string | null;
  /** Counts its passwords. The last one has ended all earlier sessions, but for that of whoever gave it. */
  relevos: number;
  sesionQueSigue: string | undefined;
  activada: boolean;
  terminosAceptados: boolean;
  /** A device that is not in `equipos` must first pass a code sent by e-mail. */
  pideCodigo: boolean;
  equipos: Set<string>;
  /** Has no passkey yet, and is offered one at the sign-in. */
  ofrecerLlave: boolean;
};

/** Those who hear of an event besides the school's staff, who hear of all. */
export interface Oyentes {
  escuela: string;
  profesores?: string[];
  alumnos?: number[];
  tutores?: number[];
}

export interface Eventos {
  enviar(nombre: string, datos: object, para: Oyentes): void;
}
