/** The first letters of the first two words of a name, as they are written. */
export const iniciales = (nombre: string): string =>
  nombre
    .split(' ')
    .slice(0, 2)
    .map((palabra) => [...palabra][0] ?? '')
    .join('');
