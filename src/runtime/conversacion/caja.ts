// Runs the box in which messages are written. A text belongs to the conversation that it was begun for, and goes once.
// It leaves the box at once, so that the next one can be written; those of a conversation go in their order.
import { ofrecerDeshacer } from '../avisos/notificacion';
import { porId } from '../elementos';
import { guardarEnLaPestana, leerDeLaPestana } from '../en-la-pestana';
import { registroDe } from '../registro';

/** Sends a text, and tells whether it may stay out of the box. */
type Mandar = (texto: string) => Promise<boolean>;

interface Caja {
  /** Shows what was begun for this conversation, whose texts `mandar` sends from now on. */
  abrir(conversacion: string, mandar: Mandar): void;
  /** Puts a ready-made text in place of what stands in the box. */
  insertar(texto: string): void;
  enviar(): Promise<void>;
}

const enLineas = (...textos: string[]) => textos.filter(Boolean).join('\n');

/** Takes charge of the box. `mostrarEnCamino` gets the open conversation's texts that have left it and not yet arrived. */
export function prepararCaja(id: string, mostrarEnCamino: (textos: readonly string[]) => unknown = () => {}): Caja {
  const caja = porId(id, HTMLTextAreaElement);
  const formulario = caja.form as HTMLFormElement;
  const guardados = `tesmor_borradores_${id}`;
  const borradores = new Map(Object.entries(registroDe(leerDeLaPestana(guardados)) as Record<string, string>));
  /** Texts that have left the box, by conversation. The first of each is being sent. */
  const enCamino = new Map<string, readonly string[]>();
  /** Texts that came back into the box, by conversation. */
  const devueltos = new Map<string, readonly string[]>();
  let abierta = '';
  let mandar: Mandar = async () => false;

  /** Keeps what was begun for the person's next pages, but for what is being sent. */
  const conservar = () => {
    const sinSalir = [...borradores].map(([conversacion, texto]) => [
      conversacion,
      enLineas(...(enCamino.get(conversacion) ?? []).slice(1), texto),
    ]);
    guardarEnLaPestana(guardados, Object.fromEntries(sinSalir.filter(([, texto]) => texto)));
  };

  const redactar = (conversacion: string, texto: string) => {
    borradores.set(conversacion, texto);
    conservar();
    if (conversacion === abierta && caja.value !== texto) caja.value = texto;
  };

  const ponerEnCamino = (conversacion: string, textos: readonly string[]) => {
    enCamino.set(conversacion, textos);
    conservar();
    if (conversacion === abierta) mostrarEnCamino(textos);
  };

  /** Puts what didn't go back into the box, with what waited for it, above what was typed since. */
  function devolver(conversacion: string): void {
    const textos = enCamino.get(conversacion) ?? [];
    devueltos.set(conversacion, textos);
    ponerEnCamino(conversacion, []);
    redactar(conversacion, enLineas(...textos, borradores.get(conversacion) ?? ''));
  }

  /**
   * Gives the messages in the box: what came back and was left as it was goes again by itself. Else one that has arrived
   * although its answer got lost would not be known again.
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

  async function enviar(): Promise<void> {
    const conversacion = abierta;
    const mandarEste = mandar;
    const nuevos = escritos();
    if (!conversacion || !nuevos.length) return;
    const anteriores = enCamino.get(conversacion) ?? [];
    devueltos.delete(conversacion);
    redactar(conversacion, '');
    ponerEnCamino(conversacion, [...anteriores, ...nuevos]);
    caja.focus();
    if (anteriores.length) return; // it goes after them
    for (let [texto] = nuevos; texto; [texto] = enCamino.get(conversacion) ?? []) {
      let seFue = false;
      try {
        seFue = await mandarEste(texto);
      } finally {
        if (seFue) ponerEnCamino(conversacion, (enCamino.get(conversacion) ?? []).slice(1));
        else devolver(conversacion);
      }
    }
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
      mostrarEnCamino(enCamino.get(conversacion) ?? []);
    },
    insertar,
    enviar,
  };
}
