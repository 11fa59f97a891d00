// Follows students who were in the room by their phones' signals, and decides when they have left.
import { suavizar } from './confirmacion';

/** A student who was in the room. Times are epoch milliseconds, signals dBm. */
export interface Presencia {
  id_alumnado: string;
  nombre: string;
  status: 'IN_CLASS' | 'AWAY';
  /** When the phone was last heard, or else when the class was opened with the student marked present. */
  lastSeenEpoch: number;
  /** When the phone was first heard in this class. */
  firstHeardEpoch?: number;
  departureTime: number | null;
  smoothedRssi: number;
}

const SILENCIO_MS = 35_000;

/** Students' phones send for two minutes and stop by themselves: only silence after a longer time means leaving. */
const OIDO_LO_BASTANTE_MS = 150_000;

/** Takes in a signal. If it brings the student back, gives the seconds that they were away. */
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

/** Tells whether a student has left. Silence counts only from when the radar began to listen. */
export function seHaIdo(presencia: Presencia, escuchaDesde: number): boolean {
  const { status, lastSeenEpoch, firstHeardEpoch = lastSeenEpoch } = presencia;
  const silencio = Date.now() - Math.max(lastSeenEpoch, escuchaDesde);
  return status === 'IN_CLASS' && silencio > SILENCIO_MS && lastSeenEpoch - firstHeardEpoch > OIDO_LO_BASTANTE_MS;
}
