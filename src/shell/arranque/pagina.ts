const tieneScript = (nombre: string) => document.querySelector(`script[src*="${nombre}"]`) !== null;

/** Student and guardian pages that carry their own frame: it owns the menu and the session check. */
export const esPaginaGestionada = () =>
  (location.pathname.startsWith('/tutor/') && tieneScript('tutor-layout')) ||
  (location.pathname.startsWith('/alumno') && tieneScript('alumno-layout'));
