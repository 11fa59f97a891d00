import type { Celdas } from './titulos';

/** Whoever likes has an address there. */
const DE_CUALQUIERA = /^(gmail|hotmail|outlook|live|msn|yahoo|icloud|me|aol|prodigy|proton|protonmail)\./;

/** Tells whether a column has the addresses that a school gives to its students: most are of the school's domain. */
export function sonCorreosEscolares(filas: Celdas, columna: number): boolean {
  const dominios = filas.flatMap(
    (fila) => /@([\w.-]+)\s*$/.exec(String(fila[columna] ?? ''))?.[1]?.toLowerCase() ?? [],
  );
  const esDeLaMayoria = (uno: string) => dominios.filter((otro) => otro === uno).length > dominios.length / 2;
  const comun = dominios.find(esDeLaMayoria);
  return comun !== undefined && dominios.length > 1 && !DE_CUALQUIERA.test(comun);
}
