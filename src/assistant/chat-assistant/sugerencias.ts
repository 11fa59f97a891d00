// Lets the staff decide on what people have proposed to the assistant.
import { html, render } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { conEspera, mensajeDe } from '../../runtime/controles';
import { decidir, pedirSugerencias, type Sugerencia } from '../../runtime/datos/sugerencias';
import { porId } from '../../runtime/elementos';
import { formatearDiaYHora } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { insignias } from '../../runtime/insignia';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';

const LISTA = 'lista-sugerencias';
const FILTRO = 'estado-sugerencias';
const POR_DECIDIR = 'PENDIENTE';

const ESTADOS = [
  ['TODOS', 'Todos los estados'],
  [POR_DECIDIR, 'Pendientes'],
  ['EN_REVISION', 'En revisión'],
  ['APROBADA', 'Aprobadas'],
  ['DESCARTADA', 'Descartadas'],
];

const insigniaDeEstado = insignias({
  PENDIENTE: ['PENDIENTE', 'warn'],
  EN_REVISION: ['EN REVISIÓN', 'info'],
  APROBADA: ['APROBADA', 'ok'],
  DESCARTADA: ['DESCARTADA'],
});

const DECISIONES = [
  ['APROBADA', '✔ Aprobar'],
  ['EN_REVISION', '🔍 En revisión'],
  ['DESCARTADA', '✖ Descartar'],
] as const;

export async function reloadSugerenciasList(): Promise<void> {
  const lista = document.getElementById(LISTA);
  if (lista) await recargar(lista);
}

export async function cambiarEstadoSugerencia(id: string | number, estado: string): Promise<void> {
  try {
    await decidir(String(id), estado);
    await reloadSugerenciasList();
  } catch (error) {
    mostrarNotificacion('Error actualizando sugerencia', 'error', { texto: mensajeDe(error) });
  }
}

const tarjeta = (una: Sugerencia) => html`
  <li class="tesmor-card p-4">
    <p class="flex items-center justify-between gap-2 text-sm"><span>FOLIO #${una.id}</span>${insigniaDeEstado(una.estado)}</p>
    <h4 class="mt-2 text-base font-semibold wrap-anywhere">${una.titulo}</h4>
    <p class="text-sm wrap-anywhere whitespace-pre-line">${una.descripcion}</p>
    <p class="mt-2 flex flex-wrap items-center gap-1 text-xs text-ink-2">
      ${icono('person')}<strong>${una.autor}</strong> (${una.rol}) · ${icono('pin_drop')}<em class="wrap-anywhere">${una.origen}</em>
      ${icono('schedule')}${formatearDiaYHora(una.fecha)}
    </p>
    <div class="mt-3 flex flex-wrap justify-end gap-2" role="group" aria-label="Decidir sobre el folio ${una.id}">
      ${DECISIONES.map(
        ([estado, texto]) => html`
          <button type="button" class="tesmor-btn" @click=${({ currentTarget }: Event) =>
            conEspera(currentTarget as HTMLButtonElement, texto, () =>
              cambiarEstadoSugerencia(una.id, estado),
            )}>${texto}</button>`,
      )}
    </div>
  </li>`;

const ninguna = (estado: string) => html`
  <div class="tesmor-empty">
    ${icono('inbox')}
    <p>No hay sugerencias con el estado <strong>${estado}</strong>.</p>
    <p class="text-sm">Escribe en el chat algo como "Sugiero que agreguen..." para probar la captura automática.</p>
  </div>`;

async function preguntar() {
  const estado = porId(FILTRO, HTMLSelectElement).value;
  const sugerencias = await pedirSugerencias(estado).catch((error) => {
    throw new Error('Error conectando con la base de datos de sugerencias.', { cause: error });
  });
  return { estado, sugerencias };
}

/** Draws the view afresh: what is still to be decided comes first. */
export function dibujarSugerencias(lugar: HTMLElement): void {
  render(
    html`
      <h3 class="text-lg">💡 Gobernanza de Sugerencias</h3>
      <p class="text-sm text-ink-2">Propuestas y mejoras capturadas automáticamente desde el chat.</p>
      <select id=${FILTRO} class="tesmor-input my-3" aria-label="Estado" @change=${reloadSugerenciasList}>
        ${ESTADOS.map(([estado, texto]) => html`<option value=${estado}>${texto}</option>`)}
      </select>
      <div id=${LISTA} data-cargando="Cargando las sugerencias de tu escuela..."></div>`,
    lugar,
  );
  porId(FILTRO, HTMLSelectElement).value = POR_DECIDIR;
  void cargarEn(porId(LISTA), preguntar, ({ estado, sugerencias }) =>
    sugerencias.length
      ? html`<ul class="grid gap-3">${porPartes(sugerencias, ({ id }) => id, tarjeta)}</ul>`
      : ninguna(estado),
  );
}
