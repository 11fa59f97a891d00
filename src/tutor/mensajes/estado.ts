import type { Contacto } from '../comun/datos/mensajes';

/** Teachers of the child, and the one whose conversation is open. */
export const bandeja: {
  contactos: Contacto[];
  abierto: Contacto | undefined;
} = { contactos: [], abierto: undefined };

export const esElAbierto = ({ id }: Contacto): boolean => bandeja.abierto?.id === id;
