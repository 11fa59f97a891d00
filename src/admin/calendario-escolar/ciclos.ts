import { html } from 'lit-html';
import { live } from 'lit-html/directives/live.js';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { mensajeDe } from '../../runtime/controles';
import { porId } from '../../runtime/elementos';
import { formatearFecha } from '../../runtime/formato/fecha';
import { insignia } from '../../runtime/insignia';
import { cargarEn, recargar } from '../../runtime/listas/cargar-en';
import { porPartes } from '../../runtime/listas/por-partes';
import { type Ciclo, cambiarActividad, pedirCiclosDelCalendario } from '../comun/datos/ciclos';

interface Acciones {
  alLlegar: (ciclos: Ciclo[]) => void;
  /** Follows when a cycle was switched on or off. */
  alCambiar: () => unknown;
}

/** Loads the school's cycles, each with a switch and a link to the page where they are kept. */
export function cargarCiclos({ alLlegar, alCambiar }: Acciones): Promise<void> {
  const lugar = porId('ciclos');
  let antes = Promise.resolve();

  async function cambiar(ciclo: Ciclo, activo: boolean) {
    try {
      await cambiarActividad(ciclo, activo);
      mostrarNotificacion(activo ? 'Ciclo activado exitosamente' : 'Ciclo desactivado', 'success');
      alCambiar();
    } catch (error) {
      mostrarNotificacion('Error al cambiar estado del ciclo', 'error', { texto: mensajeDe(error) });
    }
    await recargar(lugar);
  }

  /** Sends the presses of the switches one after the other. */
  const alPulsar = (ciclo: Ciclo, { checked }: HTMLInputElement) => {
    antes = antes.then(() => cambiar(ciclo, checked));
  };

  const tarjeta = (ciclo: Ciclo) => html`
    <li class="relative flex items-center gap-3 py-3">
      <div class="min-w-0 grow wrap-anywhere">
        <a href="/admin/ciclos-escolares.html" data-permission-action="disable" class="font-semibold text-ink after:absolute after:inset-0">${ciclo.nombre}</a>
        <p class="text-sm text-ink-2">${formatearFecha(ciclo.inicio)} — ${formatearFecha(ciclo.fin)}</p>
        <p class="mt-1 flex items-center gap-2 text-sm text-ink-2">${ciclo.activo ? insignia('Activo', 'ok') : insignia('Inactivo')}${ciclo.eventos} eventos</p>
      </div>
      <input type="checkbox" role="switch" class="tesmor-check z-1" title=${ciclo.activo ? 'Desactivar ciclo' : 'Activar ciclo'}
        aria-label="${ciclo.nombre}: activo" .checked=${live(ciclo.activo)}
        @change=${({ target }: Event) => alPulsar(ciclo, target as HTMLInputElement)}>
    </li>`;

  return cargarEn(lugar, pedirCiclosDelCalendario, (ciclos) => {
    alLlegar(ciclos);
    return ciclos.length
      ? html`<ul class="divide-y divide-line">${porPartes(ciclos, ({ id }) => id, tarjeta)}</ul>`
      : vacio({ title: 'No hay ciclos escolares', description: 'Crea uno para comenzar' });
  });
}
