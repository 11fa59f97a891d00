// Tells what of the staff and its load is today's, what has ended, and what is still to come.
import { cicloDeHoy, empezo, haTerminado } from '../../runtime/datos/ciclo-de-hoy';
import { hoy } from '../../runtime/formato/fecha';
import { insignia } from '../../runtime/insignia';
import type { Asignacion } from '../comun/datos/asignaciones';
import type { Ciclo } from '../comun/datos/ciclos';
import { estaDeBaja } from '../comun/datos/profesores';
import { asignaciones, ciclos, conId, profesores } from './listas';

export const cicloActual = (): Ciclo | undefined => cicloDeHoy(ciclos.filas() ?? [], hoy());

/** Tells whether an assignment's cycle is over. Its lessons take up no hour any more. */
function terminoSuCiclo({ ciclo }: Asignacion): boolean {
  const suyo = conId(ciclos.filas(), ciclo);
  return suyo !== undefined && haTerminado(suyo, hoy());
}

/**
 * Says why an assignment is not current: "Inactiva". Nothing where it is; between two cycles that is the next one's.
 */
export function salvedadDe(una: Asignacion): string | undefined {
  if (!una.activa) return 'Inactiva';
  if (terminoSuCiclo(una)) return 'Ciclo terminado';
  const suyo = conId(ciclos.filas(), una.ciclo);
  return !suyo || empezo(suyo, hoy()) || suyo === cicloActual() ? undefined : 'Próximo ciclo';
}

export const vigentesDe = (filas: readonly Asignacion[]): Asignacion[] => filas.filter((una) => !salvedadDe(una));

const CLASE = ['idGrado', 'idGrupo', 'idTurno'] as const;

/** Tells whether a class has a load of the new cycle, but not this subject: it still goes by last year's timetable. */
export function faltaPasar(una: Asignacion): boolean {
  if (!una.activa || !terminoSuCiclo(una)) return false;
  const deSuClase = (asignaciones.filas() ?? []).filter((otra) => CLASE.every((campo) => otra[campo] === una[campo]));
  const vigentes = vigentesDe(deSuClase);
  return vigentes.length > 0 && !vigentes.some(({ idMateria }) => idMateria === una.idMateria);
}

export function insigniaDeSalvedad(una: Asignacion) {
  if (faltaPasar(una)) return insignia('Falta en el nuevo ciclo', 'warn');
  const salvedad = salvedadDe(una);
  return salvedad ? insignia(salvedad) : '';
}

/** Badge of a teacher who has left the school; empty for others. */
export function insigniaDeBaja({ idProfesor }: Asignacion) {
  const suyo = conId(profesores.filas(), idProfesor);
  return suyo && estaDeBaja(suyo) ? insignia('Docente inactivo') : '';
}
