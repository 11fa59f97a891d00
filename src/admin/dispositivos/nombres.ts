// Names for the server's codes.
import type { Icono } from '../../estilos/iconos';
import { insignias } from '../../runtime/insignia';
import type { DispositivoPush } from '../comun/datos/dispositivos';

const TIPOS = new Map([
  ['alumno', 'Alumno'],
  ['tutor', 'Tutor'],
  ['profesor', 'Profesor'],
]);

export const tipoDe = ({ tipo }: DispositivoPush) => TIPOS.get(tipo) ?? tipo;

const ICONOS = new Map<string, Icono>([
  ['ios', 'ios'],
  ['android', 'android'],
]);

export const iconoDe = ({ plataforma }: DispositivoPush): Icono => ICONOS.get(plataforma) ?? 'globe';

export const estadoDe = insignias({
  ACTIVO: ['Activo', 'ok'],
  INACTIVO: ['Inactivo'],
  BLOQUEADO: ['Bloqueado', 'bad'],
});

/** Tells a device from all others in a question: "iPhone 13 de AGUILAR REYES MARÍA". */
export const nombreDe = ({ modelo, usuario }: DispositivoPush) =>
  `${modelo || 'Dispositivo'} de ${usuario || 'alguien sin nombre'}`;
