// The day's figures, as the server counts them or as this device remembers them.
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

/** Attendance on one day in per cent. */
export interface Punto {
  dia: string;
  porcentaje: number | undefined;
}

/** What is missing nobody knows. */
export interface Cifras {
  clases?: number;
  dictadas?: number;
  /** Of the last 30 days, in per cent. */
  promedio?: number;
  alumnos?: number;
  /** Out of the room now, as the server counts them. */
  fuera?: number;
  /** Null when there is none left today. */
  proxima?: ClaseDeHoy | null;
  /** Students with a preventive alert. */
  enAlerta?: number;
  tendencia?: Punto[];
}

const leerPunto = (punto: Registro): Punto => ({
  dia: texto(punto, 'dia') || texto(punto, 'fecha').slice(5, 10),
  porcentaje: numero(punto, 'porcentaje'),
});

/** Before anybody was ever marked the average is a zero that says nothing. */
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

/** Figures, and when they came, where that is known. */
export interface Corte {
  cifras: Cifras;
  momento?: Date;
}

const GUARDADAS = 'tesmor_offline_dashboard_targets';
const MOMENTO = 'tesmor_offline_dashboard_targets_momento';

/** Keeps them on the device as they came. Fails when the browser's storage is full. */
export function guardarCifras(cifras: Registro): void {
  if (sesionCompartida().saliendo) return;
  localStorage.setItem(GUARDADAS, JSON.stringify(cifras));
  localStorage.setItem(MOMENTO, String(Date.now()));
}

/** Nothing when the server answers without figures. The device keeps them as they came. */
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
  return { cifras: leerCifras(cifras), momento: new Date() };
}

/** The few figures that may be had where the others are not. */
export const pedirEstadisticas = (): Promise<Cifras> =>
  pedir('/api/profesor-dashboard/estadisticas', { leer: ({ data }) => leerResumen(registroDe(data)) });

/**
 * The device's copy; an earlier version did not keep when it came. What it says of the hour no longer holds, and who was out
 * of the room only on its own day.
 */
export function cifrasGuardadas(): Corte | undefined {
  const guardadas = leerRegistro(localStorage.getItem(GUARDADAS) ?? '');
  if (!guardadas) return undefined;
  const escrito = Number(localStorage.getItem(MOMENTO));
  const momento = escrito ? new Date(escrito) : undefined;
  const { promedio, alumnos, enAlerta, tendencia, fuera } = leerCifras(guardadas);
  const esDeHoy = momento && esMismoDia(momento, new Date());
  return { cifras: { promedio, alumnos, enAlerta, tendencia, fuera: esDeHoy ? fuera : undefined }, momento };
}
