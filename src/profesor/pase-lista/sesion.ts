import { formatearFechaInput } from '../../runtime/formato/fecha';
import { idDe } from '../../runtime/registro';
import type { EstadoAsistencia } from '../../runtime/tipos/asistencia';
import type { ClaseDelDia } from '../comun/datos/clases';
import { hoy } from '../comun/horas';
import { recordarClase } from './clase/clase-abierta';
import { type Activacion, deSesion, type PorAlumno, ponerActivacion, state } from './estado';

/**
 * One class on one day. A class's id alone says too little: it comes back every week. Whatever waits for an answer
 * takes its session before, speaks of that one to the server, and touches the screen only while it is still open.
 */
export interface Sesion {
  readonly clase: ClaseDelDia;
  readonly idClase: string;
  /** `YYYY-MM-DD`. */
  readonly fecha: string;
  /** Marks that have reached the server or the device's queue, and when: a roster asked for before does not know them. */
  readonly guardadas: Map<string, { estado: EstadoAsistencia; momento: number }>;
  /** Marks that the server refused for good: nobody sends them again until they change. */
  rechazos: PorAlumno<{ estado: EstadoAsistencia; motivo: string }>;
  listasPedidas: number;
  /** Those of them without an answer yet. */
  listasEnCamino: number;
  /** Which of them is on the screen: an earlier one comes too late. */
  listaALaVista: number;
  /** The last that was asked for before this page opened or closed the class: up to it, none knows of that. */
  listaAntesDelCambio: number;
  /** The marks of the class before have been copied, or are not wanted: they are not offered again. */
  sinClaseAnterior: boolean;
}

let abierta: Sesion | undefined;

/** The class has been opened for marks here, or closed. */
export function cambiarActivacion(sesion: Sesion, activacion: Activacion): void {
  ponerActivacion(activacion);
  sesion.listaAntesDelCambio = sesion.listasPedidas;
}

export const sesionAbierta = (): Sesion | undefined => abierta;

export const sigueAbierta = (sesion: Sesion): boolean => sesion === abierta;

export const esDeHoy = ({ fecha }: Sesion): boolean => fecha === hoy();

/** Opens a class on the selected day. Nothing of the class before it stays. */
export function abrirSesion(clase: ClaseDelDia): Sesion {
  abierta = {
    clase,
    idClase: idDe(clase.Id_Horario_Clase),
    fecha: formatearFechaInput(state.fechaSeleccionada),
    guardadas: new Map(),
    rechazos: {},
    listasPedidas: 0,
    listasEnCamino: 0,
    listaALaVista: 0,
    listaAntesDelCambio: 0,
    sinClaseAnterior: false,
  };
  Object.assign(state, deSesion(), { claseSeleccionada: clase });
  recordarClase(abierta.fecha, abierta.idClase);
  return abierta;
}

export function soltarSesion(): void {
  abierta = undefined;
  Object.assign(state, deSesion(), { claseSeleccionada: null });
  recordarClase();
}
