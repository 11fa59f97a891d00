import { html, type TemplateResult } from 'lit-html';
import { escribirHora, horaDeMinutos } from '../../../runtime/formato/hora-escolar';
import { icono } from '../../../runtime/icono';
import { accion } from '../../../runtime/listas/accion';
import type { HorarioClase, Semana } from '../../comun/datos/horarios-clases';
import { DIAS, diasDe } from '../../comun/horarios/dias';
import { type Celda, celdasDe, horasDe } from './semana';

export interface AccionesDeCelda {
  ajustar: (clase: HorarioClase) => unknown;
  editar: (clase: HorarioClase) => unknown;
  eliminar: (clase: HorarioClase) => unknown;
  /** Adds a class in an empty hour. */
  asignar: (dia: string, inicio: string, fin: string) => unknown;
}

const enPunto = (hora: number) => horaDeMinutos(hora * 60);

function tarjeta(clase: HorarioClase, { ajustar, editar, eliminar }: AccionesDeCelda) {
  const { materia, ciclo, profesor, aula, dia, inicio, fin } = clase;
  const cual = `${materia}, ${dia} ${escribirHora(inicio)}`;
  return html`
    <article class="clase">
      <b title=${materia}>${materia}</b>
      <span>${escribirHora(inicio)} - ${escribirHora(fin)}</span>
      ${ciclo && html`<span>${ciclo}</span>`}
      <span title=${profesor}>${icono('person')}${profesor}</span>
      <span>${aula || 'Aula S/A'}</span>
      <div>
        ${accion({ icono: 'alarm', texto: 'Ajuste temporal (adelanto/atraso)', leyenda: `Ajuste temporal: ${cual}`, alPulsar: () => ajustar(clase) })}
        ${accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar: ${cual}`, alPulsar: () => editar(clase) })}
        ${accion({ icono: 'delete', texto: 'Eliminar', leyenda: `Eliminar: ${cual}`, alPulsar: () => eliminar(clase) })}
      </div>
    </article>`;
}

const sigue = ({ materia, fin }: HorarioClase) => html`<p class="sigue">${materia}, hasta las ${escribirHora(fin)}</p>`;

function celda({ dia, empiezan, siguen }: Celda, hora: number, acciones: AccionesDeCelda) {
  if (empiezan.length || siguen.length)
    return html`<td>${siguen.map(sigue)}${empiezan.map((clase) => tarjeta(clase, acciones))}</td>`;
  if (!DIAS.some((uno) => uno === dia)) return html`<td></td>`; // the form doesn't offer that day
  const [inicio, fin] = [enPunto(hora), enPunto(hora + 1)] as const;
  return html`
    <td><button type="button" class="libre" aria-label="Asignar clase el ${dia.toLowerCase()} a las ${inicio}"
      @click=${() => acciones.asignar(dia, inicio, fin)}>${icono('add')}Asignar</button></td>`;
}

/** Draws the week of a class: a row for each hour, a column for each day. */
export const matriz = (semana: Semana, turno: string, acciones: AccionesDeCelda): TemplateResult => html`
  <div class="semana" tabindex="0" role="region" aria-label="Horario semanal">
    <table>
      <thead><tr><th scope="col">Hora</th>${diasDe(semana.clases).map((dia) => html`<th scope="col">${dia}</th>`)}</tr></thead>
      <tbody>${horasDe(semana, turno).map(
        (hora) => html`
          <tr><th scope="row">${enPunto(hora)} - ${horaDeMinutos(((hora + 1) % 24) * 60)}</th>
            ${celdasDe(semana.clases, hora).map((una) => celda(una, hora, acciones))}</tr>`,
      )}</tbody>
    </table>
  </div>`;
