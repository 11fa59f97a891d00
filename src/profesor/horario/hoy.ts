import { html } from 'lit-html';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { minutosDelDia } from '../../runtime/formato/hora';
import { icono } from '../../runtime/icono';
import type { ClaseSemanal } from '../comun/datos/horario';
import { diaDeHoy } from './dias-de-clase';
import { filaDeClase } from './fila';
import { coloresDe, detalleDe, porHora, tieneHoras } from './resumen';

/** Gives today's classes by hour, the current one and, while there is one, the next. */
export function clasesDeHoy(clases: ClaseSemanal[], ahora = enLaEscuela()) {
  const hoy = diaDeHoy(ahora);
  const deHoy = porHora(clases.filter(({ dia }) => dia === hoy));
  const minuto = minutosDelDia(ahora);
  const actual = deHoy
    .filter((clase) => tieneHoras(clase) && minutosDelDia(clase.inicio) <= minuto && minuto < minutosDelDia(clase.fin))
    .at(-1);
  const siguiente = actual && deHoy.find(({ inicio }) => minutosDelDia(inicio) > minuto);
  return { deHoy, actual, siguiente };
}

const EN_CURSO = html`<span class="tesmor-badge is-ok is-strong"><span class="tesmor-dot"></span>En curso</span>`;
const SIGUIENTE = html`<span class="tesmor-badge is-info">Siguiente</span>`;

export function dibujarHoy(clases: ClaseSemanal[]) {
  const { deHoy, actual, siguiente } = clasesDeHoy(clases);
  const colorDe = coloresDe(clases);
  const fila = (clase: ClaseSemanal, lugar: number) =>
    filaDeClase({
      clase,
      lugar,
      color: colorDe(clase.materia),
      detalle: detalleDe(clase, clase.turno === 'Sin turno' ? '' : clase.turno, ' · '),
      insignia: clase === actual ? EN_CURSO : clase === siguiente ? SIGUIENTE : '',
      enCurso: clase === actual,
    });
  return html`
    <section class="tesmor-card is-list overflow-hidden" aria-labelledby="titulo-hoy">
      <header class="titulo"><h2 id="titulo-hoy">Clases de hoy</h2></header>
      ${
        deHoy.length
          ? html`<ul class="tesmor-register de-hoy">${deHoy.map(fila)}</ul>`
          : html`<p class="sin-clases">${icono('event_note')}No tienes clases hoy</p>`
      }
    </section>`;
}
