/**
 * The Windows app around the page, as our screens use it: a record that it may define before the page's scripts run,
 * and a channel of messages both ways. Messages carry no request number: whoever waits for a kind takes the first that
 * comes.
 */

export interface EntornoEscritorio {
  apiBaseUrl?: string;
  tenantId?: string;
  tenantName?: string;
  tenantDomain?: string;
  /** The machine already belongs to an institution. */
  isEnrolled?: boolean;
}

/** Messages from a page to the app. */
export type MensajeAlEscritorio =
  | { accion: 'FORCE_SYNC' | 'BIO_CHECK_DEVICE' | 'BIO_STOP_CAPTURE' }
  | { accion: 'BIO_START_CAPTURE'; alumnoId: string | number; numeroHuella: number }
  | { accion: 'DO_LOGIN'; identifier: string; password: string; tenantId: string }
  | { accion: 'SET_TENANT'; tenantId: string; tenantName: string; dominio: string }
  | { accion: 'LOGIN_EXITOSO'; user: object; token: string | null; tenantId: string; redirectUrl: string };

/** Messages from the app to a page, by kind. Enrolment messages name their kind in `tipo`, all others in `accion`. */
export interface MensajesDelEscritorio {
  BIO_CHECK_RESULT: { conectado?: boolean; mensaje?: string };
  /** `COMPLETO` and `ERROR` end the capture, anything else is progress. */
  BIO_CAPTURE_EVENT: { status?: string; mensaje?: string };
  /** `success`: the finger belongs to the student. */
  BIO_RESULT: { success?: boolean; mensaje?: string };
  /** `pendientes`: records of this machine that wait to be uploaded. */
  SYNC_STATUS_UPDATE: { pendientes?: number; estado?: string };
  /** Besides these, the fields of the server's own sign-in answer. */
  LOGIN_RESULT: {
    success?: boolean;
    requiereOtp?: boolean;
    requiresOtp?: boolean;
    requiresWebAuthn?: boolean;
    mensaje?: string;
    otpPreAuthToken?: string;
    otpIdentifier?: string;
    otpLoginType?: string;
    [campo: string]: unknown;
  };
  BIO_DEVICE_STATUS: { deviceConnected?: boolean; readerName?: string; serialNumber?: string; error?: string };
  BIO_SAMPLE_ACQUIRED: { sampleBase64?: string; quality?: string | number; sampleCount?: number; total?: number };
  BIO_QUALITY_REPORTED: { quality?: string | number; message?: string };
  BIO_ENROLLMENT_COMPLETE: { templateBase64?: string; [campo: string]: unknown };
  BIO_ERROR: { message?: string };
}

type ClaseDeMensaje = keyof MensajesDelEscritorio;

interface CanalEscritorio {
  postMessage(mensaje: object): void;
  addEventListener(tipo: 'message', oyente: (evento: { data: unknown }) => void): void;
  removeEventListener(tipo: 'message', oyente: (evento: { data: unknown }) => void): void;
}

declare global {
  var __TESMOR_DESKTOP_ENV__: EntornoEscritorio | undefined;
  /** The browser's own object, where the Windows app hangs its channel. */
  var chrome: { webview?: CanalEscritorio } | undefined;
}

/** Gives the app's channel. Without it a page can't reach the app, even where the record is defined. */
export const canalEscritorio = (): CanalEscritorio | undefined => globalThis.chrome?.webview;

export const enviarAlEscritorio = (mensaje: MensajeAlEscritorio): void => canalEscritorio()?.postMessage(mensaje);

export function escucharTodo(
  alLlegar: (mensaje: unknown) => void,
  alNoEntender: (error: unknown) => void = () => {},
): () => void {
  const canal = canalEscritorio();
  const recibir = ({ data }: { data: unknown }) => {
    let mensaje: unknown;
    try {
      mensaje = typeof data === 'string' ? JSON.parse(data) : data;
    } catch (error) {
      alNoEntender(error);
      return;
    }
    alLlegar(mensaje);
  };
  canal?.addEventListener('message', recibir);
  return () => canal?.removeEventListener('message', recibir);
}

/** Hands on every message of this kind. Gives a function that ends that. */
export const escucharEscritorio = <Clase extends ClaseDeMensaje>(
  clase: Clase,
  alLlegar: (mensaje: MensajesDelEscritorio[Clase]) => void,
  alNoEntender?: (error: unknown) => void,
): (() => void) =>
  escucharTodo((mensaje) => {
    if (esDeClase(mensaje, clase)) alLlegar(mensaje);
  }, alNoEntender);

/** Sends the message and gives the first answer of this kind, or `undefined` when none comes in time. */
export function preguntarAlEscritorio<Clase extends ClaseDeMensaje>(
  mensaje: MensajeAlEscritorio,
  clase: Clase,
  limiteMs: number,
  alNoEntender?: (error: unknown) => void,
): Promise<MensajesDelEscritorio[Clase] | undefined> {
  if (!canalEscritorio()) return Promise.resolve(undefined);
  return new Promise((resolver) => {
    const terminar = (respuesta?: MensajesDelEscritorio[Clase]) => {
      clearTimeout(limite);
      dejarDeEscuchar();
      resolver(respuesta);
    };
    const limite = setTimeout(terminar, limiteMs);
    const dejarDeEscuchar = escucharEscritorio(clase, terminar, alNoEntender);
    enviarAlEscritorio(mensaje);
  });
}

const CLASES_DE_REGISTRO = [
  'BIO_DEVICE_STATUS',
  'BIO_SAMPLE_ACQUIRED',
  'BIO_QUALITY_REPORTED',
  'BIO_ENROLLMENT_COMPLETE',
  'BIO_ERROR',
] as const;

type ClaseDeRegistro = (typeof CLASES_DE_REGISTRO)[number];

/** Messages of the app while fingerprints are registered. */
export type MensajeDeRegistro = {
  [Clase in ClaseDeRegistro]: { tipo: Clase } & MensajesDelEscritorio[Clase];
}[ClaseDeRegistro];

function esDeClase<Clase extends ClaseDeMensaje>(
  mensaje: unknown,
  clase: Clase,
): mensaje is MensajesDelEscritorio[Clase] {
  if (typeof mensaje !== 'object' || mensaje === null) return false;
  const { accion, tipo } = mensaje as { accion?: unknown; tipo?: unknown };
  return ((CLASES_DE_REGISTRO as readonly string[]).includes(clase) ? tipo : accion) === clase;
}
