/** Gives what somebody typed, or a server sent, in the form in which it can be compared. */
export const normalizar = (valor: unknown): string =>
  String(valor ?? '')
    .trim()
    .toLowerCase();
