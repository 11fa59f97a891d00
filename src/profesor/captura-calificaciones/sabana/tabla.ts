import { html, render } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import { porPartes } from '../../../runtime/listas/por-partes';
import { ACREDITA, escribirCalificacion } from '../../comun/calificacion';
import { type Actividad, activas } from '../../comun/datos/calificaciones/actividades';
import { type AlumnoCalificado, puntosEn } from '../../comun/datos/calificaciones/alumnos';
import { enLugarDeLaClase } from '../clases/carga';
import { claseCargada } from '../clases/clase-cargada';
import { acreditaActividad } from '../notas/acreditar';
import { nivelSep } from '../notas/nivel-sep';

const SIN_DATOS = vacio({
  icon: icono('assignment'),
  title: 'Sin datos de calificaciones consolidadas',
  description: 'Captura las calificaciones en la pestaña "Calificación rápida de parcial".',
});

const tono = (acredita: boolean) => (acredita ? 'is-aprobada' : 'is-reprobada');

function celdaDeActividad(alumno: AlumnoCalificado, actividad: Actividad) {
  const { nombre, valorMaximo: maximo } = actividad;
  const puntos = puntosEn(alumno, actividad);
  return html`<td class="num ${puntos === undefined ? '' : tono(acreditaActividad(puntos, maximo))}"
    data-label="${nombre} (${maximo}p)">${puntos ?? '--'}</td>`;
}

const fila = (alumno: AlumnoCalificado, lugar: number, actividades: Actividad[]) => {
  const { nombre, control, final } = alumno;
  const { clase, siglas, texto } = nivelSep(final);
  return html`
    <tr>
      <td class="key">${lugar + 1}</td>
      <td class="name">${nombre}<span class="control">${control}</span></td>
      ${actividades.map((actividad) => celdaDeActividad(alumno, actividad))}
      <td class="final ${tono(final !== undefined && final >= ACREDITA)}">${escribirCalificacion(final) || '--'}</td>
      <td class="nivel"><span class="sep-badge ${clase}" title=${texto}>${siglas}</span></td>
    </tr>`;
};

const titulo = ({ nombre, tipo, valorMaximo }: Actividad) =>
  html`<th class="num">${nombre}<span>${tipo} (${valorMaximo}p)</span></th>`;

/** Draws the saved grades: each student's activities, final grade and level on the official scale. */
export function dibujarSabana(): void {
  const clase = claseCargada();
  const actividades = activas(clase?.actividades ?? []);
  render(
    clase?.alumnos.length
      ? html`
          <table class="tesmor-table is-wide tabla-sabana">
            <thead><tr>
              <th class="key">#</th><th class="name">Alumno</th>${actividades.map(titulo)}<th>Parcial final</th><th>Nivel SEP</th>
            </tr></thead>
            <tbody>${porPartes(
              clase.alumnos,
              ({ id }) => id,
              (alumno, lugar) => fila(alumno, lugar, actividades),
            )}</tbody>
          </table>`
      : clase
        ? SIN_DATOS
        : enLugarDeLaClase(SIN_DATOS),
    porId('tabla-sabana'),
  );
}
