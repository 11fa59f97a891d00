import type { Evento } from '../../runtime/datos/calendario';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import type { Entrada } from '../comun/datos/agenda';
import type { ClaseDelDia } from '../comun/datos/clases';
import type { ClaseSemanal } from '../comun/datos/horario';
import { hoy, nombreDelDia } from '../comun/horas';

/** What the page asks the server for. */
export interface Fuentes {
  horario: ClaseSemanal[];
  eventos: Evento[];
  agenda: Entrada[];
  /** The server's list of one day's classes. */
  clasesDeHoy: { dia: string; clases: ClaseDelDia[] };
}

export type Fuente = keyof Fuentes;

const primeroDelMes = (fecha: Date, meses = 0) => new Date(fecha.getFullYear(), fecha.getMonth() + meses, 1);

export const estado = {
  /** The first day of the month that is shown. */
  mes: primeroDelMes(new Date()),
  /** What has arrived so far. */
  llegado: {} as Partial<Fuentes>,
  /** Why something is missing: neither the server nor the device has it. */
  faltas: new Map<Fuente, string>(),
  /** Why something comes from the device, and may be old. */
  copias: new Map<Fuente, string>(),
};

export function cambiarMes(meses: number): void {
  estado.mes = primeroDelMes(estado.mes, meses);
}

export function volverAHoy(): void {
  estado.mes = primeroDelMes(new Date());
}

export const entradas = (): Entrada[] => estado.llegado.agenda ?? [];

/** The classes that come back on the date's day of the week. */
export const clasesDelDia = (fecha: Date): ClaseSemanal[] =>
  (estado.llegado.horario ?? []).filter(({ dia }) => dia === nombreDelDia(fecha));

/** Events of the school that begin on the day, written `YYYY-MM-DD`. */
export const eventosDelDia = (fecha: string): Evento[] =>
  (estado.llegado.eventos ?? []).filter(({ Fecha_Inicio }) => formatearFechaInput(Fecha_Inicio) === fecha);

export const entradasDelDia = (fecha: string): Entrada[] => entradas().filter((entrada) => entrada.fecha === fecha);

/** The server's own list of today, unless it is empty or of another day. */
export function clasesDeHoySegunServidor(): ClaseDelDia[] | undefined {
  const { dia, clases } = estado.llegado.clasesDeHoy ?? {};
  return dia === hoy() && clases?.length ? clases : undefined;
}
