import { guardarAunqueSeCierre, leerDeLaPestana } from '../en-la-pestana';
import { SinRespuesta } from '../peticiones/contestacion';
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

/**
 * Lists them. Gives nothing where the server answers anything else: a list that it doesn't have keeps nobody from saving. One
 * that breaks down is asked again, since a moment's trouble is no reason to save twice.
 */
async function listar(iguales: () => Promise<Iguales>, otraVez = true): Promise<Iguales | undefined> {
  try {
    return await iguales();
  } catch (error) {
    const { cause = error } = error as Error;
    const { estado = 0 } = cause as Partial<SinRespuesta>;
    const esPronto = cause instanceof SinRespuesta && !estado; // nobody answers: the next try will tell
    if (esPronto || estado === 429) throw cause; // the person is saving, not loading
    return otraVez && estado >= 500 ? listar(iguales, false) : undefined;
  }
}

const buscar = async (iguales: () => Promise<Iguales>, conocidos: Iguales) =>
  (await listar(iguales))?.find(({ id }) => !conocidos.some((uno) => uno.id === id))?.id;

/**
 * Makes one more of what the server takes as often as it comes: a record, a message, a charge. Where the answer gets lost
 * and there is one more of them than before, it was made. That is looked for at once, and before the same is sent again.
 */
export async function crearUnaVez<Dato>({ que, iguales, antes, hacer }: Nuevo<Dato>): Promise<Dato> {
  const clave = JSON.stringify(que);
  const anterior = sinNoticia.get(clave);
  const loDeAntes = (anterior?.formulario === formulario && anterior.iguales) || iguales;
  const hecho = anterior && (await buscar(loDeAntes, anterior.conocidos));
  const conocidos = hecho ? anterior.conocidos : (antes ?? (await listar(iguales)))?.map(({ id }) => ({ id }));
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
 * its own way. Where it is found, nothing more is sent, and there is nothing that the server says. Where nobody can tell, it
 * is sent, and looked for again after a refusal.
 */
export function crearUnico<Dato>({ que, hay, hacer }: Unico<Dato>): Promise<Dato | ''> {
  const pudoHacerse = sinNoticia.has(JSON.stringify(que));
  const estaHecho = () => hay().catch(() => false);
  return crearUnaVez<Dato | ''>({
    que,
    antes: [],
    iguales: async () => ((await estaHecho()) ? [{ id: 'hecho' }] : []),
    async hacer(hecho) {
      if (hecho) return '';
      try {
        return await hacer();
      } catch (error) {
        if (pudoHacerse && fueRechazado(error) && (await estaHecho())) return '';
        throw error;
      }
    },
  });
}

/** Saves a record: one that has an id as it is now, a new one once. */
export const guardarUnaVez = <Dato>(id: string | undefined, nuevo: Nuevo<Dato>): Promise<Dato> =>
  id ? nuevo.hacer(id) : crearUnaVez(nuevo);
