const INICIOS: [parte: string, inicio: string][] = [
  ['/profesor/', '/profesor/dashboard.html'],
  ['/admin/', '/admin/dashboard.html'],
  ['/tutor/', '/tutor/dashboard.html'],
  ['/alumno', '/alumnos/dashboard.html'],
];

/** The home of the portal that a page belongs to. */
export const inicioDelPortal = (ruta: string): string =>
  INICIOS.find(([parte]) => ruta.includes(parte))?.[1] ?? '/index.html';
