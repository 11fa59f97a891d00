// Links the agenda with an outside calendar. Only the server can: without a network every request fails.
import { notifyDataSynced } from '../sync-state';
import { ask } from './ask';

interface CalendarLinkStatus {
  conectado: boolean;
  googleEmail: string | null;
  ultimaSincronizacion: string | null;
}

const UNLINKED: CalendarLinkStatus = { conectado: false, googleEmail: null, ultimaSincronizacion: null };

export const obtenerEstadoGoogleCalendar = async (): Promise<CalendarLinkStatus> =>
  (await ask<{ data?: CalendarLinkStatus } | null>('GET', '/google-calendar/estado'))?.data ?? UNLINKED;

export const obtenerGoogleCalendarAuthUrl = () => ask<{ url?: string }>('GET', '/google-calendar/auth-url');

/** Has the server take the calendar's events into the agenda, and lets every screen show them. */
export async function sincronizarGoogleCalendar(): Promise<number> {
  const answer = await ask<{ sincronizados?: number } | null>('POST', '/google-calendar/sincronizar');
  notifyDataSynced();
  return answer?.sincronizados ?? 0;
}
