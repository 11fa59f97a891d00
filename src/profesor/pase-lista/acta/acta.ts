import { html, render } from 'lit-html';
import { escribir, porId } from '../../../runtime/elementos';
import { SIN_HORA } from '../../../runtime/formato/hora';
import { MARCA_EN_PALABRAS } from '../../comun/asistencia';
import type { Alumno } from '../../comun/datos/alumnos';
import { textoGradoYGrupo, textoHorario } from '../../comun/datos/clases';
import { fechaConDia } from '../../comun/horas';
import { estadoDe, state } from '../estado';
import { alumnosPorNumero } from '../filas/orden';
import { totales } from './totales';

const fila = (alumno: Alumno, i: number) => {
  const estado = estadoDe(alumno);
  return html`
    <tr>
      <td>${alumno.numeroDeLista || i + 1}</td>
      <td>${alumno.control}</td>
      <td>${alumno.nombre}</td>
      <td>${estado ? MARCA_EN_PALABRAS[estado] : '—'}</td>
    </tr>`;
};

const lista = () => html`
  <table>
    <thead><tr><th>No.</th><th>Matrícula</th><th>Alumno</th><th>Asistencia</th></tr></thead>
    <tbody>${alumnosPorNumero().map(fila)}</tbody>
  </table>
  <p>${totales().map(([titulo, cuantos]) => html`<span>${titulo}: <b>${cuantos}</b></span>`)}</p>`;

/** Fills the printed record with the open class. */
export function prepararActa(): void {
  const clase = state.claseSeleccionada;
  if (!clase) return;
  const docente = clase.profesor || state.profesorNombre || 'Docente titular';
  const horario = textoHorario(clase);
  escribir('print-fecha', fechaConDia(state.fechaSeleccionada));
  escribir('print-horario', horario.includes(SIN_HORA) ? '—' : horario);
  escribir('print-materia', clase.materia);
  escribir('print-grupo', `${textoGradoYGrupo(clase) || '—'} (Aula ${clase.aula || '—'})`);
  escribir('print-docente', docente);
  escribir('print-docente-firma', docente);
  render(lista(), porId('acta-alumnos'));
}
