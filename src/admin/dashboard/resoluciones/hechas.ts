import { CLAVE } from '../../../runtime/sesion/claves';

/** Gives the tasks that somebody has ticked in this browser, whoever signs in. */
export function leerHechas(): string[] {
  try {
    const guardadas: unknown = JSON.parse(localStorage.getItem(CLAVE.tareasHechas) ?? '[]');
    return Array.isArray(guardadas) ? guardadas.map(String) : [];
  } catch {
    return []; // as if nothing had been ticked
  }
}

export function marcarHecha(id: string, hecha: boolean): void {
  const otras = leerHechas().filter((una) => una !== id);
  try {
    localStorage.setItem(CLAVE.tareasHechas, JSON.stringify(hecha ? [...otras, id] : otras));
  } catch (error) {
    console.warn(`[AdminDashboard] No se pudo guardar ${CLAVE.tareasHechas}:`, error);
  }
}
