import { BANDEJA } from '../../runtime/datos/sin-leer';
import { escucharEventos } from '../../runtime/eventos';
import { crearContador } from '../../shell/avisos/contador';
import { idDelHijo } from '../comun/hijo';
import type { Tesmor } from './tesmor';

declare global {
  interface WindowEventMap {
    /** Each count that the page learns of its child's notices. */
    'tesmor:tutor-unread-count': CustomEvent<{ unreadCount: number; lastId: number; studentId: string | null }>;
  }
}

/** Keeps the number of unread notices about the page's child on the bell and in the menu, for every script of the page. */
export function empezarAContar(tesmor: Tesmor): void {
  const { actualizar, repetir } = crearContador({
    direccion: BANDEJA.tutor,
    insignias: '#tutor-notif-badge, #nav-tutor-notif-badge',
    cada: 30_000,
    filtros: () => ({ idAlumnado: idDelHijo() }),
    anunciar: ({ cuenta, ultimo }) =>
      dispatchEvent(
        new CustomEvent('tesmor:tutor-unread-count', {
          detail: { unreadCount: cuenta, lastId: ultimo, studentId: idDelHijo() || null },
        }),
      ),
  });
  tesmor.refreshTutorUnreadBadge = actualizar;
  tesmor.hasTutorUnreadPoller = true;
  void actualizar();
  repetir();
  escucharEventos({ notificaciones_updated: () => void actualizar() });
}
