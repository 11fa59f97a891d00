/** Gives a value under every name by which a screen looks for it. The record remembers which names say the same. */
export const bajo = <Valor, Nombre extends string>(valor: Valor, ...nombres: Nombre[]) =>
  ({
    ...Object.fromEntries(nombres.map((nombre) => [nombre, valor])),
    [Symbol.for(nombres.join())]: nombres,
  }) as Record<Nombre, Valor>;

/** Lists the names in this record that say the same as the given one. */
export const nombresDe = (registro: object, nombre: string): string[] =>
  Object.getOwnPropertySymbols(registro)
    .map((marca): string[] => Reflect.get(registro, marca))
    .find((nombres) => nombres.includes(nombre)) ?? [nombre];
