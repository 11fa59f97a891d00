/** One value under every name by which a screen looks for it. */
export const bajo = <Valor, Nombre extends string>(valor: Valor, ...nombres: Nombre[]) =>
  Object.fromEntries(nombres.map((nombre) => [nombre, valor])) as Record<Nombre, Valor>;
