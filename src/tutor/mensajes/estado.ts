import type { Contacto } from '../comun/datos/mensajes';

/** What the screen knows of the child's teachers. */
export const bandeja: {
  contactos: Contacto[];
  abierto: Contacto | undefined;
} = { contactos: [], abierto: undefined };

export const esElAbierto = ({ id }: Contacto): boolean => bandeja.abierto?.id === id;
