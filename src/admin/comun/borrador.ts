import { html, type TemplateResult } from 'lit-html';
import { porId } from '../../runtime/elementos';

type Campo = HTMLInputElement | HTMLSelectElement | HTMLTextAreaElement;
export type Opciones = readonly (readonly [valor: string, texto: string])[];

/**
 * Prepares the fields of a dialog that writes to people. What was written and chosen in them is there again when it
 * opens the next time, until it has been sent: neither a refusal nor Escape loses it, and no text gets another
 * recipient.
 */
export function prepararBorrador() {
  const escrito = new Map<string, string>();
  const anotar = ({ currentTarget }: Event) => {
    const { id, value } = currentTarget as Campo;
    escrito.set(id, value);
  };
  const con = (id: string, etiqueta: string, campo: TemplateResult) =>
    html`<div class="tesmor-field mb-3 text-start"><label for=${id}>${etiqueta}</label>${campo}</div>`;
  return {
    lista: (id: string, etiqueta: string, opciones: Opciones) =>
      con(
        id,
        etiqueta,
        html`<select id=${id} class="tesmor-input" @input=${anotar}>${opciones.map(
          ([valor, texto]) => html`<option value=${valor} .selected=${valor === escrito.get(id)}>${texto}</option>`,
        )}</select>`,
      ),
    linea: (id: string, etiqueta: string, ejemplo: string) =>
      con(
        id,
        etiqueta,
        html`<input id=${id} class="tesmor-input" placeholder=${ejemplo} autocomplete="off" .value=${escrito.get(id) ?? ''} @input=${anotar}>`,
      ),
    texto: (id: string, etiqueta: string, ejemplo: string) =>
      con(
        id,
        etiqueta,
        html`<textarea id=${id} class="tesmor-input" rows="3" placeholder=${ejemplo} .value=${escrito.get(id) ?? ''} @input=${anotar}></textarea>`,
      ),
    olvidar: () => escrito.clear(),
  };
}

export type Borrador = ReturnType<typeof prepararBorrador>;

/** Reads a field of the open dialog. Where it is empty, `necesario` is the reason that keeps the dialog open. */
export function leerCampo(id: string, necesario?: string): string {
  const valor = (porId(id) as Campo).value.trim();
  if (!valor && necesario) throw new Error(necesario);
  return valor;
}
