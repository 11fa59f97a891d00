import { nothing, type TemplateResult } from 'lit-html';
import type { Evento } from '../../runtime/datos/calendario';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearHoraCorta, minutosDelDia, SIN_HORA } from '../../runtime/formato/hora';
import { MARGEN_DE_SALIDA } from '../../runtime/margen-de-salida';
import { CLAVE, type Clave } from '../../runtime/sesion/claves';
import { leerLocal } from '../../runtime/sesion/local';
import { nombreDelProfesor } from '../../runtime/sesion/profesor-actual';
import type { EstadoActivacion, EstadoAsistencia, MetodoCaptura, SalidaTemporal } from '../../runtime/tipos/asistencia';
import type { Alumno } from '../comun/datos/alumnos';
import type { ClaseDelDia, ClasePrevia } from '../comun/datos/clases';
import type { PresenciaPlantel } from '../comun/datos/pase-lista';
import { inicioDeSemana } from '../comun/horas';

/** Values by student id. */
export type PorAlumno<Valor> = Record<string, Valor>;

export type PrioridadOrden = 'PRESENTE' | 'AUSENTE' | 'RETARDO' | 'SIN_MARCAR';

/** The record that says whether a class is active: the server's, or the device's own without a network. */
export type Activacion = Readonly<Partial<EstadoActivacion>>;

/** Gives the empty state of a class on its day. */
export const deSesion = () => ({
  alumnos: [] as Alumno[],
  /** The students' ids in the order on the screen. */
  lugares: [] as string[],
  /** What shows while there are no students: why, or that they are on their way. */
  sinAlumnos: nothing as TemplateResult | typeof nothing,
  /** The list on the screen is old: others may have marked students since. */
  listaVieja: false,
  /** How many students have entered the school but are not in this class. */
  evasiones: 0,
  /** Marks that the server doesn't have yet. */
  asistenciaModificada: {} as PorAlumno<EstadoAsistencia>,
  /** When a student's last mark was made here. */
  marcadaEn: {} as PorAlumno<number>,
  /** Students who got their mark along with many others because they had none. One that the school has of them counts. */
  soloSinMarca: {} as PorAlumno<true>,
  hayCambiosPendientes: false,
  metodosHardware: {} as PorAlumno<MetodoCaptura>,
  /** Students whom a receiver has recognised, and whether they had come through the school's gate. */
  reconocidos: {} as PorAlumno<Readonly<Partial<Record<MetodoCaptura, boolean>>>>,
  /** Students who are marked as absent from the room, but are at school. */
  noEnAula: {} as PorAlumno<true>,
  /** A concluded class is being corrected. */
  modoEdicion: false,
  prioridadOrdenEstado: null as PrioridadOrden | null,
  clasePreviaConsecutiva: null as ClasePrevia | null,
  claseActiva: false,
  activandoClase: false,
  estadoActivacion: null as Activacion | null,
  presenciaPlantel: {} as PorAlumno<PresenciaPlantel>,
  temporizadoresBanio: {} as PorAlumno<SalidaTemporal>,
  /** Students whose way out or back the device has yet to store. Their rows wait for that: the phone may die at any moment. */
  porApuntar: {} as PorAlumno<true>,
});

const estaEncendido = (clave: Clave) => leerLocal(clave) !== 'false';

const estado = {
  ...deSesion(),
  get profesorNombre() {
    return nombreDelProfesor();
  },
  claseSeleccionada: null as ClaseDelDia | null,
  clases: [] as ClaseDelDia[],
  /** What shows while there are no classes: why, or that they are on their way. */
  sinClases: nothing as TemplateResult | typeof nothing,
  fechaSeleccionada: enLaEscuela(),
  /** Monday of the week that the screen shows. */
  inicioSemana: inicioDeSemana(enLaEscuela()),
  /** Weekdays on which the teacher is known to have classes: "Lun" to "Dom". */
  diasConClases: new Set() as ReadonlySet<string>,
  /** What the school calendar has in that week. */
  eventos: [] as Evento[],
  vistaActual: 'lista' as 'lista' | 'mapa',
  modoCompacto: leerLocal(CLAVE.modoCompacto) === 'true',
  padresNotificados: {} as PorAlumno<true>,
  alumnosCanalizados: {} as PorAlumno<true>,
  configBleRadar: estaEncendido(CLAVE.configuracionBle),
  configBleBano: estaEncendido(CLAVE.configuracionBanio),
  configNfc: estaEncendido(CLAVE.configuracionNfc),
};

type Estado = typeof estado;

/**
 * The state of the whole screen. `sesion.ts` exchanges the part that belongs to a class. Whoever changes it writes to what
 * `cambiar` gives, and the screen follows by itself.
 */
export const state: { readonly [Parte in keyof Estado]: Readonly<Estado[Parte]> } = estado;

let dibujar = () => {};
let seVaADibujar = false;

/** Sets what draws the screen after each change. */
export const alCambiar = (hacer: () => void): void => {
  dibujar = hacer;
};

/** Gives the state to write to, or one of its records. The screen is drawn once, at the end of the running code. */
export function cambiar(): Estado;
export function cambiar<Parte extends object>(parte: Parte): { -readonly [Campo in keyof Parte]: Parte[Campo] };
export function cambiar(parte: object = estado): object {
  if (!seVaADibujar)
    queueMicrotask(() => {
      seVaADibujar = false;
      dibujar();
    });
  seVaADibujar = true;
  return parte;
}

/** Takes in the record that says whether the class is active. */
export function ponerActivacion(activacion: Activacion | null): void {
  cambiar().estadoActivacion = activacion;
  cambiar().claseActiva = Boolean(activacion?.clase_activa);
}

/** Tells whether the class takes marks: while it is active, or while a concluded one is being corrected. */
export const sePuedeMarcar = (): boolean => state.claseActiva || state.modoEdicion;

export const estadoDe = ({ id, estado }: Alumno): EstadoAsistencia | null => state.asistenciaModificada[id] ?? estado;

/** Tells whether a student has a mark of presence. Who is out of the room on a pass, or excused, has another one. */
export const tieneMarcaDePresente = (alumno: Alumno): boolean =>
  ['PRESENTE', 'RETARDO'].includes(estadoDe(alumno) ?? '');

/** Lists the students whom nobody has marked. */
export const alumnosSinMarca = (): Alumno[] => state.alumnos.filter((alumno) => estadoDe(alumno) === null);

/** Notes a mark that is to be saved. */
export function anotarMarca(id: string, estado: EstadoAsistencia): void {
  cambiar().asistenciaModificada[id] = estado;
  cambiar().marcadaEn[id] = Date.now();
  delete cambiar().soloSinMarca[id];
}

export function buscarAlumno(id: string | number): Alumno | undefined {
  const buscado = String(id).trim();
  return state.alumnos.find((alumno) => alumno.id === buscado);
}

export const hayMarcasSinGuardar = (): boolean =>
  state.hayCambiosPendientes && Object.keys(state.asistenciaModificada).length > 0;

/** Tells whether at least half of the class have passed the school's gate. Else it has no network, or nobody uses it. */
const sirveLaPuerta = (): boolean => Object.keys(state.presenciaPlantel).length >= state.alumnos.length / 2;

/** Gives a student's entry at the school's gate, by the gate's records or by the list; undefined while it is unknown. */
export function accesoDe({ id, estatusPlantel, horaAccesoPlantel }: Alumno): PresenciaPlantel | undefined {
  const acceso = state.presenciaPlantel[id];
  if (acceso) return acceso;
  if (estatusPlantel === 'PRESENTE_EN_PLANTEL')
    return { presencia_plantel: 'EN_PLANTEL', hora_ingreso: horaAccesoPlantel };
  return estatusPlantel || sirveLaPuerta() ? {} : undefined;
}

export const entroAlPlantel = (alumno: Alumno): boolean => accesoDe(alumno)?.presencia_plantel === 'EN_PLANTEL';

/** Gives the hour at which a student left the school, if the open class was not over by then. */
export function salidaAntesDelFin(alumno: Alumno): string | undefined {
  const salida = formatearHoraCorta(accesoDe(alumno)?.hora_salida);
  const fin = minutosDelDia(state.claseSeleccionada?.fin) || Number.POSITIVE_INFINITY;
  return salida !== SIN_HORA && minutosDelDia(salida) < fin - MARGEN_DE_SALIDA ? salida : undefined;
}

/** Tells whether a student has not entered the school. Nobody is missing where the gate can't tell. */
export const faltaEnPlantel = (alumno: Alumno): boolean => sirveLaPuerta() && !entroAlPlantel(alumno);
