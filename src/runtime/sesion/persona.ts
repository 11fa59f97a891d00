import { type Registro, texto } from '../registro';

// Reads names, roles and ids of people: servers name these fields in several ways, and pages keep a profile as it came.

export const nombreDePersona = (persona: object = {}): string =>
  texto(persona as Registro, 'Nombre_Completo', 'nombreCompleto', 'fullName', 'nombre', 'Nombre');

export const rolDePersona = (persona: object = {}): string => texto(persona as Registro, 'role', 'rol', 'ROL');

/** Gives the account's id of somebody who works at the school. */
export const idDePersona = (persona: object = {}): string =>
  texto(persona as Registro, 'id', 'userId', 'Id_Usuario', 'Id_Profesor', 'idProfesor', 'profesorId');
