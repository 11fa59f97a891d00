import { html } from 'lit-html';
import { abrirDialogo } from '../../runtime/avisos/dialogo';
import { mostrarNotificacion } from '../../runtime/avisos/notificacion';
import { leerDireccion } from '../../runtime/direcciones/leer';
import { formatearMomento } from '../../runtime/formato/fecha';
import { status } from '../../runtime/mensajes/textos';
import { pedir } from '../../runtime/peticiones/pedir';
import { listaDe, type Registro, siNo, texto } from '../../runtime/registro';

interface AlertaDocente {
  titulo: string;
  mensaje: string;
  enviada: string;
  leida: boolean;
  direccion: string;
}

const leerAlerta = (cruda: Registro): AlertaDocente => ({
  titulo: texto(cruda, 'Titulo'),
  mensaje: texto(cruda, 'Mensaje'),
  enviada: texto(cruda, 'FechaEnvio'),
  leida: siNo(cruda, 'Leida'),
  direccion: texto(cruda, 'Url'),
});

/** The alert's page, when the address is one that a link may open. */
export function enlaceSeguro(direccion: string): string | undefined {
  const url = direccion && leerDireccion(direccion, location.href);
  if (!url) return undefined;
  return url.origin === location.origin || ['http:', 'https:'].includes(url.protocol) ? url.href : undefined;
}

function fila({ titulo, mensaje, enviada, leida, direccion }: AlertaDocente) {
  const enlace = enlaceSeguro(direccion);
  return html`
    <li class="tesmor-alerta ${leida ? 'is-leida' : ''}">
      <div class="flex items-baseline justify-between gap-3"><strong>${titulo}</strong><time class="text-xs whitespace-nowrap">${formatearMomento(enviada)}</time></div>
      <p>${mensaje}</p>
      ${enlace && html`<a href=${enlace}>Ver detalle →</a>`}
    </li>`;
}

/** The teacher's latest alerts, from the bell. */
export async function abrirCentroDocente(actualizar: () => Promise<void>): Promise<void> {
  try {
    const alertas = await pedir('/api/profesor-alertas/inbox', {
      filtros: { limit: 10 },
      leer: ({ notificaciones }) => listaDe(notificaciones, leerAlerta),
    });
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
    await pedir('/api/profesor-alertas/leida', { metodo: 'PUT' });
    await actualizar();
  } catch (error) {
    console.error('Error al abrir notificaciones de profesor:', error);
    mostrarNotificacion(status.serverError(), 'error');
  }
}
