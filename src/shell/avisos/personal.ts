import { comoMuchoCada } from '../../runtime/como-mucho-cada';
import { BANDEJA_DEL_PERSONAL } from '../../runtime/datos/sin-leer';
import { escucharEventos } from '../../runtime/eventos';
import { portalDeLaPagina } from '../../runtime/portal';
import { crearContador } from './contador';

/** Counts the staff's unread notices on the bell and in the menu. */
export function atenderAvisosDelPersonal(): void {
  if (portalDeLaPagina() !== 'admin') return;
  const { actualizar, repetir } = crearContador({
    direccion: BANDEJA_DEL_PERSONAL,
    insignias: '#notification-badge, #nav-notif-badge',
    cada: 30_000,
  });
  window.updateAdminNotificationBadge = actualizar;
  void actualizar();
  repetir();
  escucharEventos({ notificaciones_updated: comoMuchoCada(actualizar) }, { alOir: () => void actualizar() });
}
