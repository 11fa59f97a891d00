// The dashboard's state, and what follows from it at any moment.
import type { Enlace } from '../../runtime/avisos/fallo';
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { minutosDelDia } from '../../runtime/formato/hora';
import { type ClaseDelAlumno, diaDeSemana, type Semana } from '../comun/datos/horario';
import type { NivelDeRiesgo } from '../comun/datos/riesgo';

/** A class with what the page has heard of it since it was opened. */
export interface Clase extends ClaseDelAlumno {
  /** Hour of the student's mark. */
  hora?: string;
  /** Teacher who takes the roll. */
  docente?: string;
  /** The roll call is the school's live answer, not the timetable's. */
  enVivo?: boolean;
}

export interface Aviso {
  /** The class whose notice is on its way. */
  enviando?: string;
  /** Seconds until there may be another one. */
  faltan?: number;
}

export interface Tablero {
  /** Missing until school or device have given it. */
  semana?: Semana & { clases: Clase[] };
  /** `YYYY-MM-DD`: the day whose marks and roll calls the week has. */
  dia?: string;
  /** The school doesn't answer: the week is the device's copy. */
  sinServidor?: boolean;
  /** Why there is no week to show. */
  fallo?: string;
  /** Where to sign in, when the school doesn't answer because the session has ended. */
  salida?: Enlace;
  /** The weekday whose classes are shown, once the student has chosen one. */
  diaElegido?: string;
  /** The notice that calls the teacher, until there may be another one. */
  aviso?: Aviso;
  /** Missing until the school has said it; null where it has judged nothing yet. */
  nivel?: NivelDeRiesgo | null;
  /** Percent of the classes that the student has attended. */
  asistencia?: number;
}

/** Percent of the classes below which a student may not pass. */
export const ASISTENCIA_MINIMA = 80;

export const diaDe = (momento: Date): string => formatearFechaInput(momento);

const SIN_PASE = { marca: '', pase: 'PENDIENTE', activada: '', hora: undefined, enVivo: false } as const;

/** Gives the week's classes, without marks and roll calls of another day. */
export const clasesDe = ({ semana, dia }: Tablero, ahora: Date): Clase[] =>
  dia === diaDe(ahora) ? (semana?.clases ?? []) : (semana?.clases ?? []).map((clase) => ({ ...clase, ...SIN_PASE }));

/** Gives the reason why there are no classes today, if there are none. */
export const sinClasesHoy = ({ semana, dia }: Tablero, ahora: Date): string =>
  (dia === diaDe(ahora) && semana?.sinClases) || '';

/** Tells whether a class of today isn't over. Until its last minute students may wait for the teacher. */
export const sigueHoy = ({ dia, fin }: Clase, ahora: Date): boolean =>
  dia === diaDeSemana(ahora) && minutosDelDia(ahora) <= minutosDelDia(fin);

export type Deteccion =
  | { estado: 'en_curso'; clase: Clase; minutosRestantes: number }
  | { estado: 'proxima'; clase: Clase; minutosHastaInicio: number }
  | { estado: 'concluida'; clase?: undefined };

/** Finds the class that is on, else today's next one. In its last minute a class gives way to one that begins. */
export function detectarClaseEnCurso(clases: Clase[], ahora: Date): Deteccion {
  const minuto = minutosDelDia(ahora);
  const quedan = clases.filter((clase) => sigueHoy(clase, ahora));
  const empezadas = quedan.filter(({ inicio }) => minutosDelDia(inicio) <= minuto);
  const enCurso = empezadas.find(({ fin }) => minutosDelDia(fin) > minuto) ?? empezadas[0];
  if (enCurso) return { estado: 'en_curso', clase: enCurso, minutosRestantes: minutosDelDia(enCurso.fin) - minuto };
  const [proxima] = quedan.sort((una, otra) => minutosDelDia(una.inicio) - minutosDelDia(otra.inicio));
  if (proxima) return { estado: 'proxima', clase: proxima, minutosHastaInicio: minutosDelDia(proxima.inicio) - minuto };
  return { estado: 'concluida' };
}

/** Finds the dashboard's class of the moment. On a day off there is none. */
export const claseDeAhora = (tablero: Tablero, ahora: Date): Deteccion =>
  sinClasesHoy(tablero, ahora) ? { estado: 'concluida' } : detectarClaseEnCurso(clasesDe(tablero, ahora), ahora);

/** Puts news of one class into the week. Fields that aren't named stay as they were. */
export const conNovedad = (semana: Tablero['semana'], idClase: string, novedad: Partial<Clase>): Tablero['semana'] =>
  semana && {
    ...semana,
    clases: semana.clases.map((clase) => (clase.id === idClase ? { ...clase, ...novedad } : clase)),
  };

/** Puts what only live answers tell, such as the hour of a mark, into the school's newest week. */
export const conLoOido = (nueva: Semana, anteriores: Clase[]): Semana & { clases: Clase[] } => ({
  ...nueva,
  clases: nueva.clases.map((clase) => {
    const { marca, hora, docente, enVivo } = anteriores.find(({ id }) => id === clase.id) ?? (clase as Clase);
    return { ...clase, docente, enVivo, hora: marca === clase.marca ? hora : undefined };
  }),
});
