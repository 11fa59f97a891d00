/** Parts of a class, as forms and lists name them. */
export const PARTES = ['grado', 'grupo', 'turno'] as const;
