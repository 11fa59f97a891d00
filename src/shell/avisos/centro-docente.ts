import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { leerDireccion } from '../../runtime/direcciones/leer';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { status } from '../../runtime/mensajes/textos';
import type { Respuesta } from '../../runtime/tipos/respuesta';
import { pedir } from '../pedir';

interface AlertaDocente {
  Titulo: string;
  Mensaje: string;
  FechaEnvio: string;
  Leida: boolean;
  Url?: string;
}

const hora = formatoDeFecha({ hour: '2-digit', minute: '2-digit' });

function horaDe(fecha: string): string {
  const momento = new Date(fecha);
  return Number.isNaN(momento.getTime()) ? '' : hora(momento);
}

/** The alert's page, when the address is one that a link may open. */
export function enlaceSeguro(direccion: string | undefined): string | undefined {
  const url = direccion && leerDireccion(direccion, location.href);
  if (!url) return undefined;
  return url.origin === location.origin || ['http:', 'https:'].includes(url.protocol) ? url.href : undefined;
}

function fila({ Titulo, Mensaje, FechaEnvio, Leida, Url }: AlertaDocente) {
  const enlace = enlaceSeguro(Url);
  return html`
    <li class="tesmor-alerta ${Leida ? 'is-leida' : ''}">
      <div class="flex items-baseline justify-between gap-3"><strong>${Titulo}</strong><time class="text-xs whitespace-nowrap">${horaDe(FechaEnvio)}</time></div>
      <p>${Mensaje}</p>
      ${enlace && html`<a href=${enlace}>Ver detalle →</a>`}
    </li>`;
}

async function marcarLeidas() {
  const { ok, status: estado } = await pedir('/api/profesor-alertas/leida', { method: 'PUT' });
  if (!ok) throw new Error(`las alertas siguen sin leer: ${estado}`);
}

/** The teacher's latest alerts, from the bell. */
export async function abrirCentroDocente(actualizar: () => Promise<void>): Promise<void> {
  try {
    const respuesta = await pedir('/api/profesor-alertas/inbox?limit=10');
    const { success, notificaciones = [] }: Respuesta<never, { notificaciones: AlertaDocente[] }> =
      await respuesta.json();
    if (!success) throw new Error(`el buzón respondió ${respuesta.status}`);
    if (!notificaciones.length) {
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
      contenido: html`<ul class="tesmor-alertas">${notificaciones.map(fila)}</ul>`,
      confirmar: 'Marcar todas como leídas',
      cancelar: 'Cerrar',
    });
    if (!confirmado) return;
    await marcarLeidas();
    await actualizar();
  } catch (error) {
    console.error('Error al abrir notificaciones de profesor:', error);
    mostrarNotificacion(status.serverError(), 'error');
  }
}
