import type { Evento } from '../../runtime/datos/calendario';
import { suspensionDe } from '../../runtime/datos/dia-sin-clases';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearFechaInput, hoy } from '../../runtime/formato/fecha';
import type { Entrada } from '../comun/datos/agenda';
import type { ClaseDelDia } from '../comun/datos/clases';
import { esperaSuCiclo, leerClaseDeHoy } from '../comun/datos/clases-de-hoy';
import type { ClaseSemanal } from '../comun/datos/horario';
import { nombreDelDia } from '../comun/horas';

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
  mes: primeroDelMes(enLaEscuela()),
  /** The lists that have arrived so far. */
  llegado: {} as Partial<Fuentes>,
  /** Reasons for missing lists, which neither the server nor the device has. */
  faltas: new Map<Fuente, string>(),
  /** Reasons for lists that come from the device, and may be old. */
  copias: new Map<Fuente, string>(),
};

export function cambiarMes(meses: number): void {
  estado.mes = primeroDelMes(estado.mes, meses);
}

export function volverAHoy(): void {
  estado.mes = primeroDelMes(enLaEscuela());
}

export const entradas = (): Entrada[] => estado.llegado.agenda ?? [];

export const clasesDelDia = (fecha: Date): ClaseSemanal[] =>
  (estado.llegado.horario ?? []).filter(({ dia }) => dia === nombreDelDia(fecha));

const eventos = (): Evento[] => estado.llegado.eventos ?? [];

/** Gives the school's events that begin on a day, written `YYYY-MM-DD`. */
export const eventosQueEmpiezan = (fecha: string): Evento[] =>
  eventos().filter(({ Fecha_Inicio }) => formatearFechaInput(Fecha_Inicio) === fecha);

/** Gives the school's events of a day, also those that began earlier. */
export const eventosDelDia = (fecha: string): Evento[] =>
  eventos().filter(({ Fecha_Inicio, Fecha_Fin }) => {
    const [inicio, fin] = [Fecha_Inicio, Fecha_Fin || Fecha_Inicio].map(formatearFechaInput) as [string, string];
    return inicio <= fecha && fecha <= fin;
  });

const VACACIONES: Evento = { Titulo: 'vacaciones' };

/** Whether a class is still on holiday on a day. Past days may be the last school year's, when it was given. */
const sigueDeVacaciones = ({ enCopia }: Pick<ClaseSemanal, 'enCopia'>, fecha: string) =>
  hoy() <= fecha && esperaSuCiclo(leerClaseDeHoy(enCopia), fecha);

/** Finds what takes a class out of a day, written `YYYY-MM-DD`; without a class, the event that takes out the whole school. */
export const suspensionDelDia = (fecha: string, clase?: Pick<ClaseSemanal, 'enCopia'>): Evento | undefined =>
  suspensionDe(eventos(), fecha, clase?.enCopia) ?? (clase && sigueDeVacaciones(clase, fecha) ? VACACIONES : undefined);

export const entradasDelDia = (fecha: string): Entrada[] => entradas().filter((entrada) => entrada.fecha === fecha);

/** Gives the server's list of today's classes, unless it is empty or from another day. */
export function clasesDeHoySegunServidor(): ClaseDelDia[] | undefined {
  const { dia, clases } = estado.llegado.clasesDeHoy ?? {};
  return dia === hoy() && clases?.length ? clases : undefined;
}
