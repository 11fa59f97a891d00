// Decides when a student's phone has been heard well enough for its owner to be in the room.

/** A student heard but not yet confirmed. Times are epoch milliseconds, signals dBm. */
export interface Candidato {
  count: number;
  firstSeen: number;
  lastRssi: number;
  smoothedRssi: number;
}

const INTENSIDAD_MINIMA = -75;
const VENTANA_MS = 7000;

/**
 * An exponential moving average of the signal. The weights are whole numbers, so that halves round alike everywhere.
 */
export const suavizar = (anterior: number, muestra: number): number => Math.round((45 * muestra + 55 * anterior) / 100);

export const nuevoCandidato = (rssi: number): Candidato => ({
  count: 0,
  firstSeen: Date.now(),
  lastRssi: rssi,
  smoothedRssi: rssi,
});

/** Adds a sample, and tells whether the student is confirmed by now. */
export function muestrear(
  candidato: Candidato,
  rssi: number,
  umbral: number,
): 'confirmado' | 'pendiente' | 'demasiado lejos' {
  candidato.count += 1;
  candidato.smoothedRssi = suavizar(candidato.smoothedRssi, rssi);
  candidato.lastRssi = rssi;
  const { count, firstSeen, smoothedRssi } = candidato;
  if (smoothedRssi < INTENSIDAD_MINIMA) return 'demasiado lejos';

  const transcurrido = Date.now() - firstSeen;
  const alLado = smoothedRssi >= -56;
  const cerca = smoothedRssi >= umbral && count >= 2 && transcurrido <= 6000;
  const alFondo = smoothedRssi >= -74 && count >= 3 && transcurrido <= VENTANA_MS;
  if (alLado || cerca || alFondo) return 'confirmado';
  if (transcurrido > VENTANA_MS) Object.assign(candidato, nuevoCandidato(rssi), { count: 1 });
  return 'pendiente';
}
