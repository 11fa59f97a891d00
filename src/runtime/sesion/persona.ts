import { type Registro, texto } from '../registro';

// Servers name the same things of a person in several ways, and pages keep a profile as it came.

export const nombreDePersona = (persona: object = {}): string =>
  texto(persona as Registro, 'Nombre_Completo', 'nombreCompleto', 'fullName', 'nombre', 'Nombre');

export const rolDePersona = (persona: object = {}): string => texto(persona as Registro, 'role', 'rol', 'ROL');

/** The account of somebody who works at the school. */
export const idDePersona = (persona: object = {}): string =>
  texto(persona as Registro, 'id', 'userId', 'Id_Usuario', 'Id_Profesor', 'idProfesor', 'profesorId');
