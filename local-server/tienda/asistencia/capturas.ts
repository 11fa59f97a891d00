// Tells when marks were made, and which of two is newer. They may have waited on a phone, whose clock may be wrong.
import type { Marca } from '../../modelo/asistencia';
import type { Tienda } from '../tienda';

export type Captura = Pick<Marca, 'capturada' | 'desfase' | 'equipo'>;

/** Clocks that differ by less may be the same one: a slow line can take that long. */
const MISMO_RELOJ = 60_000;

/** A device's own clock seldom moves: where it seems to have, by less than this, a line has held a request back. */
const MISMO_EQUIPO = 5 * MISMO_RELOJ;

/**
 * Gives the moment at which something was made, by the school's clock. `hecha` and `enviada` are of the device's own:
 * what it calls now is now. Nothing was made after it was sent.
 */
export function captura({ reloj }: Tienda, hecha?: number, enviada?: number): Captura {
  const ahora = reloj.ahora().getTime();
  const desfase = ahora - (enviada ?? ahora);
  return { capturada: Math.min(ahora, (hecha ?? ahora - desfase) + desfase), desfase };
}

const enSuReloj = ({ capturada, desfase = 0 }: Captura) => capturada - desfase;

/**
 * Tells whether a mark was made before another one. A slow line makes marks look later than they are: two marks of one device
 * go by its clock, and where both may be of one clock, that has to say the same.
 */
export function esAnterior(una: Captura, otra: Captura): boolean {
  const diferencia = Math.abs((una.desfase ?? 0) - (otra.desfase ?? 0));
  const segunElSuyo = enSuReloj(una) < enSuReloj(otra);
  if (una.equipo && una.equipo === otra.equipo && diferencia < MISMO_EQUIPO) return segunElSuyo;
  return una.capturada < otra.capturada && (diferencia >= MISMO_RELOJ || segunElSuyo);
}
