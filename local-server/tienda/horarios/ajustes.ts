// Hours that are other ones for a while: a record shows those in force, and keeps its own beside them.

interface Ajustable<Horas> {
  original?: Horas;
}

/** Gives the record with its own hours. */
export const sinAjuste = <Horas, Horario extends Ajustable<Horas>>(horario: Horario): Horario =>
  horario.original ? { ...horario, ...horario.original, original: undefined } : horario;

/** Sets other hours for a while. They take the place of an adjustment before. */
export function ajustar<Horas extends object>(horario: Horas & Ajustable<Horas>, propias: Horas, nuevas: Horas): void {
  Object.assign(horario, nuevas, { original: horario.original ?? propias });
}

export function restaurar(horario: Ajustable<object>): void {
  Object.assign(horario, horario.original);
  delete horario.original;
}
