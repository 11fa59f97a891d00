import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { marcarLeida, marcarTodas, pedirAlertas } from '../../runtime/datos/alertas-docente';
import type { Aviso } from '../../runtime/datos/avisos';
import { enlaceSeguro } from '../../runtime/direcciones/enlace';
import { formatearMomento } from '../../runtime/formato/fecha';
import { status } from '../../runtime/mensajes/textos';

const marcar = (id: string) =>
  marcarLeida(id).catch((error) => console.warn('[layout-common] Alerta sin marcar:', error));

function fila({ id, titulo, mensaje, fecha, leida, url }: Aviso) {
  const enlace = enlaceSeguro(url);
  return html`
    <li class="tesmor-alerta ${leida ? 'is-leida' : ''}">
      <div class="flex items-baseline justify-between gap-3"><strong>${titulo}</strong><time class="text-xs whitespace-nowrap">${formatearMomento(fecha)}</time></div>
      <p>${mensaje}</p>
      ${enlace && html`<a href=${enlace} @click=${() => leida || marcar(id)}>Ver detalle →</a>`}
    </li>`;
}

/** Shows the teacher's latest alerts, at a press on the bell. */
export async function abrirCentroDocente(actualizar: () => Promise<void>): Promise<void> {
  try {
    const { avisos: alertas } = await pedirAlertas({ limit: 10 });
    if (!alertas.length) {
      await abrirDialogo({
        titulo: 'Notificaciones',
        texto: 'No tienes nuevas notificaciones o alertas en este momento.',
        icono: 'info',
        confirmar: 'Entendido',
      });
      return;
    }
    const { confirmado } = await abrirDialogo({
      titulo: 'Centro de alertas docentes',
      contenido: html`<ul class="tesmor-alertas">${alertas.map(fila)}</ul>`,
      confirmar: 'Marcar todas como leídas',
      cancelar: 'Cerrar',
    });
    if (!confirmado) return;
    await marcarTodas();
    await actualizar();
  } catch (error) {
    console.error('Error al abrir notificaciones de profesor:', error);
    mostrarNotificacion(status.serverError(), 'error');
  }
}
