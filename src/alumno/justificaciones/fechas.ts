import type { Falta } from '../comun/datos/justificaciones';

/** The student names the day. */
export const MANUAL = 'MANUAL';

/** What is known of the student's absences. */
export interface Faltas {
  /** Missing until the school or the device has named them. */
  lista?: Falta[];
  /** The school was asked in vain. */
  sinRespuesta?: boolean;
}

type Opcion = readonly [valor: string, texto: string];

const OTRA: Opcion = [MANUAL, '➕ Especificar otra fecha manualmente...'];
const NINGUNA: Opcion = [MANUAL, '➕ Especificar fecha manualmente (sin inasistencias detectadas)'];

/** The days that can be chosen. The first is chosen already. */
export function opcionesDe({ lista, sinRespuesta }: Faltas): Opcion[] {
  if (!lista) return sinRespuesta ? [OTRA] : [['', 'Cargando fechas de falta...'], OTRA];
  if (!lista.length) return [NINGUNA];
  const invita = sinRespuesta ? 'Selecciona una fecha (modo offline)' : 'Selecciona una inasistencia detectada';
  return [['', invita], ...lista.map(({ fecha, dia, materia }) => [fecha, `${dia} - ${materia}`] as const), OTRA];
}
