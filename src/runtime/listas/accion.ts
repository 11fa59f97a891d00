import { html, nothing, type TemplateResult } from 'lit-html';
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

/** A button of a row, for the column of `acciones`. */
export const accion = ({ icono: dibujo, texto, leyenda, permiso, inactiva, alPulsar }: Accion): TemplateResult => html`
  <button type="button" class="tesmor-btn is-quiet is-icon" title=${texto} aria-label=${leyenda}
    data-permission=${permiso ?? nothing} ?disabled=${inactiva} @click=${alPrimerClic(alPulsar)}>${icono(dibujo)}</button>`;
