// Reads an assistant's answer as data: what was written with marks becomes pieces, and never markup.
import { html } from 'lit-html';
import { type Enlace, enlace } from './enlaces';

export type Trozo =
  | string
  | { tipo: 'negrita' | 'cursiva' | 'codigo' | 'bloque'; dentro: Trozo[] }
  | { tipo: 'enlace'; enlace: Enlace; dentro: Trozo[] }
  /** Rows of cells. */
  | { tipo: 'tabla'; filas: Trozo[][][] };

/** A way of marking text. */
export interface Regla {
  /** Pattern with the flag `g`. */
  forma: RegExp;
  /** Makes a piece of a match; `leer` reads what stands inside of it. Without a piece it stays as it was written. */
  hacer(partes: string[], leer: (dentro: string) => Trozo[]): Trozo | undefined;
}

function primera(texto: string, desde: number, reglas: Regla[]) {
  const halladas = reglas.flatMap(({ forma, hacer }) => {
    forma.lastIndex = desde;
    const partes = forma.exec(texto);
    return partes?.[0] ? [{ partes, hacer }] : [];
  });
  return halladas.sort((una, otra) => una.partes.index - otra.partes.index)[0];
}

/** Reads a text by rules. Of several matches the one that begins earlier holds; at one place, the first rule's. */
export function leerTrozos(texto: string, reglas: Regla[]): Trozo[] {
  const trozos: Trozo[] = [];
  let leido = 0;
  let hallada = primera(texto, 0, reglas);
  while (hallada) {
    const { partes, hacer } = hallada;
    const trozo = hacer(partes, (dentro) => leerTrozos(dentro, reglas));
    if (trozo !== undefined) {
      trozos.push(texto.slice(leido, partes.index), trozo);
      leido = partes.index + partes[0].length;
    }
    hallada = primera(texto, Math.max(leido, partes.index + 1), reglas);
  }
  return [...trozos, texto.slice(leido)].filter((trozo) => trozo !== '');
}

/** Draws pieces. `clase` is the look of links to our own pages. */
export const verTrozos = (trozos: Trozo[], clase?: string): unknown => trozos.map((trozo) => verTrozo(trozo, clase));

function verTrozo(trozo: Trozo, clase?: string): unknown {
  if (typeof trozo === 'string') return trozo;
  if (trozo.tipo === 'tabla') return tabla(trozo.filas, clase);
  const dentro = verTrozos(trozo.dentro, clase);
  switch (trozo.tipo) {
    case 'negrita':
      return html`<strong>${dentro}</strong>`;
    case 'cursiva':
      return html`<em>${dentro}</em>`;
    case 'codigo':
      return html`<code>${dentro}</code>`;
    case 'bloque':
      return html`<pre>${dentro}</pre>`;
    case 'enlace':
      return enlace(trozo.enlace, dentro, clase);
  }
}

const tabla = (
  filas: Trozo[][][],
  clase?: string,
) => html`<div class="overflow-x-auto" tabindex="0"><table class="w-full text-sm [&_td]:border [&_td]:border-line [&_td]:px-2 [&_td]:py-1"><tbody>
  ${filas.map((celdas) => html`<tr>${celdas.map((celda) => html`<td>${verTrozos(celda, clase)}</td>`)}</tr>`)}
</tbody></table></div>`;
