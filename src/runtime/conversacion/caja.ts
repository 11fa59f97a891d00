// Runs the box in which messages are written. A text belongs to the conversation that it was begun for, and goes once.
import { ofrecerDeshacer } from '../avisos/notificacion';
import { porId } from '../elementos';
import { guardarEnLaPestana, leerDeLaPestana } from '../en-la-pestana';
import { botonPrincipal } from '../formulario/formulario';
import { registroDe } from '../registro';

interface Caja {
  /** Shows what was begun for this conversation. */
  abrir(conversacion: string): void;
  /** Puts a ready-made text in place of what stands in the box. */
  insertar(texto: string): void;
  enviar(): Promise<void>;
}

/** Takes charge of the box. `mandar` sends to the open conversation, and tells whether the text may leave the box. */
export function prepararCaja(id: string, mandar: (texto: string) => Promise<boolean>): Caja {
  const caja = porId(id, HTMLTextAreaElement);
  const formulario = caja.form as HTMLFormElement;
  const boton = botonPrincipal(formulario);
  const guardados = `tesmor_borradores_${id}`;
  const borradores = new Map(Object.entries(registroDe(leerDeLaPestana(guardados)) as Record<string, string>));
  const enviandose = new Set<string>();
  let abierta = '';

  /** Keeps what was begun for the person's next pages, but for what is on its way. */
  const conservar = () =>
    guardarEnLaPestana(
      guardados,
      Object.fromEntries([...borradores].filter(([conversacion, texto]) => texto && !enviandose.has(conversacion))),
    );

  const redactar = (conversacion: string, texto: string) => {
    borradores.set(conversacion, texto);
    conservar();
    if (conversacion === abierta && caja.value !== texto) caja.value = texto;
  };
  const ponerBoton = () => {
    boton.disabled = enviandose.has(abierta);
  };

  /** Whether the person has begun something else meanwhile, such as a search: a slow line gives time for that. */
  const estaEnOtraParte = () => {
    const { activeElement: actual, body } = document;
    return actual !== body && !formulario.contains(actual);
  };

  async function enviar(): Promise<void> {
    const conversacion = abierta;
    const texto = caja.value.trim();
    if (!conversacion || !texto || enviandose.has(conversacion)) return;
    enviandose.add(conversacion);
    conservar();
    ponerBoton();
    try {
      const seFue = await mandar(texto);
      if (seFue && borradores.get(conversacion)?.trim() === texto) redactar(conversacion, '');
    } finally {
      enviandose.delete(conversacion);
      conservar();
      ponerBoton();
      if (conversacion === abierta && !estaEnOtraParte()) caja.focus();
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
    abrir(conversacion) {
      abierta = conversacion;
      caja.value = borradores.get(conversacion) ?? '';
      ponerBoton();
    },
    insertar,
    enviar,
  };
}
