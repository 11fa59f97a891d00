// The criteria of a subject's final grade, with their weights: in a view of their own, and in a panel that opens from all.
import { html, render, type TemplateResult } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { prepararPanel } from '../../../runtime/dialogos/panel';
import { escribir, porId } from '../../../runtime/elementos';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { porPartes } from '../../../runtime/listas/por-partes';
import type { Criterio } from '../../comun/datos/calificaciones/criterios';
import { enLugarDeLaClase } from '../clases/carga';
import { claseCargada } from '../clases/clase-cargada';
import { alDibujar } from '../dibujo';
import { abrirCriterio, eliminarCriterio } from './apertura';
import { prepararTipos } from './tipos';

/** Adds up the weights, without the rounding errors of decimals. */
const ponderacionTotal = (criterios: Pick<Criterio, 'porcentaje'>[]): number =>
  Math.round(100 * criterios.reduce((suma, { porcentaje }) => suma + porcentaje, 0)) / 100;

/**
 * The same row serves the view and the panel. Its buttons hand over the whole record, which is how
 * the editor knows that it changes one and does not make another.
 */
const fila = (criterio: Criterio) => html`
  <li class="flex items-center gap-1 py-2 pr-2">
    <span class="key">${criterio.porcentaje}%</span>
    <div class="min-w-0 flex-1">
      <div class="flex flex-wrap items-center gap-x-2"><strong class="wrap-anywhere">${criterio.nombre}</strong>${
        criterio.esAsistencia ? insignia('Asistencia automática', 'info') : ''
      }</div>
      ${criterio.descripcion ? html`<p class="truncate text-sm text-ink-2">${criterio.descripcion}</p>` : ''}
    </div>
    ${accion({
      icono: 'edit',
      texto: 'Editar criterio',
      leyenda: `Editar criterio ${criterio.nombre}`,
      alPulsar: () => abrirCriterio(criterio),
    })}
    ${accion({
      icono: 'delete',
      texto: 'Eliminar criterio',
      leyenda: `Eliminar criterio ${criterio.nombre}`,
      alPulsar: () => eliminarCriterio(criterio),
    })}
  </li>`;

/** The two places of the list, each with what it says while there are no criteria. */
const LUGARES: Record<string, TemplateResult> = {
  'vista-criterios': vacio({
    title: 'No hay criterios de evaluación registrados',
    description: 'Agrega el primero con el botón "Nuevo criterio".',
  }),
  'panel-criterios': vacio({
    title: 'Sin criterios',
    description: 'No hay criterios de evaluación registrados para esta materia.',
  }),
};

/**
 * The ids are built from a key of `LUGARES`: `vista-criterios` needs both `total-vista-criterios`
 * and `total-vista-criterios-barra` in the markup. A new place has to bring them too.
 */
function dibujarTotal(lugar: string, total: number) {
  const barra = porId(`total-${lugar}-barra`);
  // The bar ends at full width while the text keeps the real sum: at 120 it is 100% wide and reads
  // 120%.
  barra.style.width = `${Math.min(total, 100)}%`;
  // Only exactly 100 is right. The comparison can be strict because the sum is already rounded to
  // two decimals: 33.33, 33.33 and 33.34 give 100.
  barra.className = total === 100 ? 'text-ok' : total > 100 ? 'text-bad' : 'text-brand';
  escribir(`total-${lugar}`, `${total}%`);
}

function dibujarCriterios(): void {
  const criterios = claseCargada()?.criterios;
  // Without a loaded class the sum is 0, so the totals of the class before do not stay on the
  // page.
  const total = ponderacionTotal(criterios ?? []);
  escribir('total-ponderacion', `${total}%`);
  porId('total-ponderacion').className = `tesmor-badge ${total === 100 ? 'is-ok' : total > 100 ? 'is-bad' : ''}`;
  for (const [lugar, sinCriterios] of Object.entries(LUGARES)) {
    dibujarTotal(lugar, total);
    // There are three cases: rows where there are criteria, the place's own notice for an empty
    // array, which is truthy, and undefined while no criteria are known. Only the last falls
    // through to `enLugarDeLaClase`.
    const lista = criterios?.length
      ? html`<ul class="tesmor-register [--margin:60px]">${porPartes(criterios, ({ id }) => String(id), fila)}</ul>`
      : criterios && sinCriterios;
    render(lista ?? enLugarDeLaClase(), porId(`lista-${lugar}`));
  }
}

/** Wires criteria and activity types. */
export function prepararCriterios(): void {
  const panel = prepararPanel('modal-criterios');
  porId('btn-criterios').addEventListener('click', panel.abrir);
  // The arrow function matters: as the listener itself, `abrirCriterio` would take the click event
  // for a criterion to edit.
  for (const boton of ['btn-nuevo-criterio', 'btn-agregar-criterio'])
    porId(boton).addEventListener('click', () => abrirCriterio());
  prepararTipos();
  // Handed over to be run on later drawings, such as the one that the editor asks for after it has
  // read the criteria again.
  alDibujar(dibujarCriterios);
}
