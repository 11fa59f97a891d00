import { hoy } from '../../runtime/formato/fecha';

const LISTA = 'tesmor_offline_clases_hoy';
const DIA = 'tesmor_offline_clases_hoy_dia';

/** Stores today's classes as the server lists them for the teacher's home. Fails when the browser's store is full. */
export function guardarClasesDeHoy(clases: unknown[]): void {
  localStorage.setItem(LISTA, JSON.stringify(clases));
  localStorage.setItem(DIA, hoy());
}

/** Gives today's classes, if they were stored today. */
export function leerClasesDeHoy(): Record<string, unknown>[] | null {
  try {
    const clases: unknown = localStorage.getItem(DIA) === hoy() && JSON.parse(localStorage.getItem(LISTA) ?? '');
    return Array.isArray(clases) ? clases : null;
  } catch {
    return null;
  }
}
