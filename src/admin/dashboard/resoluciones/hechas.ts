/** Key of the tasks that somebody has ticked in this browser, whoever signs in. */
const CLAVE = 'tesmor_resoluciones_done';

export function leerHechas(): string[] {
  try {
    const guardadas: unknown = JSON.parse(localStorage.getItem(CLAVE) ?? '[]');
    return Array.isArray(guardadas) ? guardadas.map(String) : [];
  } catch {
    return []; // as if nothing had been ticked
  }
}

export function marcarHecha(id: string, hecha: boolean): void {
  const otras = leerHechas().filter((una) => una !== id);
  try {
    localStorage.setItem(CLAVE, JSON.stringify(hecha ? [...otras, id] : otras));
  } catch (error) {
    console.warn(`[AdminDashboard] No se pudo guardar ${CLAVE}:`, error);
  }
}
