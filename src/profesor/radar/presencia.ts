// Who was in the room, and whether their phones are still heard.
import { suavizar } from './confirmacion';

/** A student who is known to have been in the room. Times are epoch milliseconds, signals dBm. */
export interface Presencia {
  id_alumnado: string;
  nombre: string;
  status: 'IN_CLASS' | 'AWAY';
  /** When the phone was last heard, or the class was opened with this student in it. */
  lastSeenEpoch: number;
  /** When the phone was first heard in this class. */
  firstHeardEpoch?: number;
  departureTime: number | null;
  smoothedRssi: number;
}

const SILENCIO_MS = 35_000;

/** Students' phones call for little more than two minutes on their own: who was not heard for longer has not left. */
const OIDO_LO_BASTANTE_MS = 150_000;

/** Takes in one more packet. Gives the seconds away when it brings the student back. */
export function oirDeNuevo(presencia: Presencia, rssi: number, umbral: number): number | undefined {
  const ahora = Date.now();
  presencia.lastSeenEpoch = ahora;
  presencia.firstHeardEpoch ??= ahora;
  presencia.smoothedRssi = suavizar(presencia.smoothedRssi, rssi);
  if (presencia.status === 'IN_CLASS' || presencia.smoothedRssi < umbral) return undefined;
  const salida = presencia.departureTime ?? ahora;
  presencia.status = 'IN_CLASS';
  presencia.departureTime = null;
  return Math.floor((ahora - salida) / 1000);
}

/** Silence counts only from when the radar began to listen. */
export function seHaIdo(presencia: Presencia, escuchaDesde: number): boolean {
  const { status, lastSeenEpoch, firstHeardEpoch = lastSeenEpoch } = presencia;
  const silencio = Date.now() - Math.max(lastSeenEpoch, escuchaDesde);
  return status === 'IN_CLASS' && silencio > SILENCIO_MS && lastSeenEpoch - firstHeardEpoch > OIDO_LO_BASTANTE_MS;
}
