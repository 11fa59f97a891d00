import { html, type TemplateResult } from 'lit-html';
import type { Alumno } from '../comun/datos/registro-alumno';
import { tarjeta } from '../comun/registro/tarjeta';

export const alumnoEncontrado = (alumno: Alumno, alElegir: () => void): TemplateResult =>
  tarjeta(
    {
      nombre: alumno.nombre,
      detalle: html`
        ${alumno.control && html`<span class="block text-sm">No. de control: <span class="num">${alumno.control}</span></span>`}
        ${alumno.grado && html`<span class="block text-sm text-ink-2">${alumno.grado} "${alumno.grupo}" (${alumno.turno})</span>`}`,
      estado: alumno.yaRegistrado ? 'Ya registrado' : undefined,
    },
    alElegir,
  );
