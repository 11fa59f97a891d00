import { html, type TemplateResult } from 'lit-html';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { vacio } from '../../runtime/avisos/vacio';
import { conEnlaces } from '../../runtime/con-enlaces';
import { mensajeDe } from '../../runtime/controles';
import { marcarTodas, pedirAlertas } from '../../runtime/datos/alertas-docente';
import type { Aviso } from '../../runtime/datos/avisos';
import { enlaceSeguro } from '../../runtime/direcciones/enlace';
import { escribir, porId } from '../../runtime/elementos';
import { formatearDiaYHora } from '../../runtime/formato/fecha';
import { icono } from '../../runtime/icono';
import { cargarEn } from '../../runtime/listas/cargar-en';
import { pintarInsignias } from '../../shell/avisos/contador';
import { INSIGNIAS } from '../../shell/avisos/contador-docente';

function fila({ titulo, mensaje, fecha, leida, url }: Aviso): TemplateResult {
  const enlace = enlaceSeguro(url);
  return html`
    <article class="border-s-4 px-4 py-3 ${leida ? 'border-s-transparent text-ink-2' : 'border-s-action'}">
      <div class="flex items-baseline justify-between gap-3">
        <h2 class="wrap-anywhere ${leida ? 'font-normal' : ''}">${titulo || 'Aviso institucional'}</h2>
        <time class="text-xs whitespace-nowrap text-ink-2">${formatearDiaYHora(fecha)}</time>
      </div>
      <p class="text-sm whitespace-pre-line wrap-anywhere">${conEnlaces(mensaje)}</p>
      ${enlace && html`<a class="tesmor-btn is-quiet -ms-4" href=${enlace}>Ver detalle${icono('chevron_right')}</a>`}
    </article>`;
}

const sinAvisos = () =>
  vacio({
    icon: icono('notifications'),
    title: 'No hay notificaciones ni avisos pendientes',
    description: 'Las incidencias y recordatorios escolares aparecerán aquí.',
  });

export const cargarNotificacionesBandeja = (): Promise<void> =>
  cargarEn(
    porId('notificaciones-lista'),
    () => pedirAlertas({ limit: 25 }),
    ({ avisos, sinLeer }) => {
      escribir('tab-notif-count', sinLeer || avisos.length);
      pintarInsignias(INSIGNIAS, sinLeer);
      return avisos.length ? avisos.map(fila) : sinAvisos();
    },
  );

export async function marcarTodasNotificacionesLeidas(): Promise<void> {
  try {
    await marcarTodas();
    mostrarNotificacion('Todas las notificaciones fueron marcadas como leídas', 'success');
    await cargarNotificacionesBandeja();
  } catch (error) {
    console.warn('[profesor-mensajes] Avisos sin marcar:', error);
    mostrarNotificacion(mensajeDe(error), 'error');
  }
}
