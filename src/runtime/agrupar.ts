/** Groups a list by key, in the order in which the keys come. */
export function agrupar<Uno>(lista: readonly Uno[], clave: (uno: Uno) => string): [string, [Uno, ...Uno[]]][] {
  const grupos = new Map<string, [Uno, ...Uno[]]>();
  for (const uno of lista) {
    const suya = clave(uno);
    const grupo = grupos.get(suya);
    if (grupo) grupo.push(uno);
    else grupos.set(suya, [uno]);
  }
  return [...grupos];
}
