import { useEffect, useRef, useState } from 'preact/hooks';
import { tiempoDeLectura } from '../../../runtime/avisos/lectura';
import {
  obtenerEstadoGoogleCalendar,
  obtenerGoogleCalendarAuthUrl,
  sincronizarGoogleCalendar,
} from '../../data/api/google-calendar';
import { apiBaseUrl } from '../../data/api-base';
import type { Month } from '../../root/contract';
import { Icon } from '../comun/icon';
import { News } from '../comun/news';
import { useAnswer } from '../comun/use-answer';

const NOTICE_MS = 4500;
const SERVER = new URL(apiBaseUrl, location.href).origin;

async function openConsentPage(): Promise<void> {
  const { url = '' } = await obtenerGoogleCalendarAuthUrl();
  const isWebPage = /^https?:$/.test(new URL(url).protocol);
  const features = 'width=600,height=720,status=no,toolbar=no,menubar=no';
  if (!isWebPage || !open(url, 'velmarGCalOAuthPopup', features)) throw new Error('No window was opened');
}

/** Links the person's calendar, and has the server take its events into the agenda. */
export function useGoogleCalendar({ anio, mes }: Month) {
  const { data: link, reload: readLink } = useAnswer(obtenerEstadoGoogleCalendar, '', { key: `${anio}-${mes}` });
  const [isBusy, setBusy] = useState(false);
  const [notice, setNotice] = useState('');

  useEffect(() => {
    const closing = notice ? setTimeout(() => setNotice(''), tiempoDeLectura(notice, NOTICE_MS)) : undefined;
    return () => clearTimeout(closing);
  }, [notice]);

  const tellAfter = async (work: () => Promise<string>, otherwise: string) => {
    setBusy(true);
    setNotice(await work().catch(() => otherwise));
    setBusy(false);
  };

  const press = () =>
    link?.conectado
      ? tellAfter(
          async () => `Sincronizados ${await sincronizarGoogleCalendar()} eventos de Google Calendar.`,
          'Error al sincronizar Google Calendar.',
        )
      : tellAfter(() => openConsentPage().then(() => ''), 'No se pudo abrir el inicio de sesión con Google Calendar.');

  const greet = () =>
    tellAfter(
      async () =>
        `¡Google Calendar vinculado! (${await sincronizarGoogleCalendar().finally(readLink)} eventos sincronizados).`,
      'Google Calendar vinculado con éxito.',
    );
  const latest = useRef(greet);
  latest.current = greet;
  useEffect(() => {
    const hear = ({ origin, data }: MessageEvent) => {
      if (origin === SERVER && data?.type === 'VELMAR_GCAL_SUCCESS') void latest.current();
    };
    addEventListener('message', hear);
    return () => removeEventListener('message', hear);
  }, []);

  const label = link?.conectado ? 'Google Calendar ✓' : 'Google Calendar';
  return {
    calendarButton: (
      <button
        type="button"
        class={`tesmor-btn px-3 ${link?.conectado ? 'bg-ok-soft text-ok-ink' : ''}`}
        title={
          link?.conectado
            ? `Google Calendar conectado (${link.googleEmail ?? ''}). Clic para sincronizar eventos ahora.`
            : 'Vincular y sincronizar eventos con Google Calendar'
        }
        disabled={isBusy}
        aria-busy={isBusy}
        onClick={press}
      >
        <Icon name="event_note" />
        {isBusy ? 'Sincronizando...' : label}
      </button>
    ),
    calendarNotice: <News text={notice} class="sticky bottom-[var(--foot-h)] z-20" onClose={() => setNotice('')} />,
  };
}
