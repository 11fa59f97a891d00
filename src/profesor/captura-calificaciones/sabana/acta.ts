import { html, nothing, render } from 'lit-html';
import { porId } from '../../../runtime/elementos';
import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearFecha } from '../../../runtime/formato/fecha';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { nombrarGrupo } from '../../../runtime/formato/grado';
import { imprimir } from '../../../runtime/impresion';
import { nombreDelProfesor } from '../../../runtime/sesion/profesor-actual';
import { escribirCalificacion } from '../../comun/calificacion';
import type { AlumnoCalificado } from '../../comun/datos/calificaciones/alumnos';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { eleccion } from '../clases/eleccion';
import { nivelSep } from '../notas/nivel-sep';

const fila = (alumno: AlumnoCalificado, lugar: number) => {
  const { siglas, texto } = nivelSep(alumno.final);
  return html`
    <tr>
      <td>${lugar + 1}</td>
      <td><span>${alumno.nombre}</span></td>
      <td>${alumno.control}</td>
      <td><b>${escribirCalificacion(alumno.final) || '--'}</b></td>
      <td>${siglas} (${texto})</td>
      <td>${alumno.observaciones}</td>
    </tr>`;
};

const mesYAno = formatoDeDia('MMM yyyy', '');

/** Names the period with the class and the month in which it began: others are called alike, in other groups and years. */
export function periodoYGrupo(clase: ClaseCargada): string {
  const inicio = eleccion.catalogos.periodos.find(({ id }) => id === clase.idPeriodo)?.inicio ?? '';
  return [clase.periodo, mesYAno(inicio), nombrarGrupo(clase)].filter(Boolean).join(', ');
}

const acta = (clase: ClaseCargada) => html`
  <h1>Acta de evaluación oficial de calificaciones</h1>
  <p><span><b>Materia:</b> ${clase.materia}</span>|<span><b>Periodo:</b> ${periodoYGrupo(clase)}</span></p>
  <p><span><b>Profesor:</b> ${nombreDelProfesor()}</span>|<span><b>Fecha:</b> ${formatearFecha(enLaEscuela())}</span></p>
  <table>
    <thead><tr>
      <th>#</th><th>Nombre del alumno</th><th>No. de control</th><th>Calificación</th><th>Nivel SEP</th><th>Observaciones</th>
    </tr></thead>
    <tbody>${clase.alumnos.map(fila)}</tbody>
  </table>`;

function dibujarActa(): void {
  const clase = claseCargada();
  render(clase ? acta(clase) : nothing, porId('acta'));
}

export function imprimirActa(clase: ClaseCargada): void {
  dibujarActa();
  imprimir('Acta de calificaciones', clase.materia, nombrarGrupo(clase), clase.periodo);
}

/** Has the official record ready whenever the page is printed, also from the browser's own menu. */
export const prepararActa = (): void => addEventListener('beforeprint', dibujarActa);
