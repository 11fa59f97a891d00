import { direccionDeIcono, type Icono } from '../estilos/iconos';

export const enLaPagina = (nombre: string) => document.getElementById(`icono-${nombre}`) !== null;

/** Gives where an icon's drawing is: in the page itself, or in the file with all of them. */
export const lugarDeIcono = (nombre: Icono) => (enLaPagina(nombre) ? `#icono-${nombre}` : direccionDeIcono(nombre));
