/** Wires grades from a document. */
export function prepararImportar(): void {}
