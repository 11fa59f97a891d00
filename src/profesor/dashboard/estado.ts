// What the home knows of the teacher's day, and what follows from it at any moment.

import type { Evento } from '../../runtime/datos/calendario';
import { suspensionDe } from '../../runtime/datos/dia-sin-clases';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { minutosDelDia } from '../../runtime/formato/hora';
import type { Cifras } from '../comun/datos/cifras';
import type { ClaseDeHoy } from '../comun/datos/clases-de-hoy';
import { yaSeCerro } from '../comun/horas';

export interface Inicio {
  /** Missing until somebody has said them. */
  cifras?: Cifras;
  /** Today's. Missing until somebody has said which they are. */
  clases?: ClaseDeHoy[];
  /** When the server said so; the device does not know how far they are. */
  preguntadas?: Date;
  /** Nobody answers: the classes are what the device remembers. */
  sinServidor?: boolean;
  /** What the school calendar has for today. */
  calendario?: Evento[];
  /** Why there are no classes today, if there are none. */
  sinClases?: string;
}

/** The day without the classes that the calendar cancels. What the server counts by the hour counts them too. */
export function sinLasSuspendidas(inicio: Inicio, ahora: Date): Inicio {
  const { calendario = [], clases, cifras } = inicio;
  const dia = formatearFechaInput(ahora);
  const suspendidas = clases?.filter((clase) => suspensionDe(calendario, dia, clase)) ?? [];
  const entera = suspensionDe(calendario, dia);
  if (!entera && !suspendidas.length) return inicio;
  const dadas = entera ? [] : clases?.filter((clase) => !suspendidas.includes(clase));
  const motivo = entera ?? suspensionDe(calendario, dia, suspendidas[0]);
  return {
    ...inicio,
    clases: dadas,
    cifras: { ...cifras, clases: undefined, dictadas: undefined, proxima: undefined },
    sinClases: dadas?.length ? undefined : motivo?.Titulo || 'suspensión oficial',
  };
}

const ABIERTAS = ['ACTIVA', 'EN_CURSO', 'EN_PROGRESO'];

export const estaAbierta = ({ Estado_Clase }: ClaseDeHoy): boolean => ABIERTAS.includes(Estado_Clase);

const sigue = ({ Hora_Fin }: ClaseDeHoy, ahora: Date) => minutosDelDia(Hora_Fin) > minutosDelDia(ahora);

export const esSuHora = (clase: ClaseDeHoy, ahora: Date): boolean =>
  minutosDelDia(clase.Hora_Inicio) <= minutosDelDia(ahora) && sigue(clase, ahora);

/** Today's classes. One that was open when they were asked for may have closed by itself since. */
export const clasesDeAhora = ({ clases, preguntadas }: Inicio, ahora: Date): ClaseDeHoy[] | undefined =>
  clases?.map((clase) => {
    const seCerro = yaSeCerro(clase.Hora_Fin, ahora) && !(preguntadas && yaSeCerro(clase.Hora_Fin, preguntadas));
    return seCerro && estaAbierta(clase) ? { ...clase, Estado_Clase: 'FINALIZADA' } : clase;
  });

/** A class that was closed before its end is over for the teacher. */
const quedaPorDar = (clase: ClaseDeHoy, ahora: Date) => sigue(clase, ahora) && clase.Estado_Clase !== 'FINALIZADA';

/** What the server counts by the hour holds until the class is over that was the next one then. */
const estaAlCorriente = ({ proxima }: Cifras, ahora: Date) => !proxima || sigue(proxima, ahora);

/** The class that is on or comes next; null when none is left today, nothing when nobody knows. */
export function proximaClase(inicio: Inicio, ahora: Date): ClaseDeHoy | null | undefined {
  const proxima = inicio.cifras?.proxima;
  if (proxima === null || (proxima && quedaPorDar(proxima, ahora))) return proxima;
  const clases = clasesDeAhora(inicio, ahora);
  return clases && (clases.find((clase) => quedaPorDar(clase, ahora)) ?? null);
}

/** How many of today's classes have been given. */
export function avanceDelDia({ cifras = {}, clases }: Inicio, ahora: Date): { dictadas?: number; total?: number } {
  const { dictadas = 0, clases: total } = cifras;
  if (total !== undefined && estaAlCorriente(cifras, ahora)) return { dictadas, total };
  return { dictadas: clases?.filter((clase) => !quedaPorDar(clase, ahora)).length, total: clases?.length };
}
