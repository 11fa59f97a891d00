// Tells what of the staff and its load is today's, what has ended, and what is still to come.
import { formatearFechaInput } from '../../runtime/formato/fecha';
import { insignia } from '../../runtime/insignia';
import { porClave } from '../../runtime/orden';
import type { Asignacion } from '../comun/datos/asignaciones';
import type { Ciclo } from '../comun/datos/ciclos';
import { estaDeBaja } from '../comun/datos/profesores';
import { ciclos, conId, profesores } from './listas';

const hoy = () => formatearFechaInput(new Date());

export const haTerminado = ({ cerrado, fin }: Ciclo): boolean => cerrado || (fin !== '' && fin < hoy());

const empezo = ({ inicio }: Ciclo) => inicio <= hoy();

/** Gives the active cycle that today is in; between two of them the next one, and without any dates the last. */
export function cicloDeHoy(): Ciclo | undefined {
  const activos = ciclos.filas()?.filter(({ activo }) => activo) ?? [];
  const siguen = activos.filter((uno) => !haTerminado(uno)).sort((uno, otro) => porClave(uno.inicio, otro.inicio));
  return siguen.find((uno) => uno.fin && empezo(uno)) ?? siguen.find((uno) => !empezo(uno)) ?? activos.at(-1);
}

/** Says why an assignment is not given now: "Inactiva". Nothing where it is. */
export function salvedadDe({ activa, ciclo }: Asignacion): string | undefined {
  if (!activa) return 'Inactiva';
  const suyo = conId(ciclos.filas(), ciclo);
  if (!suyo) return undefined;
  if (haTerminado(suyo)) return 'Ciclo terminado';
  return empezo(suyo) ? undefined : 'Próximo ciclo';
}

export const vigentesDe = (filas: readonly Asignacion[]): Asignacion[] => filas.filter((una) => !salvedadDe(una));

export function insigniaDeSalvedad(una: Asignacion) {
  const salvedad = salvedadDe(una);
  return salvedad ? insignia(salvedad) : '';
}

/** Badge of a teacher who has left the school; empty for others. */
export function insigniaDeBaja({ idProfesor }: Asignacion) {
  const suyo = conId(profesores.filas(), idProfesor);
  return suyo && estaDeBaja(suyo) ? insignia('Docente inactivo') : '';
}
