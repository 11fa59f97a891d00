import {
  canalEscritorio,
  enviarAlEscritorio,
  escucharEscritorio,
  type MensajesDelEscritorio,
  preguntarAlEscritorio,
} from '../plataforma/escritorio';

type EstadoDelLector = MensajesDelEscritorio['BIO_CHECK_RESULT'];
type EventoDeCaptura = MensajesDelEscritorio['BIO_CAPTURE_EVENT'];

const ESPERA_DEL_LECTOR_MS = 3000;

const esTesmorDesktop = canalEscritorio() !== undefined || globalThis.__TESMOR_DESKTOP_ENV__ !== undefined;

const avisarIlegible = (clase: string) => (error: unknown) =>
  console.warn(`[TesmorDesktopClient] Mensaje ilegible mientras se esperaba ${clase}:`, error);

async function verificarDispositivoBiometrico(): Promise<EstadoDelLector> {
  if (!canalEscritorio()) return { conectado: false, mensaje: 'Hardware biométrico no soportado en navegador.' };
  const estado = await preguntarAlEscritorio(
    { accion: 'BIO_CHECK_DEVICE' },
    'BIO_CHECK_RESULT',
    ESPERA_DEL_LECTOR_MS,
    avisarIlegible('BIO_CHECK_RESULT'),
  );
  return estado ?? { conectado: false, mensaje: 'El lector de huella no respondió.' };
}

function iniciarCapturaHuella(
  alumnoId: string | number,
  numeroHuella: number,
  alAvanzar: (evento: EventoDeCaptura) => void = () => {},
): void {
  if (!canalEscritorio()) {
    alAvanzar({ status: 'ERROR', mensaje: 'Hardware biométrico requiere Tesmor Desktop.' });
    return;
  }
  const dejarDeEscuchar = escucharEscritorio(
    'BIO_CAPTURE_EVENT',
    (evento) => {
      if (evento.status === 'COMPLETO' || evento.status === 'ERROR') dejarDeEscuchar();
      alAvanzar(evento);
    },
    avisarIlegible('BIO_CAPTURE_EVENT'),
  );
  enviarAlEscritorio({ accion: 'BIO_START_CAPTURE', alumnoId, numeroHuella });
}

/** Answers to any page for the Windows app. Elsewhere it says that there is no reader. */
export const clienteDeEscritorio = {
  isNative: esTesmorDesktop,
  forzarSincronizacion: () => enviarAlEscritorio({ accion: 'FORCE_SYNC' }),
  verificarDispositivoBiometrico,
  iniciarCapturaHuella,
  detenerCapturaHuella: () => enviarAlEscritorio({ accion: 'BIO_STOP_CAPTURE' }),
};
