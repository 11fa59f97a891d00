/** Wires the guided course. */
export function prepararMinicurso(): void {}
