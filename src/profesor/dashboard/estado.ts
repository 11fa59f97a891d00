// The teacher's day as the home knows it, and what follows from it at a given time.

import type { Evento } from '../../runtime/datos/calendario';
import { suspensionDe } from '../../runtime/datos/dia-sin-clases';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { minutosDelDia } from '../../runtime/formato/hora';
import type { Cifras } from '../comun/datos/cifras';
import { type ClaseDeHoy, esperaSuCiclo } from '../comun/datos/clases-de-hoy';
import { yaSeCerro } from '../comun/horas';

export interface Inicio {
  /** Missing until the server or the device's copy has told them. */
  cifras?: Cifras;
  /** Today's classes. Missing until the server or the device's copy has told them. */
  clases?: ClaseDeHoy[];
  /** When the server told their state. Missing for a copy, whose states are old. */
  preguntadas?: Date;
  /** The classes are the device's copy, since the server does not answer. */
  sinServidor?: boolean;
  /** Today's events in the school calendar. */
  calendario?: Evento[];
  /** Why there are no classes today, if there are none. */
  sinClases?: string;
}

/** Tells whether a day lies in the holidays before a school year. */
function sonVacaciones({ clases, cifras }: Inicio, dia: string): boolean {
  const conocidas = clases ?? (cifras?.proxima ? [cifras.proxima] : []);
  return conocidas.length > 0 && conocidas.every((clase) => esperaSuCiclo(clase, dia));
}

/**
 * Takes out the classes that the calendar cancels, or the holidays. The server's own counts go too, since they include those classes.
 */
export function sinLasSuspendidas(inicio: Inicio, ahora: Date): Inicio {
  const { calendario = [], clases, cifras } = inicio;
  const dia = formatearFechaInput(ahora);
  const suspendidas = clases?.filter((clase) => suspensionDe(calendario, dia, clase.enCopia)) ?? [];
  const entera = suspensionDe(calendario, dia) ?? (sonVacaciones(inicio, dia) ? { Titulo: 'vacaciones' } : undefined);
  if (!entera && !suspendidas.length) return inicio;
  const dadas = entera ? [] : clases?.filter((clase) => !suspendidas.includes(clase));
  const motivo = entera ?? suspensionDe(calendario, dia, suspendidas[0]?.enCopia);
  return {
    ...inicio,
    clases: dadas,
    cifras: { ...cifras, clases: undefined, dictadas: undefined, proxima: undefined },
    sinClases: dadas?.length ? undefined : motivo?.Titulo || 'suspensión oficial',
  };
}

const ABIERTAS = ['ACTIVA', 'EN_CURSO', 'EN_PROGRESO'];

export const estaAbierta = ({ estado }: ClaseDeHoy): boolean => ABIERTAS.includes(estado);

const sigue = ({ fin }: ClaseDeHoy, ahora: Date) => minutosDelDia(fin) > minutosDelDia(ahora);

const esSuHora = (clase: ClaseDeHoy, ahora: Date): boolean =>
  minutosDelDia(clase.inicio) <= minutosDelDia(ahora) && sigue(clase, ahora);

/** Tells whether a class is still to be given. One that the teacher closed early is not. */
const quedaPorDar = (clase: ClaseDeHoy, ahora: Date) => sigue(clase, ahora) && clase.estado !== 'FINALIZADA';

/** Gives the class that a teacher who lets a student out is in: the one that is on, else the next one. */
export const claseParaSalir = (clases: ClaseDeHoy[], ahora: Date): ClaseDeHoy | undefined =>
  clases.find((clase) => esSuHora(clase, ahora) && quedaPorDar(clase, ahora)) ??
  clases.filter(estaAbierta).at(-1) ??
  clases.find((clase) => quedaPorDar(clase, ahora)) ??
  clases.at(-1);

/**
 * Tells whether students can be let out of a class: while it takes marks. One whose state is old may have been
 * activated since, and without the server the roll call opens it by itself.
 */
export const dejaSalir = (clase: ClaseDeHoy, ahora: Date, deCopia = false): boolean =>
  estaAbierta(clase) || (deCopia && esSuHora(clase, ahora) && quedaPorDar(clase, ahora));

/** Gives today's classes. One that was open when the server was asked may have closed by itself since. */
export const clasesDeAhora = ({ clases, preguntadas }: Inicio, ahora: Date): ClaseDeHoy[] | undefined =>
  clases?.map((clase) => {
    const seCerro = yaSeCerro(clase.fin, ahora) && !(preguntadas && yaSeCerro(clase.fin, preguntadas));
    return seCerro && estaAbierta(clase) ? { ...clase, estado: 'FINALIZADA' } : clase;
  });

/** Gives the classes of today that a student may be out of. A pass ends with its class. */
export const clasesSinTerminar = (inicio: Inicio, ahora: Date): ClaseDeHoy[] | undefined =>
  clasesDeAhora(inicio, ahora)?.filter(
    (clase) => estaAbierta(clase) || (clase.estado !== 'FINALIZADA' && !yaSeCerro(clase.fin, ahora)),
  );

/** Tells whether the server's counts still hold: they do until the end of the class that it named as the next one. */
const estaAlCorriente = ({ proxima }: Cifras, ahora: Date) => !proxima || sigue(proxima, ahora);

/** Gives the current or next class; null when none is left today, nothing when that is unknown. */
export function proximaClase(inicio: Inicio, ahora: Date): ClaseDeHoy | null | undefined {
  const proxima = inicio.cifras?.proxima;
  if (proxima === null || (proxima && quedaPorDar(proxima, ahora))) return proxima;
  const clases = clasesDeAhora(inicio, ahora);
  return clases && (clases.find((clase) => quedaPorDar(clase, ahora)) ?? null);
}

/** Counts today's classes, and those already given. */
export function avanceDelDia({ cifras = {}, clases }: Inicio, ahora: Date): { dictadas?: number; total?: number } {
  const { dictadas = 0, clases: total } = cifras;
  if (total !== undefined && estaAlCorriente(cifras, ahora)) return { dictadas, total };
  return { dictadas: clases?.filter((clase) => !quedaPorDar(clase, ahora)).length, total: clases?.length };
}
