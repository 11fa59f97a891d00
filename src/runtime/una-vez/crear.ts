import { guardarAunqueSeCierre, leerDeLaPestana } from '../en-la-pestana';
import { SinRespuesta } from '../peticiones/contestacion';
import { registroDe } from '../registro';
import { fueRechazado } from './noticia';
import { unaVez } from './una-vez';

type Iguales = readonly { id: string }[];

interface Nuevo<Dato> {
  /** What makes it the same when it is sent again: its kind, and its name or its words. */
  que: readonly unknown[];
  /** Asks the server for records that hold all that is sent, by `tieneLoEscrito`: two people may have one name. */
  iguales: () => Promise<Iguales>;
  /** Those that there are already, where the screen has them at hand. */
  antes?: Iguales;
  /**
   * Sends it. With an `id`, an earlier try has created that record: then it is updated with what was corrected since.
   */
  hacer: (id?: string) => Promise<Dato>;
}

/** A create without an answer: how to find its record, and the equal ones that were there before. */
interface SinNoticia {
  /** Missing where an earlier page has sent it: functions can't be stored. */
  iguales?: () => Promise<Iguales>;
  conocidos: Iguales;
  formulario: number;
  /** Epoch milliseconds. */
  cuando: number;
}

const GUARDADOS = 'tesmor_altas_sin_noticia';

/** For so long another page's create is remembered. Later the same is another record. */
const SE_RECUERDA_MS = 3_600_000;

const deOtraPagina = Object.entries(registroDe(leerDeLaPestana(GUARDADOS)) as Record<string, SinNoticia>);
const sinNoticia = new Map(deOtraPagina.filter(([, { cuando }]) => Date.now() - cuando < SE_RECUERDA_MS));

function anotar(clave: string, esta?: SinNoticia): void {
  if (esta) sinNoticia.set(clave, esta);
  else sinNoticia.delete(clave);
  guardarAunqueSeCierre(GUARDADOS, Object.fromEntries(sinNoticia));
}

let formulario = 0;

/** Notes that a form opens: what it sends is another record, not a correction of what the form before has sent. */
export function empezarOtro(): void {
  formulario += 1;
}

/**
 * Lists the equal ones, with one retry after a 5xx. Gives nothing where the server has no such list: saving goes on.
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
 * An idempotent create, for what the server takes as often as it comes: a record, a message, a charge.
 *
 * The office saves "Ana Ruiz", and the answer is lost. If the list has one Ana Ruiz more than before, she was saved.
 * That is looked up at once and, where the line is down, when "Guardar" is pressed again.
 */
export async function crearUnaVez<Dato>({ que, iguales, antes, hacer }: Nuevo<Dato>): Promise<Dato> {
  const clave = JSON.stringify(que);
  const anterior = sinNoticia.get(clave);
  const loDeAntes = (anterior?.formulario === formulario && anterior.iguales) || iguales;
  const hecho = anterior && (await buscar(loDeAntes, anterior.conocidos));
  const conocidos = hecho ? anterior.conocidos : (antes ?? (await listar(iguales)))?.map(({ id }) => ({ id }));
  // "Ana Ruis" was saved, and is corrected to "Ana Ruiz". If that answer is lost, too, the list has either name.
  const parecidos = hecho ? async () => [...(await loDeAntes()), ...(await iguales())] : iguales;
  // Noted before the request: the page may be closed before the answer comes.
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
  hay: () => Promise<boolean>;
  hacer: () => Promise<Dato>;
}

/**
 * An idempotent create, for what the server refuses to take twice. The office enrols Ana, the answer is lost, and
 * pressing again would say "Ana ya está inscrita": `hay` finds her, and it counts as done. Then there is no message of
 * the server.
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
