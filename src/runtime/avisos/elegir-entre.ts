// Asks what only a person can know. No answer is the main one: each says what is meant, and what there will be afterwards.
import { html, type TemplateResult } from 'lit-html';
import Swal from 'sweetalert2';
import { abrirDialogo } from './dialogo';

export interface Respuesta<Valor> {
  valor: Valor;
  /** What the person means: "La semana completa". */
  significa: string;
  /** What there will be afterwards: "quedan 32 clases, sin las otras 3". */
  resulta: string;
  /** It stands there to say why it can't be chosen. */
  cerrada?: boolean;
}

interface Eleccion<Valor> {
  titulo: string;
  contenido: TemplateResult | string;
  respuestas: readonly Respuesta<Valor>[];
  cancelar?: string;
}

/**
 * Gives the answer that was pressed, nothing when the person leaves the question. The focus stands on the text, so that
 * Enter, pressed in haste, decides nothing; Tab reaches the answers.
 */
export async function elegirEntre<Valor>(pregunta: Eleccion<Valor>): Promise<Valor | undefined> {
  const { titulo, contenido, respuestas, cancelar = 'Cancelar' } = pregunta;
  let elegida: Valor | undefined;
  const elegir = (valor: Valor) => {
    elegida = valor;
    Swal.clickConfirm();
  };
  const boton = ({ valor, significa, resulta, cerrada = false }: Respuesta<Valor>) => html`
    <button type="button" class="tesmor-btn flex-col items-start gap-0.5 py-2.5 text-start ${cerrada ? 'border-dashed border-line opacity-100' : ''}"
      aria-disabled=${cerrada} @click=${() => cerrada || elegir(valor)}>
      <b class="text-base">${significa}</b><span class="font-normal text-ink-2">${resulta}</span></button>`;
  await abrirDialogo({
    titulo,
    contenido: html`<div tabindex="-1" autofocus class="outline-none">${contenido}</div>
      <div class="mt-4 grid gap-3">${respuestas.map(boton)}</div>`,
    confirmar: false,
    cancelar,
  });
  return elegida;
}
