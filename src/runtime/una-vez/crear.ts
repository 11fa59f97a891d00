import type { SinRespuesta } from '../peticiones/contestacion';
import { unaVez } from './una-vez';

type Iguales = readonly { id: string }[];

interface Nuevo<Dato> {
  /** What makes it the same when it is sent again: its kind, and its name or its words. */
  que: readonly unknown[];
  /** Asks the server for those that look like it. */
  iguales: () => Promise<Iguales>;
  /** Those that there are already, where the screen has them at hand. */
  antes?: Iguales;
  /** Makes it. Gets the id of the one that an earlier try has made: what was corrected since goes there. */
  hacer: (id?: string) => Promise<Dato>;
}

/** Looks for what was sent without an answer, and gives the id of what came of it. */
const sinNoticia = new Map<string, () => Promise<string | undefined>>();

/** Lets it go without a look at the others where the server fails to list them. Where nobody answers at all, it is too early. */
function siContesta(error: Error): undefined {
  const { estado } = (error.cause ?? error) as Partial<SinRespuesta>;
  if (!estado) throw error;
}

/**
 * Makes one more of what the server takes as often as it comes: a record, a message, a charge. Where the answer gets lost
 * and there is one more of them than before, it was made. That is looked for at once, and before the same is sent again.
 */
export async function crearUnaVez<Dato>({ que, iguales, antes, hacer }: Nuevo<Dato>): Promise<Dato> {
  const clave = JSON.stringify(que);
  const anterior = sinNoticia.get(clave);
  const hecho = anterior && (await anterior());
  const conocidos = hecho ? undefined : (antes ?? (await iguales().catch(siContesta)));
  const buscar = async () => (await iguales()).find(({ id }) => !conocidos?.some((uno) => uno.id === id))?.id;
  const dicho = await unaVez(hacer(hecho), async () => {
    if (!conocidos) return undefined;
    sinNoticia.set(clave, buscar);
    const nuevo = await buscar();
    return nuevo ? hacer(nuevo) : undefined;
  });
  sinNoticia.delete(clave);
  return dicho;
}
