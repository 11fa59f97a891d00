import { html, type TemplateResult } from 'lit-html';
import { icono } from '../../runtime/icono';
import type { Alumno } from '../comun/datos/registro-alumno';

const tarjeta = (alumno: Alumno, alElegir: (alumno: Alumno) => void) => html`
  <button type="button" class="grid w-full grid-cols-[auto_1fr] items-center gap-x-3 gap-y-2 p-3 text-start hover:bg-sunken sm:grid-cols-[auto_1fr_auto]" @click=${() => alElegir(alumno)}>
    <span class="contents text-xl ${alumno.yaRegistrado ? 'text-ink-3' : 'text-action'}">${icono('person')}</span>
    <span>
      <strong class="block">${alumno.nombre}</strong>
      <span class="block text-sm">No. de control: <span class="num">${alumno.control}</span></span>
      <span class="block text-sm text-ink-2">${alumno.grado} "${alumno.grupo}" (${alumno.turno})</span>
    </span>
    ${
      alumno.yaRegistrado
        ? html`<span class="tesmor-badge col-start-2 justify-self-start sm:col-start-3">Ya registrado</span>`
        : html`<span class="tesmor-btn col-start-2 px-3! sm:col-start-3">Elegir →</span>`
    }
  </button>`;

/** One card for each student found; the whole card is the button. */
export const tarjetas = (alumnos: Alumno[], alElegir: (alumno: Alumno) => void): TemplateResult[] =>
  alumnos.map((alumno) => tarjeta(alumno, alElegir));
