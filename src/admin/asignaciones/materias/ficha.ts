import { html, render } from 'lit-html';
import { decirError } from '../../../runtime/avisos/decir-error';
import { dato } from '../../../runtime/dato';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { insignia } from '../../../runtime/insignia';
import type { Materia } from '../../comun/datos/materias';
import { cargaDe, listaDeCarga } from '../carga';
import { abrirModalNuevaAsignacion } from '../editor/editor';
import { conId, materias } from '../listas';

const ID = 'modal-detalle-materia';

export const cerrarModalDetalleMateria = (): void => prepararPanel(ID).cerrar();

function docentesDe({ id }: Materia) {
  const carga = cargaDe('idMateria', id);
  if (!carga) return html`<p class="mt-6">Error al cargar los datos</p>`;
  const { filas, docentes, grupos } = carga;
  return html`
    <h3 class="mt-6 flex items-baseline justify-between gap-2">Docentes y grupos asignados
      <span class="text-sm font-normal text-ink-2">${docentes.length} docente(s) / ${grupos} grupo(s)</span></h3>
    ${
      filas.length
        ? listaDeCarga(filas, ({ profesor }) => profesor || 'Sin docente', cerrarModalDetalleMateria)
        : html`<p class="text-ink-2">Esta materia aún no tiene docentes asignados.</p>`
    }`;
}

const contenido = (una: Materia) => html`
  <p class="mb-4 flex flex-wrap items-center gap-2">${insignia(una.clave || 'CLV', 'info')}
    <span class="text-sm text-ink-2">ID: ${una.id}</span></p>
  <dl class="grid gap-4">
    ${dato('Grado / Semestre', una.idGrado || 'General')}
    ${dato('Descripción o propósito', una.descripcion || 'Sin descripción curricular registrada.')}
  </dl>
  ${docentesDe(una)}`;

let abierta = '';

/** Shows a subject's file, with who gives it. */
export async function verDetalleMateria(id: string): Promise<void> {
  if (!id) return;
  const una = conId(materias.filas(), id);
  if (!una) return void (await decirError('No se encontró la información de la materia'));
  abierta = una.id;
  escribir(`${ID}-titulo`, una.nombre || 'Materia');
  render(contenido(una), porId('detalle-materia'));
  prepararPanel(ID).abrir();
}

export const prepararFichaDeMateria = (): void =>
  porId('detalle-materia-asignar').addEventListener('click', () => {
    cerrarModalDetalleMateria();
    void abrirModalNuevaAsignacion('', abierta);
  });
