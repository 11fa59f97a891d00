import type { Contacto } from '../comun/datos/mensajes';

/** Teachers of the child, and the one whose conversation is open. */
export const bandeja: {
  contactos: Contacto[];
  abierto: Contacto | undefined;
} = { contactos: [], abierto: undefined };

/** Says what a teacher is to the child. */
export const ocupacionDe = ({ materias, esAnterior }: Contacto): string =>
  esAnterior ? 'Ya no le da clases' : materias || 'Docente';

export const esElAbierto = ({ id }: Contacto): boolean => bandeja.abierto?.id === id;
