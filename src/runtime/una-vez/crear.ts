import { guardarAunqueSeCierre, leerDeLaPestana } from '../en-la-pestana';
import type { SinRespuesta } from '../peticiones/contestacion';
import { registroDe } from '../registro';
import { fueRechazado } from './noticia';
import { unaVez } from './una-vez';

type Iguales = readonly { id: string }[];

interface Nuevo<Dato> {
  /** What makes it the same when it is sent again: its kind, and its name or its words. */
  que: readonly unknown[];
  /** Asks the server for those that hold all that is sent, as `tieneLoEscrito` tells: a colleague's may have the same name. */
  iguales: () => Promise<Iguales>;
  /** Those that there are already, where the screen has them at hand. */
  antes?: Iguales;
  /** Makes it. Gets the id of the one that an earlier try has made: what was corrected since goes there. */
  hacer: (id?: string) => Promise<Dato>;
}

/** Record that got no answer: how to find it, and those like it that were there before. */
interface SinNoticia {
  /** Only its own page has this. */
  iguales?: () => Promise<Iguales>;
  conocidos: Iguales;
  formulario: number;
  /** Epoch milliseconds. */
  cuando: number;
}

const GUARDADOS = 'tesmor_altas_sin_noticia';

/** After this time the same from another page is another one. */
const SE_RECUERDA_MS = 3_600_000;

const deOtraPagina = Object.entries(registroDe(leerDeLaPestana(GUARDADOS)) as Record<string, SinNoticia>);
const sinNoticia = new Map(deOtraPagina.filter(([, { cuando }]) => Date.now() - cuando < SE_RECUERDA_MS));

function anotar(clave: string, esta?: SinNoticia): void {
  if (esta) sinNoticia.set(clave, esta);
  else sinNoticia.delete(clave);
  guardarAunqueSeCierre(GUARDADOS, Object.fromEntries(sinNoticia));
}

let formulario = 0;

/** Notes that a form opens: what it sends corrects nothing that an earlier one has sent without an answer. */
export function empezarOtro(): void {
  formulario += 1;
}

const buscar = async (iguales: () => Promise<Iguales>, conocidos: Iguales) =>
  (await iguales()).find(({ id }) => !conocidos.some((uno) => uno.id === id))?.id;

/** Lets it go without a look at the others where the server fails to list them. Where nobody answers at all, it is too early. */
function siContesta(error: Error): undefined {
  const causa = (error.cause ?? error) as Partial<SinRespuesta>;
  if (!causa.estado) throw causa; // the person is saving, not loading
}

/**
 * Makes one more of what the server takes as often as it comes: a record, a message, a charge. Where the answer gets lost
 * and there is one more of them than before, it was made. That is looked for at once, and before the same is sent again.
 */
export async function crearUnaVez<Dato>({ que, iguales, antes, hacer }: Nuevo<Dato>): Promise<Dato> {
  const clave = JSON.stringify(que);
  const anterior = sinNoticia.get(clave);
  const loDeAntes = (anterior?.formulario === formulario && anterior.iguales) || iguales;
  const hecho = anterior && (await buscar(loDeAntes, anterior.conocidos));
  const conocidos = hecho
    ? anterior.conocidos
    : (antes ?? (await iguales().catch(siContesta)))?.map(({ id }) => ({ id }));
  // A correction may get lost too: then the record holds either text.
  const parecidos = hecho ? async () => [...(await loDeAntes()), ...(await iguales())] : iguales;
  // The page may be left before the answer comes.
  if (conocidos) anotar(clave, { iguales: parecidos, conocidos, formulario, cuando: Date.now() });
  try {
    const dicho = await unaVez(hacer(hecho), async () => {
      const nuevo = conocidos && (await buscar(parecidos, conocidos));
      return nuevo ? hacer(nuevo) : undefined;
    });
    anotar(clave);
    return dicho;
  } catch (error) {
    if (fueRechazado(error)) anotar(clave, anterior);
    throw error;
  }
}

interface Unico<Dato> {
  /** All that is sent. */
  que: readonly unknown[];
  /** Asks the server whether it is there. */
  hay: () => Promise<boolean>;
  hacer: () => Promise<Dato>;
}

/**
 * Makes what the server refuses to take again. Without this, somebody whose answer got lost would read that it stands in
 * its own way. Where it is found, nothing more is sent, and there is nothing that the server says.
 */
export const crearUnico = <Dato>({ que, hay, hacer }: Unico<Dato>): Promise<Dato | ''> =>
  crearUnaVez<Dato | ''>({
    que,
    antes: [],
    iguales: async () => ((await hay()) ? [{ id: 'hecho' }] : []),
    hacer: async (hecho) => (hecho ? '' : hacer()),
  });

/** Saves a record: one that has an id as it is now, a new one once. */
export const guardarUnaVez = <Dato>(id: string | undefined, nuevo: Nuevo<Dato>): Promise<Dato> =>
  id ? nuevo.hacer(id) : crearUnaVez(nuevo);
