/** What makes a class, as forms and lists name it. */
export const PARTES = ['grado', 'grupo', 'turno'] as const;
