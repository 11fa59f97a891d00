import { html, render } from 'lit-html';
import { fallo } from '../../../runtime/avisos/fallo';
import { vacio } from '../../../runtime/avisos/vacio';
import { escribir, porId } from '../../../runtime/elementos';
import { icono } from '../../../runtime/icono';
import type { Asignacion } from '../datos';
import { eleccion, esLaElegida } from '../eleccion';
import { elegir } from './eleccion-de-clase';

const tarjeta = (asignacion: Asignacion) => {
  const { Id_Materia: idMateria, Id_Grado: idGrado, Id_Grupo: idGrupo } = asignacion;
  const elegida = esLaElegida(asignacion, eleccion.filtros);
  return html`
    <button type="button" class="clase-card ${elegida ? 'selected' : ''}" aria-pressed=${elegida}
      @click=${() => elegir({ ...eleccion.filtros, idMateria, idGrado, idGrupo })}>
      <span class="flex flex-wrap items-center gap-x-2">
        <strong class="flex-[1_1_auto] max-w-full">${asignacion.NomMat}</strong>
        <span class="tesmor-badge ${elegida ? 'is-info' : ''}">${elegida ? icono('check') : ''}${elegida ? 'Seleccionada' : 'Activa'}</span>
      </span>
      <span class="flex flex-wrap gap-x-3"><b>Grupo ${asignacion.Grupo}</b><span>${asignacion.NomGrado}</span><span
        class="text-xs">${asignacion.Clave}</span></span>
    </button>`;
};

/** Draws a card for each assignment, in the server's order. */
export function renderizarTarjetasClases(): void {
  const { asignaciones } = eleccion.catalogos;
  escribir(
    'contador-clases',
    `${asignaciones.length} ${asignaciones.length === 1 ? 'clase activa' : 'clases activas'}`,
  );
  render(
    asignaciones.length
      ? asignaciones.map(tarjeta)
      : vacio({
          title: 'Sin clases',
          description: 'No tienes materias o grupos asignados activos en este ciclo escolar.',
        }),
    porId('tarjetas-clases'),
  );
}

/** Stands in place of the cards when nobody could say which classes there are. */
export function mostrarSinCatalogos(mensaje: string, alReintentar: () => void): void {
  render(fallo(mensaje, alReintentar), porId('tarjetas-clases'));
}
