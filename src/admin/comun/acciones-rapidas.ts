import type { Icono } from '../../estilos/iconos';
import { html, type Markup } from '../../pages/html';
import { icono } from '../../pages/icono';

interface AccionRapida {
  /** Attributes by which the screen's script finds the button. */
  atributos: Markup;
  icono: Icono;
  texto: string;
  detalle: string;
}

/** A few large buttons, each with a line that says more. */
export const accionesRapidas = (acciones: AccionRapida[]): Markup => html`
<div class="acciones-rapidas">${acciones.map(
  ({ atributos, icono: dibujo, texto, detalle }) => html`
<button type="button" ${atributos} class="tesmor-btn">${icono(dibujo)}<span><strong>${texto}</strong><small>${detalle}</small></span></button>`,
)}
</div>`;
