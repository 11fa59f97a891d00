/** The badges of the student's frame that count unread notices. */
export const INSIGNIAS = '#alumno-notif-badge, #nav-alumno-notif-badge';

declare global {
  interface WindowEventMap {
    /** Each count of unread notices that a student's page learns. */
    'tesmor:alumno-unread-count': CustomEvent<{ unreadCount: number }>;
  }
}
