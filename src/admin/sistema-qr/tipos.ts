/** Kinds of staff for whom codes are made: the server's code and the name. */
export const TIPOS = [
  ['VIGILANTE', 'Vigilante'],
  ['PREFECTO', 'Prefecto'],
  ['ADMINISTRATIVO', 'Administrativo'],
  ['PROFESOR', 'Profesor'],
] as const;
