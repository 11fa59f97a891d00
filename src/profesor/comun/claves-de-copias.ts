// Names of what teachers' pages store in the browser. One that ends in `*` stands for all that begin so.
import type { Filtros } from './datos/calificaciones/clases';

/**
 * Cached answers of the server. Where localStorage is full they are evicted in this order, to make room for captures.
 */
export const COPIAS = [
  'tesmor_offline_gradebook_*',
  'tesmor_offline_dashboard_stats',
  'tesmor_offline_dashboard_targets',
  'tesmor_offline_dashboard_targets_momento',
  'tesmor_offline_calendario_eventos',
  'tesmor_offline_bitacora_cache',
  'tesmor_offline_agenda_personales',
  'tesmor_offline_grupos',
  'tesmor_offline_alumnos_grupo_*',
  'tesmor_offline_horario_semanal',
  'tesmor_offline_clases_*',
  'tesmor_offline_alumnos_*',
];

/** Everything that goes when another teacher signs in here. What waits to be sent stays for its author. */
export const DE_UN_PROFESOR = [
  ...COPIAS,
  'tesmor_offline_package_ts',
  'tesmor_offline_cache_timestamp',
  'tesmor_offline_en_camino',
];

/** Gives the stored keys that these names stand for, in their order. */
export function clavesGuardadas(nombres: string[]): string[] {
  const guardadas = Object.keys(localStorage);
  const encontradas = nombres.flatMap((nombre) =>
    guardadas.filter((clave) => (nombre.endsWith('*') ? clave.startsWith(nombre.slice(0, -1)) : clave === nombre)),
  );
  return [...new Set(encontradas)];
}

/** The key, among those of the gradebooks, of periods, subjects and groups. */
export const CATALOGOS_DE_CALIFICACIONES = 'catalogos';

/**
 * Gives the key of a class's gradebook in one period. The grade is in it, since each has groups with the same letters.
 */
export const claveDeCalificaciones = ({ idPeriodo, idMateria, idGrado, idGrupo }: Filtros): string =>
  [idPeriodo, idMateria, idGrado, idGrupo].join('_');
