// The box in which chat messages are written, with an outbox of its own. A text leaves the box at once, so that the
// next one can be written; those of a conversation are sent in their order, each once. What was on its way when the
// page was left is sent again when its conversation is opened; some minutes later it is back in the box.
import { ofrecerDeshacer } from '../avisos/notificacion';
import { porId } from '../elementos';
import { guardarAunqueSeCierre, leerDeLaPestana } from '../en-la-pestana';
import { nuevoId } from '../nuevo-id';
import { registroDe } from '../registro';

/**
 * Sends a text, and tells whether it may stay out of the box. The `clave` is the same when it goes again from the next
 * page. Where a queue on the device has the text, that is so at once.
 */
type Mandar = (texto: string, clave: string) => Promise<boolean>;

/** A text that has left the box. */
export interface Recado {
  texto: string;
  clave: string;
  /** When it left the box, in epoch milliseconds. */
  cuando: number;
  /** How often the conversation had the same words already: written again, they are another message. */
  repetido?: number | undefined;
}

interface Opciones {
  /**
   * Gets the open conversation's texts that have left the box and not yet arrived, and whether the first is being sent.
   */
  mostrarEnCamino?: (textos: readonly string[], saleElPrimero: boolean) => unknown;
  /**
   * Counts a text in the conversation shown, where that tells what has arrived: then what an earlier page was sending
   * waits until `retomar` is told.
   */
  contarLlegados?: (recado: Recado) => number;
}

interface Caja {
  /** Shows what was begun for this conversation, whose texts `mandar` sends from now on. On a computer one can type at once. */
  abrir(conversacion: string, mandar: Mandar): void;
  /** Puts a ready-made text in place of what stands in the box. */
  insertar(texto: string): void;
  /** Puts a text back that was refused after all, above what was typed since. */
  devolver(conversacion: string, texto: string): void;
  enviar(): Promise<void>;
  /**
   * Goes on with what an earlier page was sending for the open conversation. `haLlegado` tells whether the first of it
   * has arrived; undefined while it still may.
   */
  retomar(conversacion: string, haLlegado: (recado: Recado) => boolean | undefined): void;
  /** Puts the texts of `retomar` back into the box: nobody can tell whether the first of them has arrived. */
  desistir(conversacion: string): void;
}

/** For so long a text goes again by itself. Later its words may no longer hold: its author decides. */
const SALE_SOLO_MS = 300_000;

const saleSolo = ({ cuando }: Recado) => Math.abs(Date.now() - cuando) < SALE_SOLO_MS;

const enLineas = (...textos: string[]) => textos.filter(Boolean).join('\n');

const textosDe = (recados: readonly Recado[] = []) => recados.map(({ texto }) => texto);

const leerEnCamino = (clave: string) =>
  Object.entries(registroDe(leerDeLaPestana(clave)) as Record<string, Recado | Recado[]>).map(
    ([conversacion, recados]) => [conversacion, [recados].flat()] as const,
  );

export function prepararCaja(id: string, { mostrarEnCamino = () => {}, contarLlegados }: Opciones = {}): Caja {
  const caja = porId(id, HTMLTextAreaElement);
  const formulario = caja.form as HTMLFormElement;
  const guardados = `tesmor_borradores_${id}`;
  const salientes = `tesmor_en_camino_${id}`;
  const borradores = new Map(Object.entries(registroDe(leerDeLaPestana(guardados)) as Record<string, string>));
  /** Texts that have left the box, by conversation. The first of each is being sent. */
  const enCamino = new Map<string, readonly Recado[]>(leerEnCamino(salientes));
  /** Conversations whose texts an earlier page was sending, and this one has yet to take up. */
  const interrumpidas = new Set(enCamino.keys());
  /** Texts that came back into the box, by conversation. */
  const devueltos = new Map<string, readonly string[]>();
  let abierta = '';
  let mandar: Mandar = async () => false;

  /** Keeps what was begun for the person's next pages, apart from what is to go. */
  const conservar = () => {
    guardarAunqueSeCierre(guardados, Object.fromEntries([...borradores].filter(([, texto]) => texto)));
    guardarAunqueSeCierre(salientes, Object.fromEntries([...enCamino].filter(([, recados]) => recados.length)));
  };

  const mostrar = () => mostrarEnCamino(textosDe(enCamino.get(abierta)), !interrumpidas.has(abierta));

  const redactar = (conversacion: string, texto: string) => {
    borradores.set(conversacion, texto);
    conservar();
    if (conversacion === abierta && caja.value !== texto) caja.value = texto;
  };

  const ponerEnCamino = (conversacion: string, recados: readonly Recado[]) => {
    enCamino.set(conversacion, recados);
    conservar();
    if (conversacion === abierta) mostrar();
  };

  /** Puts texts back into the box, above what was typed since. */
  function devolver(conversacion: string, ...textos: string[]): void {
    devueltos.set(conversacion, textos);
    redactar(conversacion, enLineas(...textos, borradores.get(conversacion) ?? ''));
  }

  function devolverTodo(conversacion: string): void {
    const textos = textosDe(enCamino.get(conversacion));
    ponerEnCamino(conversacion, []);
    devolver(conversacion, ...textos);
  }

  /**
   * Gives the messages in the box: what came back and was left as it was goes again by itself. Else one that has
   * arrived although its answer got lost would not be known again.
   */
  function escritos(): string[] {
    let resto = caja.value.trim();
    const otraVez = (devueltos.get(abierta) ?? []).filter((texto) => {
      const sigue = resto === texto || resto.startsWith(`${texto}\n`);
      if (sigue) resto = resto.slice(texto.length).trim();
      return sigue;
    });
    return [...otraVez, resto].filter(Boolean);
  }

  /** Sends a text. One that doesn't go comes back, with those that wait for it. */
  async function sacar(conversacion: string, recado: Recado, mandarEste: Mandar): Promise<void> {
    let seFue = false;
    try {
      seFue = await mandarEste(recado.texto, recado.clave);
    } finally {
      if (seFue) ponerEnCamino(conversacion, enCamino.get(conversacion)?.slice(1) ?? []);
      else devolverTodo(conversacion);
    }
  }

  /**
   * Sends what has left the box for a conversation, one after the other, until one doesn't go or has waited too long.
   */
  async function despachar(conversacion: string): Promise<void> {
    const mandarEste = mandar;
    const siguiente = () => enCamino.get(conversacion)?.[0];
    for (let recado = siguiente(); recado; recado = siguiente()) {
      if (!saleSolo(recado)) return devolverTodo(conversacion);
      await sacar(conversacion, recado, mandarEste);
    }
  }

  async function enviar(): Promise<void> {
    const conversacion = abierta;
    const nuevos = escritos().map((texto) => {
      const recado = { texto, clave: nuevoId(), cuando: Date.now() };
      return { ...recado, repetido: contarLlegados?.(recado) };
    });
    if (!conversacion || !nuevos.length) return;
    const anteriores = enCamino.get(conversacion) ?? [];
    devueltos.delete(conversacion);
    redactar(conversacion, '');
    ponerEnCamino(conversacion, [...anteriores, ...nuevos]);
    caja.focus();
    if (!anteriores.length) await despachar(conversacion); // else it goes after them
  }

  function retomar(conversacion: string, haLlegado: (recado: Recado) => boolean | undefined): void {
    const [primero, ...demas] = enCamino.get(conversacion) ?? [];
    if (conversacion !== abierta || !primero || !interrumpidas.has(conversacion)) return;
    const llego = haLlegado(primero);
    if (llego === undefined) return;
    interrumpidas.delete(conversacion);
    ponerEnCamino(conversacion, llego ? demas : [primero, ...demas]);
    void despachar(conversacion);
  }

  function desistir(conversacion: string): void {
    if (interrumpidas.delete(conversacion)) devolverTodo(conversacion);
  }

  function insertar(texto: string): void {
    const conversacion = abierta;
    const antes = caja.value;
    if (texto && conversacion) {
      redactar(conversacion, texto);
      if (antes.trim() && antes !== texto)
        ofrecerDeshacer('Se cambió lo que habías escrito', () => redactar(conversacion, antes));
    }
    caja.focus();
  }

  formulario.addEventListener('submit', (evento) => {
    evento.preventDefault();
    void enviar();
  });
  caja.addEventListener('input', () => redactar(abierta, caja.value));
  caja.enterKeyHint = 'send'; // else people press it for a new line
  caja.addEventListener('keydown', (evento) => {
    if (evento.key !== 'Enter' || evento.shiftKey || evento.isComposing) return;
    evento.preventDefault();
    formulario.requestSubmit();
  });
  return {
    abrir(conversacion, mandarla) {
      abierta = conversacion;
      mandar = mandarla;
      caja.value = borradores.get(conversacion) ?? '';
      mostrar();
      if (!contarLlegados) retomar(conversacion, () => false);
      // A phone's keyboard would cover the letters. And who writes elsewhere as a link's conversation opens would send that.
      if (matchMedia('(pointer: coarse)').matches || document.activeElement?.matches(':read-write')) return;
      caja.focus();
      formulario.scrollIntoView({ block: 'nearest' });
    },
    insertar,
    devolver,
    enviar,
    retomar,
    desistir,
  };
}
