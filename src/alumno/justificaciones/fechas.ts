import type { Falta } from '../comun/datos/justificaciones';

/** Choice with which the student names the day. */
export const MANUAL = 'MANUAL';

/** The student's absences, as far as they are known. */
export interface Faltas {
  /** Missing until the school or the device has named them. */
  lista?: Falta[];
  /** The school did not answer. */
  sinRespuesta?: boolean;
}

type Opcion = readonly [valor: string, texto: string];

const OTRA: Opcion = [MANUAL, '➕ Especificar otra fecha manualmente...'];
const NINGUNA: Opcion = [MANUAL, '➕ Especificar fecha manualmente (sin inasistencias detectadas)'];

/** Gives the days to choose from. The first is chosen at the beginning. */
export function opcionesDe({ lista, sinRespuesta }: Faltas): Opcion[] {
  if (!lista) return sinRespuesta ? [OTRA] : [['', 'Cargando fechas de falta...'], OTRA];
  if (!lista.length) return [NINGUNA];
  const invita = sinRespuesta ? 'Selecciona una fecha (modo offline)' : 'Selecciona una inasistencia detectada';
  return [['', invita], ...lista.map(({ fecha, dia, materia }) => [fecha, `${dia} - ${materia}`] as const), OTRA];
}
