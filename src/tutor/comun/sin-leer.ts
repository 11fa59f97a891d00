// How many notices about the page's child are unread: one number for every script of the page.
import { pintarInsignias } from '../../shell/avisos/contador';
import { idDelHijo } from './hijo';

/** The badges of the guardians' frame. */
export const INSIGNIAS = '#tutor-notif-badge, #nav-tutor-notif-badge';

declare global {
  interface WindowEventMap {
    /** Each count that the page learns. `lastId` is the newest notice, 0 where nobody has asked for it. */
    'tesmor:tutor-unread-count': CustomEvent<{ unreadCount: number; lastId: number; studentId: string | null }>;
  }
}

export const anunciarSinLeer = (unreadCount: number, lastId = 0) =>
  dispatchEvent(
    new CustomEvent('tesmor:tutor-unread-count', { detail: { unreadCount, lastId, studentId: idDelHijo() || null } }),
  );

/** Follows the number. Gives the function by which a screen tells the page of its own. */
export function compartirSinLeer(alContar: (cuantas: number) => unknown): (cuantas: number) => void {
  let esPropia = false;
  addEventListener('tesmor:tutor-unread-count', ({ detail }) => {
    if (!esPropia) alContar(detail.unreadCount);
  });
  return (cuantas) => {
    pintarInsignias(INSIGNIAS, cuantas);
    esPropia = true;
    anunciarSinLeer(cuantas);
    esPropia = false;
  };
}
