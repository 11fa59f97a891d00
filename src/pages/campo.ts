import { describirLimites, type Limites } from '../runtime/archivos';
import { html, type Markup } from './html';
import { icono } from './icono';

interface Etiquetado {
  id: string;
  /** Stands above the control: what to fill in. */
  etiqueta: string;
  /** Name under which the form hands the value over, where that is not the id. */
  nombre?: string;
  ayuda?: string;
  /** Part of a section's width that it takes, where there is room for that; without it, all. */
  ancho?: 'medio' | 'tercio';
}

interface Campo extends Etiquetado {
  /** Further attributes: `` html`required maxlength="18"` ``. With a `pattern`, `title` says what is expected. */
  atributos?: Markup;
  /** Choices in place of free text: value and text of each. */
  opciones?: readonly (readonly [valor: string, texto: string])[];
  /** Room for several lines. */
  largo?: boolean;
}

interface CampoArchivo extends Omit<Etiquetado, 'ayuda'>, Limites {
  obligatorio?: boolean;
  /** Stands in the field while it is empty. */
  invita?: string;
}

const ANCHOS = { medio: ' is-half', tercio: ' is-third' };

const conEtiqueta = ({ id, etiqueta, ayuda, ancho }: Etiquetado, control: Markup): Markup => html`
<div class="tesmor-field${ancho && ANCHOS[ancho]}"><label for="${id}">${etiqueta}</label>${control}${ayuda && html`<p id="${id}-ayuda" class="hint">${ayuda}</p>`}<p id="${id}-error" class="error"></p></div>`;

const atributosDe = ({ id, nombre = id, ayuda }: Etiquetado) =>
  html`id="${id}" name="${nombre}" aria-describedby="${ayuda && `${id}-ayuda `}${id}-error"`;

/** A field of a form, with its hint, and a line in which `prepararFormulario` says what is wrong with it. */
export function campo({ atributos, opciones, largo, ...comun }: Campo): Markup {
  const suyos = html`${atributosDe(comun)} class="tesmor-input"${atributos && html` ${atributos}`}`;
  const control = opciones
    ? html`<select ${suyos}>${opciones.map(([valor, texto]) => html`<option value="${valor}">${texto}</option>`)}</select>`
    : largo
      ? html`<textarea ${suyos}></textarea>`
      : html`<input ${suyos}>`;
  return conEtiqueta(comun, control);
}

/** A file to hand over, chosen or dropped here. What goes beyond its limits is refused in words. */
export function campoArchivo({
  tipos,
  maximoMb,
  obligatorio,
  invita = 'Elige un archivo o arrástralo aquí',
  ...comun
}: CampoArchivo): Markup {
  const conAyuda = { ...comun, ayuda: describirLimites({ tipos, maximoMb }) };
  const admite = tipos.map((tipo) => `.${tipo}`).join();
  return conEtiqueta(
    conAyuda,
    html`<div class="tesmor-drop">${icono('upload_file')}<span class="prompt">${invita}</span><span class="chosen"></span>
<input type="file" ${atributosDe(conAyuda)} accept="${admite}" data-maximo-mb="${maximoMb}"${obligatorio && html` required`}>
<button type="button" class="tesmor-btn is-quiet is-icon" data-quitar-archivo aria-label="Quitar el archivo">${icono('close')}</button></div>`,
  );
}

export const casilla = ({
  id,
  nombre = id,
  etiqueta,
  ayuda,
  marcada,
}: Omit<Etiquetado, 'ancho'> & { marcada?: boolean }): Markup => html`
<div><label class="flex min-h-11 items-center gap-3"><input type="checkbox" id="${id}" name="${nombre}" class="tesmor-check"${ayuda && html` aria-describedby="${id}-ayuda"`}${marcada && html` checked`}>${etiqueta}</label>${ayuda && html`<p id="${id}-ayuda" class="pl-8.5 text-xs text-ink-2">${ayuda}</p>`}</div>`;

/** Fields that belong together. A long form consists of several sections. */
export const seccion = (titulo: string, campos: Markup[]): Markup => html`
<fieldset class="tesmor-section"><legend>${titulo}</legend>
<div>${campos}
</div></fieldset>`;
