/** What a page has heard of a kind of record, for everything on it that shows, counts or offers them. */
export function recordar<Uno>(pedir: () => Promise<Uno[]>) {
  let conocidas: Uno[] | undefined;
  let pedidas: Promise<Uno[]> | undefined;
  const oyentes: (() => void)[] = [];
  async function traer(): Promise<Uno[]> {
    const estas = pedir();
    pedidas = estas;
    try {
      const llegadas = await estas;
      if (pedidas === estas) {
        conocidas = llegadas;
        for (const avisar of oyentes) avisar();
      }
      return llegadas;
    } finally {
      if (pedidas === estas) pedidas = undefined;
    }
  }
  return {
    /** As last heard; nothing while nobody knows. */
    filas: (): readonly Uno[] | undefined => conocidas,
    traer,
    /** Asks only where nothing is known, nor on its way. */
    completar: async () => conocidas ?? pedidas ?? traer(),
    alLlegar: (avisar: () => void) => void oyentes.push(avisar),
  };
}
