import { html, render } from 'lit-html';
import { decirError } from '../../../runtime/avisos/decir-error';
import { dato } from '../../../runtime/dato';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { insignia } from '../../../runtime/insignia';
import { estaActivo, type Profesor } from '../../comun/datos/profesores';
import { circuloDe } from '../../comun/iniciales';
import { cargaDe, listaDeCarga } from '../carga';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { conId, profesores } from '../listas';
import { abrirModalEditarProfesor } from './alta';
import { eliminarProfesor, reactivarProfesor } from './baja';

const ID = 'modal-detalle-profesor';

export const cerrarModalDetalleProfesor = (): void => prepararPanel(ID).cerrar();

function materiasDe({ id }: Profesor) {
  const { filas } = cargaDe('idProfesor', id) ?? {};
  if (!filas) return html`<p>Error al cargar los datos</p>`;
  return html`
    <h3 class="mt-6 flex items-baseline justify-between gap-2">Materias y grupos impartidos
      <span class="text-sm font-normal text-ink-2">${filas.length} asignación(es)</span></h3>
    ${
      filas.length
        ? listaDeCarga(filas, ({ materia }) => materia || 'Materia', cerrarModalDetalleProfesor)
        : html`<p class="text-ink-2">Este profesor no tiene materias asignadas actualmente.</p>`
    }`;
}

const contenido = (uno: Profesor, nombre: string) => html`
  <div class="mb-4 flex flex-wrap items-center gap-3">
    ${circuloDe(nombre)}
    <p class="min-w-0 grow text-sm text-ink-2">ID: ${uno.id}<br>No. Emp: ${uno.numero || 'S/N'}</p>
    ${estaActivo(uno) ? insignia('ACTIVO', 'ok') : insignia('INACTIVO', 'bad')}
  </div>
  <dl class="grid grid-cols-2 gap-4">
    ${dato('Teléfono', uno.telefono || 'Sin teléfono')}${dato('Correo', uno.correo || 'Sin correo registrado')}
    ${dato('CURP', uno.curp || 'Sin CURP registrada')}${dato('RFC', uno.rfc || 'Sin RFC registrado')}
  </dl>
  ${materiasDe(uno)}`;

const pie = (uno: Profesor) => {
  const despuesDeCerrar = (abrir: () => unknown) => () => {
    cerrarModalDetalleProfesor();
    abrir();
  };
  return html`
    <button type="button" class="tesmor-btn" data-close-modal>Cerrar</button>
    <button type="button" class="tesmor-btn" @click=${despuesDeCerrar(() => abrirModalEditarProfesor(uno.id))}>Editar</button>
    ${
      estaActivo(uno)
        ? html`<button type="button" class="tesmor-btn is-danger" @click=${() => eliminarProfesor(uno.id)}>Dar de baja</button>`
        : html`<button type="button" class="tesmor-btn" @click=${() => reactivarProfesor(uno.id)}>Reactivar</button>`
    }
    <button type="button" class="tesmor-btn is-primary" @click=${despuesDeCerrar(() => abrirModalNuevaAsignacion(uno.id))}>+ Asignar materia</button>`;
};

/** Shows a teacher's file, with what he teaches. */
export async function verDetalleProfesor(id: string): Promise<void> {
  if (!id) return;
  const uno = conId(profesores.filas(), id);
  if (!uno) return void (await decirError('No se encontró la información del docente'));
  const nombre = uno.nombre || 'Docente';
  escribir(`${ID}-titulo`, nombre);
  render(contenido(uno, nombre), porId('detalle-profesor'));
  render(pie(uno), porId('detalle-profesor-acciones'));
  prepararPanel(ID).abrir();
}
