import { alVolverAVerla } from '../../runtime/inicio/al-volver';

/** A cache of the last list of one kind of record, for everything on the page that shows, counts or offers them. */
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
  // What the school lacks may be made beside this page.
  alVolverAVerla(() => conocidas?.length === 0 && traer().catch(() => {}));
  return {
    /** Gives the last list; nothing until one has come. */
    filas: (): readonly Uno[] | undefined => conocidas,
    traer,
    /** Gives the last list. Asks for it only where none is there, nor on its way. */
    completar: async () => conocidas ?? pedidas ?? traer(),
    alLlegar: (avisar: () => void) => void oyentes.push(avisar),
  };
}
