/** For whom codes are made: what the server calls each kind of staff, and what people do. */
export const TIPOS = [
  ['VIGILANTE', 'Vigilante'],
  ['PREFECTO', 'Prefecto'],
  ['ADMINISTRATIVO', 'Administrativo'],
  ['PROFESOR', 'Profesor'],
] as const;
