import { agrupar } from '../src/runtime/agrupar';

/** Groups a list in the keys' own order. */
export const agruparEnOrden: typeof agrupar = (lista, clave) =>
  agrupar(lista, clave).sort(([una], [otra]) => una.localeCompare(otra, 'es', { numeric: true }));

export const sumar = <Una>(lista: readonly Una[], cantidad: (una: Una) => number): number =>
  lista.reduce((suma, una) => suma + cantidad(una), 0);

export const promediar = (valores: readonly number[]): number | null =>
  valores.length ? sumar(valores, (uno) => uno) / valores.length : null;
