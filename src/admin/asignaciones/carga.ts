import { html } from 'lit-html';
import { nombrarGrupoYTurno } from '../../runtime/formato/grado';
import { icono } from '../../runtime/icono';
import type { Asignacion } from '../comun/datos/asignaciones';
import { verDetalleAsignacion } from './detalle';
import { abrirModalEditarAsignacion } from './editor/editor';
import { asignaciones } from './listas';
import { insigniaDeSalvedad, vigentesDe } from './vigencia';
import { cuantosGrupos, distintos, siDistingue } from './vistas/agrupar';

/** Sums up a teacher's or a subject's load; nothing while it is unknown. What has ended is told apart. */
export function cargaDe(campo: 'idProfesor' | 'idMateria', id: string) {
  const filas = asignaciones.filas()?.filter((una) => una[campo] === id);
  if (!filas) return undefined;
  const vigentes = vigentesDe(filas);
  const deHoy = distintos(vigentes, 'profesor');
  const demas = filas.length - vigentes.length;
  return {
    filas,
    grupos: cuantosGrupos(vigentes),
    materias: distintos(vigentes, 'idMateria').length,
    docentes: distintos(filas, 'profesor').map((uno) => (deHoy.includes(uno) ? uno : `${uno} (no vigente)`)),
    /** Number of assignments that aren't current: "2 no vigentes". */
    salvedad: demas ? `${demas} no vigente${demas === 1 ? '' : 's'}` : '',
  };
}

/**
 * Lists a load group by group, in the file of a teacher or a subject. Whatever is pressed there closes the file first.
 */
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
    const grado = siDistingue('grado', una, filas);
    const cual = `${titulo(una)}, ${nombrarGrupoYTurno(una)}`;
    return html`
      <li class="flex items-center gap-2 py-2">
        <span class="min-w-0 grow wrap-anywhere"><strong>${titulo(una)}</strong> ${insigniaDeSalvedad(una)}
          <span class="block text-sm text-ink-2">${grado ? `${grado} • ` : ''}Grupo: ${una.grupo} • Turno: ${una.turno || '-'} • ${una.horas}&nbsp;hrs</span></span>
        <button type="button" class="tesmor-btn" aria-label="Detalle de ${cual}" @click=${ir(verDetalleAsignacion)}>Detalle</button>
        <button type="button" class="tesmor-btn is-quiet is-icon" title="Editar" aria-label="Editar ${cual}"
          @click=${ir(abrirModalEditarAsignacion)}>${icono('edit')}</button>
      </li>`;
  })}</ul>`;
