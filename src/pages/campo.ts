import { html, type Markup } from './html';

interface Campo {
  id: string;
  /** Stands above the control: what to fill in. */
  etiqueta: string;
  /** Under which name the form hands the value over, where that is not the id. */
  nombre?: string;
  ayuda?: string;
  /** What else the control has: `` html`required maxlength="18"` ``. With a `pattern` its `title` says what is expected. */
  atributos?: Markup;
  /** Choices in place of free text: value and text of each. */
  opciones?: readonly (readonly [valor: string, texto: string])[];
  /** Room for several lines. */
  largo?: boolean;
}

/** A field of a form, with room for its hint and for what is wrong with it. `prepararFormulario` of the runtime fills both. */
export function campo({ id, etiqueta, nombre = id, ayuda, atributos, opciones, largo }: Campo): Markup {
  const comunes = html`id="${id}" name="${nombre}" class="tesmor-input" aria-describedby="${ayuda && `${id}-ayuda `}${id}-error"${atributos && html` ${atributos}`}`;
  const control = opciones
    ? html`<select ${comunes}>${opciones.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select>`
    : largo
      ? html`<textarea ${comunes}></textarea>`
      : html`<input ${comunes}>`;
  return html`
<div class="tesmor-field"><label for="${id}">${etiqueta}</label>${control}${ayuda && html`<p id="${id}-ayuda" class="hint">${ayuda}</p>`}<p id="${id}-error" class="error"></p></div>`;
}
