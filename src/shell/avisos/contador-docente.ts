import { BANDEJA_DEL_PROFESOR } from '../../runtime/datos/sin-leer';
import { crearContador } from './contador';

export const INSIGNIAS = '#sidebar-notif-badge, #nav-prof-notif-badge';

declare global {
  interface WindowEventMap {
    /** Tells each count that the page learns. */
    'tesmor:profesor-unread-count': CustomEvent<{ unreadCount: number }>;
  }
}

/** Counts the teacher's unread alerts on the bell and in the menu. */
export const contarAlertas = (opciones: Pick<Parameters<typeof crearContador>[0], 'cada' | 'antes'>) =>
  crearContador({
    direccion: BANDEJA_DEL_PROFESOR,
    insignias: INSIGNIAS,
    anunciar: ({ cuenta }) =>
      dispatchEvent(new CustomEvent('tesmor:profesor-unread-count', { detail: { unreadCount: cuenta } })),
    ...opciones,
  });
