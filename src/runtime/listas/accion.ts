import { html, nothing, type TemplateResult } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import type { Icono } from '../../estilos/iconos';
import { icono } from '../icono';
import { alPrimerClic } from '../segundo-clic';

interface Accion {
  icono: Icono;
  /** Name of what the button does: "Editar". */
  texto: string;
  /** The name with whom it concerns, for those who hear the page: "Editar a AGUILAR REYES MARÍA JOSÉ". */
  leyenda: string;
  /** Permission without which nobody sees the button. */
  permiso?: string;
  /** Disables it: this row has nothing that it could be done to. */
  inactiva?: boolean;
  alPulsar: () => unknown;
}

const boton = ({ icono: dibujo, texto, leyenda, permiso, inactiva, alPulsar }: Accion) => html`
  <button type="button" class="tesmor-btn is-quiet is-icon" title=${texto} aria-label=${leyenda}
    data-permission=${permiso ?? nothing} ?disabled=${inactiva} @click=${alPrimerClic(alPulsar)}>${icono(dibujo)}</button>`;

/**
 * A button of a row, for the column of `acciones`. With another `texto` it is another button: who has pressed "Desactivar"
 * with the mouse, and reads on with the space bar, would press "Activar".
 */
export const accion = (una: Accion): TemplateResult => html`${repeat([una], ({ texto }) => texto, boton)}`;
