import { html, type Markup } from './html';
import { conPermiso } from './permiso';

interface Pestana {
  /** Id of its panel. */
  id: string;
  idBoton: string;
  texto: string | Markup;
  contenido?: Markup;
  /** Permission without which nobody sees the tab; of several one is enough. */
  permiso?: string | readonly string[];
}

const boton = ({ id, idBoton, texto, permiso }: Pestana, lugar: number) => html`
<button type="button" role="tab" id="${idBoton}" aria-controls="${id}" aria-selected="${String(lugar === 0)}"${lugar > 0 && html` tabindex="-1"`}${permiso && conPermiso(permiso)}>${texto}</button>`;

const panel = ({ id, idBoton, contenido }: Pestana, lugar: number) => html`
<div role="tabpanel" id="${id}" aria-labelledby="${idBoton}"${lugar > 0 && html` class="hidden"`}>${contenido}</div>`;

/** The row of tabs alone, where something stands between it and the panels. */
export const filaDePestanas = (nombre: string, lista: readonly Pestana[], clase = ''): Markup => html`
<div class="tesmor-segments overflow-x-auto ${clase}" role="tablist" aria-label="${nombre}">${lista.map(boton)}</div>`;

export const panelesDePestanas = (lista: readonly Pestana[]): Markup => html`${lista.map(panel)}`;

/** Tabs with their panels, the first one open. The runtime answers their presses on every page. */
export const pestanas = (nombre: string, lista: readonly Pestana[]): Markup => html`
${filaDePestanas(nombre, lista, 'mb-4')}
${panelesDePestanas(lista)}`;
