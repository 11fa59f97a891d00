// Times that are other ones for a while: a record shows those in force, and keeps its own beside them.

interface Ajustable<Horas> {
  original?: Horas;
}

/** The record with its own times. */
export const sinAjuste = <Horas, Horario extends Ajustable<Horas>>(horario: Horario): Horario => ({
  ...horario,
  ...horario.original,
});

/** An adjustment takes the place of the one before. */
export function ajustar<Horas extends object>(horario: Horas & Ajustable<Horas>, propias: Horas, nuevas: Horas): void {
  Object.assign(horario, nuevas, { original: horario.original ?? propias });
}

export function restaurar(horario: Ajustable<object>): void {
  Object.assign(horario, horario.original);
  delete horario.original;
}
