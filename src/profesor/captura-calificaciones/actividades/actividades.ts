/** Wires the activities view, its drawer and its editor. */
export function prepararActividades(): void {}
