/** Wires the grade sheet. */
export function prepararSabana(): void {}
