/** Gives the choices of a list in which nothing is chosen yet. */
export const eleccion = (...textos: string[]) => [
  ['', 'Elige uno'] as const,
  ...textos.map((texto) => [texto, texto] as const),
];
