import { html } from 'lit-html';
import { icono } from '../../runtime/icono';
import type { Asignacion } from '../comun/datos/asignaciones';
import { verDetalleAsignacion } from './detalle';
import { abrirModalEditarAsignacion } from './editor/editor';
import { asignaciones } from './listas';
import { distintos } from './vistas/agrupar';

/** What a teacher gives, or who gives a subject; nothing while it is unknown. What has ended counts too. */
export function cargaDe(campo: 'idProfesor' | 'idMateria', id: string) {
  const filas = asignaciones.filas()?.filter((una) => una[campo] === id);
  return (
    filas && {
      filas,
      grupos: filas.length,
      materias: distintos(filas, 'idMateria').length,
      docentes: distintos(filas, 'profesor'),
    }
  );
}

/** Group by group, in the file of a teacher or a subject. What is pressed there closes the file first. */
export const listaDeCarga = (
  filas: readonly Asignacion[],
  titulo: (una: Asignacion) => string,
  cerrar: () => void,
) => html`
  <ul class="divide-y divide-line">${filas.map((una) => {
    const ir = (abrir: (id: string) => unknown) => () => {
      cerrar();
      abrir(una.id);
    };
    const cual = `${titulo(una)}, grupo ${una.grupo}`;
    return html`
      <li class="flex items-center gap-2 py-2">
        <span class="min-w-0 grow wrap-anywhere"><strong class="block">${titulo(una)}</strong>
          <span class="text-sm text-ink-2">Grupo: ${una.grupo} • Turno: ${una.turno || '-'} • ${una.horas} hrs</span></span>
        <button type="button" class="tesmor-btn" aria-label="Detalle de ${cual}" @click=${ir(verDetalleAsignacion)}>Detalle</button>
        <button type="button" class="tesmor-btn is-quiet is-icon" title="Editar" aria-label="Editar ${cual}"
          @click=${ir(abrirModalEditarAsignacion)}>${icono('edit')}</button>
      </li>`;
  })}</ul>`;
