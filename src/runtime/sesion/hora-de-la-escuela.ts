// Finds out what the school's clock shows. Its server tells the moment with each answer, and the time zone with the
// person who is signed in. The device remembers both, for pages that are opened without a network.
import { aLoSumo } from '../a-lo-sumo';
import { CLAVE } from './claves';
import { sesionCompartida } from './compartida';
import { guardarLocal, leerLocal } from './local';

const [SEGUNDO, MINUTO, SEMANA] = [1000, 60_000, 7 * 24 * 3_600_000];
const MEDIO_ANO = 26 * SEMANA;
/** Longest wait for the zone, on a device that has never been at this school. */
const PACIENCIA_MS = 3000;

/** Heard by the page when its clock was wrong, and has been set right. */
export const PUESTA_EN_HORA = 'tesmor:puesta-en-hora';

interface Zona {
  zona: string;
  /** Milliseconds by which its clocks are ahead of the world's, */
  desfase: number;
  /** which may change after this moment. */
  hasta: number;
}

interface Reloj extends Partial<Zona> {
  /** The school whose zone this is. */
  escuela?: string;
  /** Milliseconds that this device's clock is behind the server's, */
  atraso: number;
  /** as found out at this moment of the server's. */
  oido: number;
  /** Who has asked for the zone in vain, and at which school. */
  sinZona?: string;
}

/**
 * Gives what a zone's clocks are ahead of the world's. A cheap phone takes a tenth of a second when it is first asked.
 */
function desfaseDe(timeZone: string, momento: number): number {
  const escrito = new Date(momento).toLocaleString('sv-SE', { timeZone }); // "2026-10-13 10:20:00"
  return Math.round((Date.parse(`${escrito.replace(' ', 'T')}Z`) - momento) / MINUTO) * MINUTO;
}

/** Gives a zone's hour, and how long it stays. Fails where this device doesn't know the zone. */
export function leerZona(zona: string, momento: number): Zona {
  const desfase = desfaseDe(zona, momento);
  let hasta = momento;
  while (hasta < momento + MEDIO_ANO && desfaseDe(zona, hasta + SEMANA) === desfase) hasta += SEMANA;
  return { zona, desfase, hasta };
}

/** Gives what this device's clock is ahead of the world's at that moment. */
const deAqui = (momento = Date.now()): number => -new Date(momento).getTimezoneOffset() * MINUTO;

const NUEVO: Reloj = { atraso: 0, oido: 0 };

function leerGuardado(): Reloj {
  try {
    return { ...NUEVO, ...JSON.parse(leerLocal(CLAVE.reloj) || '{}') };
  } catch {
    return NUEVO;
  }
}

function leerReloj(): Reloj {
  const reloj = leerGuardado();
  // Time doesn't go back: somebody has set this device's clock since.
  return Date.now() + reloj.atraso < reloj.oido ? { ...reloj, ...NUEVO } : reloj;
}

/**
 * Gives this moment by this device's clock. Who has set that back since the server last answered gains nothing by it, but
 * one that was fast may have been put right.
 */
export function ahoraSinVolver(): number {
  const { atraso, oido } = leerGuardado();
  return Math.max(Date.now(), oido - Math.max(atraso, 0));
}

/** Gives the school's time zone; until the server has named it, this device's. */
export function zonaDeLaEscuela(): Pick<Zona, 'zona' | 'desfase'> {
  const { zona = Intl.DateTimeFormat().resolvedOptions().timeZone, desfase = deAqui() } = leerReloj();
  return { zona, desfase };
}

/** Has the whole page go by this clock. */
function poner({ atraso, ...reloj }: Reloj): void {
  const momento = Date.now() + atraso;
  const { desfase = deAqui(momento) } = reloj;
  const leido = momento + desfase - deAqui(momento);
  window._tesmorAtraso = atraso;
  window._tesmorDesvio = atraso + desfase - deAqui(leido); // summer time may begin or end here in between
}

function guardar(reloj: Reloj): void {
  poner(reloj);
  guardarLocal(CLAVE.reloj, JSON.stringify(reloj));
}

const quienPregunta = () => `${leerLocal(CLAVE.institucion)} ${leerLocal(CLAVE.cambioDePersona)}`;

function anotarQueNoHay(): void {
  const reloj = leerReloj();
  const sinZona = quienPregunta();
  if (reloj.sinZona !== sinZona) guardar({ ...reloj, sinZona });
}

function ponerZona(zona: string): void {
  const reloj = leerReloj();
  try {
    guardar({ ...reloj, escuela: leerLocal(CLAVE.institucion), ...leerZona(zona, Date.now() + reloj.atraso) });
  } catch (error) {
    console.warn(`[Tesmor] Este dispositivo no conoce la zona horaria ${zona}:`, error);
    anotarQueNoHay();
  }
}

const esDeEsta = ({ escuela }: Reloj) => escuela === leerLocal(CLAVE.institucion);

/** Takes the hour from an answer. It was written between request and arrival: a slow line makes no clock wrong. */
function oirHora({ headers }: Response, pedida: number): void {
  const oido = Date.parse(headers.get('Date') ?? '');
  if (!oido) return;
  const reloj = leerReloj();
  const atraso = Math.min(Math.max(reloj.atraso, oido - Date.now()), oido + SEGUNDO - pedida);
  guardar({ ...reloj, atraso, oido });
  if (Math.abs(atraso - reloj.atraso) > MINUTO) dispatchEvent(new Event(PUESTA_EN_HORA));
}

/** Takes the zone from an answer. Some servers name none, and others refuse it: later pages don't wait for one then. */
async function oirZona(respuesta: Response): Promise<void> {
  const { tenantTimezone } = respuesta.ok ? await respuesta.json() : {};
  const reloj = leerReloj();
  if (!tenantTimezone) anotarQueNoHay();
  else if (reloj.zona !== tenantTimezone || !esDeEsta(reloj)) ponerZona(tenantTimezone);
}

const QUIEN_ES = '/api/user';

/** Learns from the service's answer to a request that went at `pedida`. */
export async function aprenderLaHora(direccion: string, respuesta: Response, pedida: number): Promise<void> {
  oirHora(respuesta, pedida);
  if (respuesta.status < 500 && direccion.endsWith(QUIEN_ES)) await oirZona(respuesta.clone()).catch(() => {});
}

/** Sets the page's clock by what the device remembers. Screens wait with `enHora` where that isn't enough. */
export function ponerEnHora(): void {
  const reloj = leerReloj();
  poner(reloj);
  const { zona, hasta = 0 } = reloj;
  if (zona && Date.now() > hasta) ponerZona(zona);
  let pregunta: Promise<unknown> | undefined;
  sesionCompartida().enHora = async () => {
    const laSabe = (zona && esDeEsta(reloj)) || reloj.sinZona === quienPregunta();
    if (!laSabe) pregunta ??= fetch(QUIEN_ES).catch(() => {});
    await (pregunta && aLoSumo(PACIENCIA_MS, pregunta));
  };
}
