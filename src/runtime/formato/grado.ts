/** Writes a grade as people say it: "3" is "3°", and "1SEM" has a name of its own. */
export const escribirGrado = (grado: string | null, detras = '°'): string =>
  grado && /^\d+$/.test(grado) ? grado + detras : (grado ?? '');
