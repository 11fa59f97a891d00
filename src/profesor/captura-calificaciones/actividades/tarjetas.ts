// The class's activities as cards, each with how many students are graded.
import { html, render, type TemplateResult } from 'lit-html';
import { vacio } from '../../../runtime/avisos/vacio';
import { barra } from '../../../runtime/barra';
import { campoPorId, escribir, porId } from '../../../runtime/elementos';
import { coincide } from '../../../runtime/formato/busqueda';
import { formatoDeDia } from '../../../runtime/formato/forma-propia';
import { insignia } from '../../../runtime/insignia';
import { accion } from '../../../runtime/listas/accion';
import { porPartes } from '../../../runtime/listas/por-partes';
import { type Actividad, activas } from '../../comun/datos/calificaciones/actividades';
import { enLugarDeLaClase } from '../clases/carga';
import { type ClaseCargada, claseCargada } from '../clases/clase-cargada';
import { apuntesEn, lugarDe } from '../sin-guardar/en-dispositivo';
import { abrirCajon, abrirEditor, eliminarActividad } from './apertura';

const escribirEntrega = formatoDeDia('dd MMM', 'Sin fecha');

/** Counts the students with a mark. The server's own number lacks the marks that wait on the device. */
const calificadosDe = ({ id, totalCalificaciones }: Actividad, { alumnos }: ClaseCargada): number =>
  Math.max(
    totalCalificaciones,
    alumnos.filter(({ calificaciones }) =>
      calificaciones.some((una) => una.idActividad === id && una.valor !== undefined),
    ).length,
  );

/** Gives the share of students with a mark, in per cent. */
const avanceDe = (actividad: Actividad, clase: ClaseCargada): number =>
  Math.min(100, Math.round((100 * calificadosDe(actividad, clase)) / (clase.alumnos.length || 1)));

const hayNotasEscritas = (clase: ClaseCargada, { id }: Actividad): boolean =>
  Object.keys(apuntesEn(lugarDe(clase, id))).length > 0;

function tarjeta(actividad: Actividad, clase: ClaseCargada): TemplateResult {
  const { id, nombre, descripcion, tipo, criterio, valorMaximo } = actividad;
  const avance = avanceDe(actividad, clase);
  return html`
    <li class="tesmor-card flex flex-col gap-1 p-4 pb-2">
      <div class="flex flex-wrap items-center justify-between gap-x-2 text-sm text-ink-2">
        <span class="tesmor-badge wrap-anywhere">${tipo || 'Actividad'}</span><span>Entrega: ${escribirEntrega(actividad.fechaEntrega)}</span>
      </div>
      <h3 class="text-base wrap-anywhere">${nombre}</h3>
      ${hayNotasEscritas(clase, actividad) ? html`<p>${insignia('Notas sin guardar', 'warn')}</p>` : ''}
      <p class="line-clamp-2 text-sm text-ink-2">${descripcion || 'Sin descripción adicional'}</p>
      <p class="mt-auto flex flex-wrap justify-between gap-x-2 pt-2 text-sm">
        <span>Valor: ${valorMaximo} pts</span><span>${calificadosDe(actividad, clase)}/${clase.alumnos.length || 1} calificados</span>
      </p>
      ${barra(avance, avance === 100 ? 'text-ok' : 'text-brand')}
      <div class="-mr-2 flex flex-wrap items-center justify-end gap-1 pt-1">
        <span class="mr-auto text-sm text-ink-2 wrap-anywhere">${criterio || 'General'}</span>
        <button type="button" class="tesmor-btn" @click=${() => abrirCajon(id)}>Calificar<span
          class="sr-only"> ${nombre}</span></button>
        ${accion({ icono: 'edit', texto: 'Editar', leyenda: `Editar ${nombre}`, alPulsar: () => abrirEditor(id) })}
        ${accion({
          icono: 'delete',
          texto: 'Eliminar',
          leyenda: `Eliminar ${nombre}`,
          alPulsar: () => eliminarActividad(id),
        })}
      </div>
    </li>`;
}

const SIN_ACTIVIDADES = vacio({
  title: 'No hay actividades creadas en este periodo',
  description: 'Crea una tarea, examen o proyecto para llevar un control ponderado detallado.',
});

const SIN_COINCIDENCIAS = vacio({
  title: 'Ninguna actividad coincide',
  description: 'Cambia la búsqueda o los filtros para ver las demás.',
});

const lista = (id: string) => porId(id, HTMLSelectElement);

/** Offers the criteria of these activities in the filter. One that they don't have is no longer chosen. */
function ofrecerCriterios(actividades: Actividad[]): void {
  const elegido = lista('filtro-criterio').value;
  const criterios = [...new Set(actividades.map(({ criterio }) => criterio || 'General'))].sort();
  render(
    ['', ...criterios].map((uno) => html`<option value=${uno}>${uno || 'Todos los criterios'}</option>`),
    lista('filtro-criterio'),
  );
  lista('filtro-criterio').value = criterios.includes(elegido) ? elegido : '';
}

function elegidas(actividades: Actividad[], clase: ClaseCargada): Actividad[] {
  const { value: criterio } = lista('filtro-criterio');
  const { value: avance } = lista('filtro-avance');
  return actividades.filter(
    (una) =>
      coincide(campoPorId('buscar-actividad').value, una.nombre) &&
      (!criterio || criterio === (una.criterio || 'General')) &&
      (!avance || (avance === 'calificadas') === (avanceDe(una, clase) === 100)),
  );
}

export function dibujarActividades(): void {
  const clase = claseCargada();
  const actividades = activas(clase?.actividades ?? []);
  escribir('contador-actividades', `${actividades.length} actividades`);
  ofrecerCriterios(actividades);
  const visibles = clase ? elegidas(actividades, clase) : [];
  const tarjetas =
    clase &&
    porPartes(
      visibles,
      ({ id }) => id,
      (una) => tarjeta(una, clase),
    );
  const sinTarjetas = clase ? (actividades.length ? SIN_COINCIDENCIAS : SIN_ACTIVIDADES) : enLugarDeLaClase();
  render(visibles.length ? html`<ul class="tarjetas">${tarjetas}</ul>` : sinTarjetas, porId('tarjetas-actividades'));
}

export function prepararTarjetas(): void {
  lista('filtro-criterio').replaceChildren();
  for (const filtro of ['buscar-actividad', 'filtro-criterio', 'filtro-avance'])
    porId(filtro).addEventListener('input', dibujarActividades);
}
