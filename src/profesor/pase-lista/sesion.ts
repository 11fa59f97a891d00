import { formatearFechaInput, hoy } from '../../runtime/formato/fecha';
import { idDe } from '../../runtime/registro';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';
import type { ClaseDelDia } from '../comun/datos/clases';
import { type Activacion, cambiar, deSesion, type PorAlumno, ponerActivacion, state } from './estado';

/**
 * A class that is open on one day. Whoever asks the server something takes the session first, and changes the screen only if
 * that session is still open when the answer comes.
 */
export interface Sesion {
  readonly clase: ClaseDelDia;
  readonly idClase: string;
  /** `YYYY-MM-DD`. */
  readonly fecha: string;
  /** Marks that were saved, and when: a list that was asked for before does not have them. */
  readonly guardadas: Map<string, { estado: EstadoAsistencia; momento: number }>;
  /** Marks that the server has refused for good. They are not sent again until they change. */
  rechazos: PorAlumno<{ estado: EstadoAsistencia; motivo: string }>;
  /** How often the class's list was asked for: each time has the next number. */
  listasPedidas: number;
  /** How many of these lists have not come yet. */
  listasEnCamino: number;
  /** The number of the list on the screen. An earlier one comes too late. */
  listaALaVista: number;
  /** The number of the last list from before the class was opened or closed here. Lists up to it don't know of that. */
  listaAntesDelCambio: number;
  /** A list has said that the class takes marks. Lists that come by themselves don't start again what the teacher has stopped since. */
  seAbrio: boolean;
  /** The marks of the class before are no longer offered: the teacher has copied them, or does not want them. */
  sinClaseAnterior: boolean;
}

let abierta: Sesion | undefined;

/** Takes in that the class has been opened or closed here. */
export function cambiarActivacion(sesion: Sesion, activacion: Activacion): void {
  ponerActivacion(activacion);
  sesion.listaAntesDelCambio = sesion.listasPedidas;
}

export const sesionAbierta = (): Sesion | undefined => abierta;

export const sigueAbierta = (sesion: Sesion): boolean => sesion === abierta;

export const esDeHoy = ({ fecha }: Sesion): boolean => fecha === hoy();

/** Opens a class on the chosen day, with empty state. */
export function abrirSesion(clase: ClaseDelDia): Sesion {
  abierta = {
    clase,
    idClase: idDe(clase.id),
    fecha: formatearFechaInput(state.fechaSeleccionada),
    guardadas: new Map(),
    rechazos: {},
    listasPedidas: 0,
    listasEnCamino: 0,
    listaALaVista: 0,
    listaAntesDelCambio: 0,
    seAbrio: false,
    sinClaseAnterior: false,
  };
  Object.assign(cambiar(), deSesion(), { claseSeleccionada: clase });
  recordarClase(abierta.fecha, abierta.idClase);
  return abierta;
}

export function soltarSesion(): void {
  abierta = undefined;
  Object.assign(cambiar(), deSesion(), { claseSeleccionada: null });
  recordarClase();
}

// The open class is remembered for when the page is loaded anew: phones end pages that are out of sight.

let espera: ReturnType<typeof setTimeout> | undefined;

const anotarClase = (claseAbierta?: { fecha: string; idClase?: string }): void =>
  history.replaceState({ ...history.state, claseAbierta }, '');

/**
 * Writes into the browser's history which class is open on which day, or that none is. Phones take long for that, so it is done
 * after the press that opens a class.
 */
function recordarClase(fecha?: string, idClase?: string): void {
  clearTimeout(espera);
  espera = setTimeout(() => anotarClase(fecha ? { fecha, idClase } : undefined));
}

/** Forgets the class that was open when the page ended: the one in its address is to open. */
export const olvidarClase = (): void => anotarClase();

/** Gives the class that was open on this day when the page ended. */
export function claseQueSeQuedoAbierta(dia: string): string | undefined {
  const { fecha, idClase } = history.state?.claseAbierta ?? {};
  return fecha === dia ? idClase : undefined;
}
