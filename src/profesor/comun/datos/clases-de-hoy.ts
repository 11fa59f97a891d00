// Today's classes as the teacher's home lists them, each with how far it is.

import { hoy } from '../../../runtime/formato/fecha';
import { minutosDelDia } from '../../../runtime/formato/hora';
import { pedir } from '../../../runtime/peticiones/pedir';
import { listaDe, numero, type Registro, texto } from '../../../runtime/registro';
import { leerClasesDeHoy } from '../clases-hoy';
import { copias } from '../dispositivo';
import { type ClaseDelDia, leerClase } from './clases';

export interface ClaseDeHoy extends ClaseDelDia {
  turno: string;
  estado: 'PENDIENTE' | 'ACTIVA' | 'EN_CURSO' | 'EN_PROGRESO' | 'FINALIZADA' | (string & {});
  /** Justified students count, too. Missing where nobody has counted. */
  asistieron?: number;
  justificados: number;
}

export function leerClaseDeHoy(cruda: Registro): ClaseDeHoy {
  const clase = leerClase(cruda);
  return {
    ...clase,
    materia: texto(clase.enCopia, 'Nombre_Materia') || 'Materia',
    turno: texto(cruda, 'Turno', 'turno'),
    estado: texto(cruda, 'estadoClase', 'Estado_Clase').toUpperCase() || 'PENDIENTE',
    asistieron: numero(cruda, 'Alumnos_Asistieron'),
    justificados: numero(cruda, 'Alumnos_Justificados') ?? 0,
  };
}

/** Tells whether a class waits for its school year, on a day written `2026-10-16`. One that has been opened began early. */
export const esperaSuCiclo = ({ inicioDeCiclo, estado }: ClaseDeHoy, dia: string): boolean =>
  dia < inicioDeCiclo && estado === 'PENDIENTE';

/** Asks for today's classes, and stores them, also when there are none. */
export async function pedirClasesDeHoy(): Promise<ClaseDeHoy[]> {
  const clases = await pedir('/api/profesor-dashboard/clases-hoy', {
    leer: ({ data }) => listaDe(data, (clase) => clase),
  });
  copias()?.archivarClasesDeHoy(clases).catch(console.warn);
  return clases.map(leerClaseDeHoy);
}

/** Gives the device's copy of today's classes, else those of the weekly timetable; undefined where it has neither. */
export async function clasesDeHoyGuardadas(): Promise<ClaseDeHoy[] | undefined> {
  const guardadas = leerClasesDeHoy() ?? (await copias()?.obtenerClases(hoy()));
  if (!guardadas) return undefined;
  const clases = listaDe(guardadas, leerClaseDeHoy);
  return clases.sort((una, otra) => minutosDelDia(una.inicio) - minutosDelDia(otra.inicio));
}
