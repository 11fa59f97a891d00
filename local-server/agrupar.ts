/** Groups a list by key, in the order in which the keys come. */
export function agrupar<Uno>(lista: readonly Uno[], clave: (uno: Uno) => string): [string, Uno[]][] {
  const grupos = new Map<string, Uno[]>();
  for (const uno of lista) {
    const grupo = grupos.get(clave(uno));
    if (grupo) grupo.push(uno);
    else grupos.set(clave(uno), [uno]);
  }
  return [...grupos];
}

/** Groups a list in the keys' own order. */
export const agruparEnOrden: typeof agrupar = (lista, clave) =>
  agrupar(lista, clave).sort(([una], [otra]) => una.localeCompare(otra, 'es', { numeric: true }));

export const sumar = <Una>(lista: readonly Una[], cantidad: (una: Una) => number): number =>
  lista.reduce((suma, una) => suma + cantidad(una), 0);

export const promediar = (valores: readonly number[]): number | null =>
  valores.length ? sumar(valores, (uno) => uno) / valores.length : null;
