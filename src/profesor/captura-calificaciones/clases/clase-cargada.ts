// The class whose students the page shows. Everything that is sent, kept, printed or counted takes ids, names and students
// from this one record: the filters on the page only say what to load next.
import { claveDeCalificaciones } from '../../comun/claves-de-copias';
import type { Actividad } from '../../comun/datos/calificaciones/actividades';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import type { Filtros } from '../../comun/datos/calificaciones/clases';
import type { Catalogos } from '../../comun/datos/calificaciones/copia';
import type { Criterio } from '../../comun/datos/calificaciones/criterios';

/** The period before today's, where its grades may still be typed. */
export interface PeriodoAnterior {
  id: string;
  nombre: string;
  cerrado: boolean;
  /** The class's students, with their grades in it, unless neither server nor device could tell. */
  alumnos: AlumnoCalificado[] | undefined;
  /** What the teacher reads of it; empty where there is nothing to say. */
  texto: string;
  /** The teacher has to be told: he still has to grade there. */
  quedaAlgo: boolean;
  /** It has only ended: the first final grades that are typed in today's period may still be its own. */
  acabaDeTerminar: boolean;
}

export interface ClaseCargada extends Readonly<Filtros> {
  readonly materia: string;
  readonly periodo: string;
  readonly grado: string;
  readonly grupo: string;
  /** The school cycle of the period. */
  readonly idCiclo: string;
  readonly actividades: Actividad[];
  readonly criterios: Criterio[];
  readonly alumnos: AlumnoCalificado[];
  /** The rows come from the device's copy: the server may have newer ones. */
  readonly deDispositivo: boolean;
  /** Final grades of this class, or their publication, still wait on the device. */
  readonly enEspera: boolean;
  /** The period before this one. */
  readonly anterior?: PeriodoAnterior | undefined;
}

let cargada: ClaseCargada | undefined;

export const claseCargada = (): ClaseCargada | undefined => cargada;

export const sinFinales = ({ alumnos }: ClaseCargada): boolean => alumnos.every(({ final }) => final === undefined);

/** Replaces the loaded class. Without one the page shows none. */
export function ponerClase(clase?: ClaseCargada): void {
  cargada = clase;
}

/** The key under which the device keeps a class. */
export const claveDe: (clase: Filtros) => string = claveDeCalificaciones;

export const esLaMisma = (una: Filtros | undefined, otra: Filtros): boolean =>
  una !== undefined && claveDe(una) === claveDe(otra);

/** Changes the loaded class, if it is still this one. */
export function cambiarClase(filtros: Filtros, cambio: (clase: ClaseCargada) => Partial<ClaseCargada>): void {
  if (cargada && esLaMisma(cargada, filtros)) ponerClase({ ...cargada, ...cambio(cargada) });
}

/** Gives a student's row as it is now: the class may have been saved or loaded anew since the caller took its own. */
export const alDia = (clase: Filtros, alumno: AlumnoCalificado): AlumnoCalificado =>
  (esLaMisma(cargada, clase) && cargada?.alumnos.find(({ id }) => id === alumno.id)) || alumno;

/** Gives the names that people know the class by. */
export function nombresDe({ periodos, materias, asignaciones }: Catalogos, filtros: Filtros) {
  const periodo = periodos.find(({ id }) => id === filtros.idPeriodo);
  const grupo = asignaciones.find((una) => una.idGrado === filtros.idGrado && una.idGrupo === filtros.idGrupo);
  return {
    materia: materias.find(({ id }) => id === filtros.idMateria)?.nombre ?? 'Materia',
    periodo: periodo?.nombre ?? 'Periodo',
    idCiclo: periodo?.idCiclo ?? '',
    grado: grupo?.grado ?? filtros.idGrado,
    grupo: grupo?.grupo ?? filtros.idGrupo,
  };
}
