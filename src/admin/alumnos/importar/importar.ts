/** Lists of students from files. `alImportar` shows the register as it is then. */
export function prepararImportacion(_alImportar: () => unknown): void {}
