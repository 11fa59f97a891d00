/*
 * Fills the place of the class cards, and a counter, from the assignments in the catalogue. One
 * module variable decides what is seen: while it holds a template, that stands where the cards
 * would be, and it starts as a loading notice. Setting it draws nothing by itself, so a drawing
 * has to follow before the page shows the change. A press on a card only hands its ids to
 * `elegir`.
 */
import { html, render, type TemplateResult } from 'lit-html';
import { cargando } from '../../../runtime/avisos/carga';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { decirGrupo } from '../../../runtime/formato/grado';
import { pluralizar } from '../../../runtime/formato/texto';
import { icono } from '../../../runtime/icono';
import type { Asignacion } from '../../comun/datos/calificaciones/clases';
import { eleccion, esLaElegida } from './eleccion';
import { elegir } from './eleccion-de-clase';

const tarjeta = (asignacion: Asignacion) => {
  const { idMateria, idGrado, idGrupo } = asignacion;
  const elegida = esLaElegida(asignacion, eleccion.filtros);
  return html`
    <button type="button" class="clase-card ${elegida ? 'selected' : ''}" aria-pressed=${elegida}
      @click=${() => elegir({ idMateria, idGrado, idGrupo })}>
      <span class="flex flex-wrap items-center gap-x-2">
        <strong class="flex-[1_1_auto] max-w-full">${asignacion.materia}</strong>
        <span class="tesmor-badge ${elegida ? 'is-info' : ''}">${elegida ? icono('check') : ''}${elegida ? 'Seleccionada' : 'Activa'}</span>
      </span>
      <span class="flex flex-wrap gap-x-3"><b>${decirGrupo(asignacion.grupo)}</b><span>${asignacion.grado}</span><span
        class="text-xs">${asignacion.clave}</span></span>
    </button>`;
};

const SIN_CLASES = vacio({
  title: 'Sin clases',
  description: 'No tienes materias o grupos asignados activos en este ciclo escolar.',
});

/**
 * Undefined means that the assignments are known, be they many or none.
 */
let enSuLugar: TemplateResult | undefined = cargando(2, 'Cargando clases...');

/** Puts this where the cards go, while nobody can say which classes there are. */
export function ponerEnLugarDeLasClases(contenido?: TemplateResult): void {
  enSuLugar = contenido;
}

/** Draws a card for each assignment, in the server's order. */
export function dibujarClases(): void {
  // Read on each drawing and not kept, since `eleccion.catalogos` is replaced as a whole when the
  // types are read again.
  const { asignaciones } = eleccion.catalogos;
  const cuantas = asignaciones.length;
  escribir('contador-clases', pluralizar(cuantas, 'clase activa', 'clases activas'));
  // What stands in for the cards wins even over known assignments. Without it, an empty list gives
  // the notice that there are no classes.
  render(enSuLugar ?? (cuantas ? asignaciones.map(tarjeta) : SIN_CLASES), porId('tarjetas-clases'));
}
