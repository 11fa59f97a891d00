import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { EstadoActivacion, EstadoAsistencia, MetodoCaptura, PaseDeSalida } from '../../runtime/tipos/asistencia';
import type { Alumno } from '../comun/datos/alumnos';
import type { ClaseDelDia, ClasePrevia } from '../comun/datos/clases';
import type { PresenciaPlantel } from '../comun/datos/pase-lista';
import { getInicioSemana } from '../comun/horas';

/** By student id. */
export type PorAlumno<Valor> = Record<string, Valor>;

export interface DiaInhabil {
  titulo: string;
  descripcion: string;
  tipo: string;
}

export type PrioridadOrden = 'PRESENTE' | 'AUSENTE' | 'RETARDO' | 'SIN_MARCAR';

/** The local record of a class that was opened without the server. */
export type Activacion = Partial<EstadoActivacion>;

/** What belongs to one class on one day, and starts anew with the next. */
export const deSesion = () => ({
  alumnos: [] as Alumno[],
  /** Marks that the server doesn't have yet. */
  asistenciaModificada: {} as PorAlumno<EstadoAsistencia>,
  /** When each of them was made. */
  marcadaEn: {} as PorAlumno<number>,
  hayCambiosPendientes: false,
  metodosHardware: {} as PorAlumno<MetodoCaptura>,
  /** Whom a phone recognised, and whether he had come through the school's gate. */
  reconocidos: {} as PorAlumno<Partial<Record<MetodoCaptura, boolean>>>,
  /** Who entered the school but is not in the room. */
  noEnAula: {} as PorAlumno<true>,
  /** A concluded class is being corrected. */
  modoEdicion: false,
  prioridadOrdenEstado: null as PrioridadOrden | null,
  clasePreviaConsecutiva: null as ClasePrevia | null,
  claseActiva: false,
  activandoClase: false,
  estadoActivacion: null as Activacion | null,
  presenciaPlantel: {} as PorAlumno<PresenciaPlantel>,
  temporizadoresBanio: {} as PorAlumno<PaseDeSalida>,
});

const estaEncendido = (clave: Clave) => leerLocal(clave) !== 'false';

/** Everything that the screen shows. What belongs to a class changes through `sesion.ts`. */
export const state = {
  ...deSesion(),
  /** As the frame learned it. */
  get profesorNombre() {
    return nombreDelProfesor();
  },
  claseSeleccionada: null as ClaseDelDia | null,
  clases: [] as ClaseDelDia[],
  fechaSeleccionada: new Date(),
  /** Monday of the week in the strip. */
  inicioSemana: getInicioSemana(new Date()),
  /** By day, as `YYYY-MM-DD`. */
  diasInhabilesSemana: {} as Record<string, DiaInhabil>,
  vistaActual: 'lista' as 'lista' | 'mapa',
  modoCompacto: false,
  padresNotificados: {} as PorAlumno<true>,
  alumnosCanalizados: {} as PorAlumno<true>,
  configBleRadar: estaEncendido(CLAVE.configuracionBle),
  configBleBano: estaEncendido(CLAVE.configuracionBanio),
  configNfc: estaEncendido(CLAVE.configuracionNfc),
};

/** Takes what is known of whether the class is open. */
export function ponerActivacion(activacion: Activacion | null): void {
  state.estadoActivacion = activacion;
  state.claseActiva = Boolean(activacion?.clase_activa);
}

/** Marks count while the class is open, or while a concluded one is being corrected. */
export const sePuedeMarcar = (): boolean => state.claseActiva || state.modoEdicion;

export const estadoDe = ({ Id_Alumnado, Estado_Asistencia }: Alumno): EstadoAsistencia | null =>
  state.asistenciaModificada[Id_Alumnado] ?? Estado_Asistencia;

/** Writes a mark that the server doesn't have yet. */
export function anotarMarca(id: string, estado: EstadoAsistencia): void {
  state.asistenciaModificada[id] = estado;
  state.marcadaEn[id] = Date.now();
}

export const buscarAlumno = (id: string | number): Alumno | undefined =>
  state.alumnos.find(({ Id_Alumnado }) => Id_Alumnado === String(id).trim());

export const hayMarcasSinGuardar = (): boolean =>
  state.hayCambiosPendientes && Object.keys(state.asistenciaModificada).length > 0;

const conoceLaPuerta = (): boolean => Object.keys(state.presenciaPlantel).length > 0;

/** What the school's gate knows of a student, by its own records or by the list; nothing while nobody knows. */
export function accesoDe({ Id_Alumnado, estatus_plantel, hora_acceso_plantel }: Alumno): PresenciaPlantel | undefined {
  const acceso = state.presenciaPlantel[Id_Alumnado];
  if (acceso) return acceso;
  if (estatus_plantel === 'PRESENTE_EN_PLANTEL')
    return { presencia_plantel: 'EN_PLANTEL', hora_ingreso: hora_acceso_plantel };
  return estatus_plantel || conoceLaPuerta() ? {} : undefined;
}

export const entroAlPlantel = (alumno: Alumno): boolean => accesoDe(alumno)?.presencia_plantel === 'EN_PLANTEL';

/** Nobody is missed while the gate has told of no student at all. */
export const faltaEnPlantel = (alumno: Alumno): boolean => conoceLaPuerta() && !entroAlPlantel(alumno);
