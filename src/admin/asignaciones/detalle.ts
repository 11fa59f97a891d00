import { html, render } from 'lit-html';
import { decirError } from '../../runtime/avisos/decir-error';
import { mensajeDe } from '../../runtime/controles';
import { dato } from '../../runtime/dato';
import { prepararPanel } from '../../runtime/dialogos/panel';
import { dosLineas } from '../../runtime/dos-lineas';
import { botonPorId, escribir, porId } from '../../runtime/elementos';
import { escribirGrado } from '../../runtime/formato/grado';
import { insignia } from '../../runtime/insignia';
import { type Asignacion, pedirAsignacion } from '../comun/datos/asignaciones';
import { abrirModalEditarAsignacion } from './editor/editor';
import { irAProgramarHorario } from './horario';
import { asignaciones, ciclos, conId } from './listas';
import { insigniaDeBaja, insigniaDeSalvedad } from './vigencia';

const gradoDe = ({ grado, idGrado }: Asignacion) =>
  grado || (idGrado ? escribirGrado(idGrado, '° Semestre') : 'Semestre general');

/** Names the cycle: people know it by its name, not its id. */
function cicloDe({ ciclo }: Asignacion) {
  const nombre = conId(ciclos.filas(), ciclo)?.nombre;
  return nombre && nombre !== ciclo ? dosLineas(nombre, ciclo) : ciclo || 'Ciclo actual';
}

const contenido = (una: Asignacion) => html`
  <p class="mb-4 flex flex-wrap items-center justify-between gap-2">
    <span class="text-sm text-ink-2">ID Asignación ${una.id}</span>
    ${una.activa ? insigniaDeSalvedad(una) || insignia('ACTIVA', 'ok') : insignia('INACTIVA', 'bad')}
  </p>
  <dl class="grid grid-cols-2 gap-4">
    ${dato('Docente', html`${una.profesor || 'Sin profesor'} ${insigniaDeBaja(una)}`, 'col-span-2')}
    ${dato('Materia', html`${dosLineas(una.materia || 'Sin materia', una.clave ? `Clave: ${una.clave}` : 'Sin clave')}${insignia(gradoDe(una))}`, 'col-span-2')}
    ${dato('Grupo', una.grupo || '-')}${dato('Turno', una.turno || '-')}
    ${dato('Ciclo Escolar', cicloDe(una))}${dato('Horas Programadas', `${una.horas} hrs`)}
  </dl>`;

const ID = 'modal-detalle-asignacion';

let abierta: Asignacion | undefined;

/** Shows all that is known about an assignment, loaded or not. */
export async function verDetalleAsignacion(id: string): Promise<void> {
  if (!id) return;
  try {
    const una =
      conId(asignaciones.filas(), id) ??
      (await pedirAsignacion(id.trim(), 'No se encontró la información de la asignación'));
    abierta = una;
    escribir(`${ID}-titulo`, `Asignación ${una.id}`);
    render(contenido(una), porId('detalle-asignacion'));
    prepararPanel(ID).abrir();
  } catch (error) {
    await decirError(mensajeDe(error));
  }
}

export const cerrarModalDetalleAsignacion = (): void => prepararPanel(ID).cerrar();

export function prepararDetalle(): void {
  const con = (hacer: (una: Asignacion) => unknown) => () => {
    cerrarModalDetalleAsignacion();
    if (abierta) hacer(abierta);
  };
  botonPorId('detalle-editar').addEventListener(
    'click',
    con(({ id }) => abrirModalEditarAsignacion(id)),
  );
  botonPorId('detalle-horario').addEventListener(
    'click',
    con(({ id, ids }) => irAProgramarHorario(id, ids.materia, ids.grupo, ids.profesor)),
  );
}
