import { mostrarNotificacion } from '../../../runtime/avisos/notificacion';
import { mensajeDe } from '../../../runtime/controles';
import type { Contestacion } from '../../../runtime/peticiones/pedir';

/**
 * Tells whether the server has accepted a mark as read; where not, the person is told. The frame's own count follows.
 */
export async function esAceptada(marca: Promise<Contestacion>): Promise<boolean> {
  try {
    const { aceptada, mensaje } = await marca;
    if (!aceptada) throw new Error(mensaje);
    void window.updateAdminNotificationBadge?.();
    return true;
  } catch (error) {
    console.warn('[Buzón] Marca sin guardar:', error);
    mostrarNotificacion('No se pudo marcar como leída', 'error', { texto: mensajeDe(error) });
    return false;
  }
}
