import { escribir } from '../../runtime/elementos';
import { escribirCifra, escribirPorcentaje } from '../../runtime/formato/cifra';
import { conMiles, pluralizar } from '../../runtime/formato/texto';
import type { CifrasDeClases, CifrasDePlantel } from '../comun/datos/reportes';

/** Figures by their element's id: the text without an answer, and what writes it of one. */
type Cifras<Respuesta> = Record<string, [sinDatos: string, escribirla: (respuesta: Respuesta) => string]>;

/** Writes an attendance. Where no day had school, nobody has missed it. */
const escribirAsistencia = ({ porcentaje, dias }: Pick<CifrasDePlantel, 'porcentaje' | 'dias'>) =>
  porcentaje || dias ? escribirPorcentaje(porcentaje ?? 0) : '--%';

export const CIFRAS_DE_PLANTEL: Cifras<CifrasDePlantel> = {
  'kpi-plantel-porcentaje': ['--%', escribirAsistencia],
  'kpi-plantel-total-alumnos': ['--', ({ alumnos }) => escribirCifra(alumnos)],
  'kpi-plantel-sin-salida': ['--', ({ sinSalida }) => conMiles(sinSalida)],
  'kpi-plantel-hora-promedio': ['--:--', ({ horaPromedio }) => horaPromedio || '--:--'],
  'kpi-plantel-retrasos': ['--', ({ retardos }) => escribirCifra(retardos)],
  'kpi-plantel-promedio-minutos': ['Prom. -- min', ({ promedioRetraso }) => `Prom. ${promedioRetraso} min`],
  'kpi-plantel-max-retraso': ['-- min', ({ maximoRetraso }) => `${maximoRetraso} min`],
  'kpi-plantel-faltas': ['--', ({ faltas }) => escribirCifra(faltas)],
  'kpi-plantel-huella': ['--', ({ conHuella }) => escribirCifra(conHuella)],
  'kpi-plantel-qr': ['--', ({ conQr }) => escribirCifra(conQr)],
  'kpi-plantel-manual': ['--', ({ manuales }) => escribirCifra(manuales)],
  'kpi-plantel-dias': ['--', ({ dias }) => escribirCifra(dias)],
};

export const CIFRAS_DE_CLASES: Cifras<CifrasDeClases> = {
  'ticket-asistencia-porcentaje': ['--%', escribirAsistencia],
  'kpi-clases-dias-con-clases': [
    '-- días con clase',
    ({ dias }) => pluralizar(dias, 'día con clase', 'días con clase'),
  ],
  'kpi-clases-asistencias': ['--', ({ asistencias }) => escribirCifra(asistencias)],
  'kpi-clases-retardos': ['--', ({ retardos }) => escribirCifra(retardos)],
  'kpi-clases-justificados': ['--', ({ justificados }) => escribirCifra(justificados)],
  'kpi-clases-faltas': ['--', ({ faltas }) => escribirCifra(faltas)],
};

/** Writes the figures. Without an answer those of another period don't stay. */
export function escribirCifras<Respuesta>(cifras: Cifras<Respuesta>, respuesta?: Respuesta): void {
  for (const [id, [sinDatos, escribirla]] of Object.entries(cifras))
    escribir(id, respuesta ? escribirla(respuesta) : sinDatos);
}
