// Figures of the teacher's home, from the server or from the device's copy.
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { pedir } from '../../../runtime/peticiones/pedir';
import {
  esLista,
  esRegistro,
  leerRegistro,
  listaDe,
  numero,
  type Registro,
  registroDe,
  texto,
} from '../../../runtime/registro';
import { sesionCompartida } from '../../../runtime/sesion/compartida';
import { esMismoDia } from '../horas';
import { type ClaseDeHoy, leerClaseDeHoy } from './clases-de-hoy';

/** The figures. One that is missing is unknown. */
export interface Cifras {
  clases?: number;
  dictadas?: number;
  /** Attendance in the last 30 days, in per cent. */
  promedio?: number;
  alumnos?: number;
  /** How many students the server counts as out of the room now. */
  fuera?: number;
  /** The next class; null when there is none left today. */
  proxima?: ClaseDeHoy | null;
  /** How many students have a preventive alert. */
  enAlerta?: number;
  tendencia?: Punto[];
}

const leerPunto = (punto: Registro) => ({
  dia: texto(punto, 'dia') || texto(punto, 'fecha').slice(5, 10),
  porcentaje: numero(punto, 'porcentaje'),
});

/** Attendance on one day in per cent. */
export type Punto = ReturnType<typeof leerPunto>;

/** Reads the figures. The average counts as unknown before anybody was ever marked: it is zero then. */
const leerResumen = (resumen: Registro): Cifras => ({
  clases: numero(resumen, 'Total_Clases_Hoy', 'clasesHoy'),
  dictadas: numero(resumen, 'Clases_Completadas_Hoy', 'clasesCompletadas'),
  promedio: numero(resumen, 'Promedio_Asistencia', 'promedioAsistencia') || undefined,
  alumnos: numero(resumen, 'Total_Alumnos', 'totalAlumnos'),
  fuera: numero(resumen, 'Alumnos_Fuera_Aula'),
});

const leerCifras = ({ resumen, proximaClase, alumnosRiesgo, tendencia7Dias }: Registro): Cifras => ({
  ...leerResumen(registroDe(resumen)),
  proxima: esRegistro(proximaClase) ? leerClaseDeHoy(proximaClase) : null,
  enAlerta: esLista(alumnosRiesgo) ? alumnosRiesgo.length : 0,
  tendencia: esLista(tendencia7Dias) ? listaDe(tendencia7Dias, leerPunto) : [],
});

/** Figures with the moment at which they came, where that is known. */
export interface Corte {
  cifras: Cifras;
  momento?: Date;
}

const GUARDADAS = 'tesmor_offline_dashboard_targets';
const MOMENTO = 'tesmor_offline_dashboard_targets_momento';

/** Stores the server's figures on the device. Fails when the browser's store is full. */
export function guardarCifras(cifras: Registro): void {
  if (sesionCompartida().saliendo) return;
  localStorage.setItem(GUARDADAS, JSON.stringify(cifras));
  localStorage.setItem(MOMENTO, String(Date.now()));
}

/** Asks for the figures, and stores them. Undefined when the server answers without any. */
export async function pedirCifras(): Promise<Corte | undefined> {
  const cifras = await pedir('/api/profesor-dashboard/targets', {
    leer: ({ data }) => (esRegistro(data) ? data : undefined),
  });
  if (!cifras) return undefined;
  try {
    guardarCifras(cifras);
  } catch (error) {
    console.warn('[Dashboard] Las cifras no cupieron en el dispositivo:', error);
  }
  return { cifras: leerCifras(cifras), momento: enLaEscuela() };
}

/** Asks for the few figures that the server may give where it has no others. */
export const pedirEstadisticas = (): Promise<Cifras> =>
  pedir('/api/profesor-dashboard/estadisticas', { leer: ({ data }) => leerResumen(registroDe(data)) });

/**
 * Gives the device's copy of the figures, without those that no longer hold: the next class, and on another day who is
 * out of the room. Copies of an earlier version have no moment.
 */
export function cifrasGuardadas(): Corte | undefined {
  const guardadas = leerRegistro(localStorage.getItem(GUARDADAS) ?? '');
  if (!guardadas) return undefined;
  const escrito = Number(localStorage.getItem(MOMENTO));
  const momento = escrito ? enLaEscuela(escrito) : undefined;
  const { promedio, alumnos, enAlerta, tendencia, fuera } = leerCifras(guardadas);
  const esDeHoy = momento && esMismoDia(momento, enLaEscuela());
  return { cifras: { promedio, alumnos, enAlerta, tendencia, fuera: esDeHoy ? fuera : undefined }, momento };
}
