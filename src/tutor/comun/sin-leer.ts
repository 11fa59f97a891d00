// Number of unread notices about the page's child: the same for every script of the page.
import { pintarInsignias } from '../../shell/avisos/contador';
import { idDelHijo } from './hijo';

/** Badges of the guardians' frame that show the number. */
export const INSIGNIAS = '#tutor-notif-badge, #nav-tutor-notif-badge';

interface SinLeer {
  unreadCount: number;
  /** Id of the newest notice about any child; 0 where nobody has asked for it. */
  lastId: number;
  studentId: string | null;
}

declare global {
  interface WindowEventMap {
    'tesmor:tutor-unread-count': CustomEvent<SinLeer>;
  }
}

/** Calls `hacer` with each count that the page learns. */
export const alContarSinLeer = (hacer: (sinLeer: SinLeer) => unknown): void =>
  addEventListener('tesmor:tutor-unread-count', ({ detail }) => hacer(detail));

/** Tells whether a newer notice has come. A page that knows none yet has nothing to compare with. */
export const hayNovedades = (conocido: number, ultimo: number): boolean => conocido > 0 && ultimo > conocido;

/** Calls `hacer` when the school has told something new: to the app by push message, to a browser by event. */
export function alHaberNovedades(hacer: () => unknown): void {
  let conocido = 0;
  alContarSinLeer(({ lastId }) => {
    if (hayNovedades(conocido, lastId)) hacer();
    conocido = Math.max(conocido, lastId);
  });
}

/** Has the frame count the unread notices anew. */
export const recontarSinLeer = async (): Promise<void> => window.TESMOR?.refreshTutorUnreadBadge?.();

export const anunciarSinLeer = (unreadCount: number, lastId = 0) =>
  dispatchEvent(
    new CustomEvent('tesmor:tutor-unread-count', { detail: { unreadCount, lastId, studentId: idDelHijo() || null } }),
  );

/** Calls `alContar` with other scripts' counts. Gives the function by which a screen tells the page its own. */
export function compartirSinLeer(alContar: (cuantas: number) => unknown): (cuantas: number) => void {
  let esPropia = false;
  alContarSinLeer(({ unreadCount }) => esPropia || alContar(unreadCount));
  return (cuantas) => {
    pintarInsignias(INSIGNIAS, cuantas);
    esPropia = true;
    anunciarSinLeer(cuantas);
    esPropia = false;
  };
}
