import { suerte } from '../../azar';
import type { Tienda } from '../tienda';

/** A student's usual behaviour, from which his past follows. */
export type Conducta =
  | 'puntual'
  | 'regular'
  | 'irregular'
  /** Misses many days, today and the last ones among them. */
  | 'ausente'
  /** Enters the school and misses lessons, today's among them. */
  | 'evasivo'
  /** Arrives late, today too. */
  | 'tardio'
  /** Comes to class, but from today on the gate has no record: the demo students register it themselves. */
  | 'sinChecar';

/** Chances of missing a day, of arriving late, of missing a single lesson. */
export const RITMO: Record<Conducta, { falta: number; retardo: number; fuga: number }> = {
  puntual: { falta: 0.01, retardo: 0.02, fuga: 0 },
  regular: { falta: 0.03, retardo: 0.05, fuga: 0.003 },
  irregular: { falta: 0.06, retardo: 0.12, fuga: 0.02 },
  ausente: { falta: 0.12, retardo: 0.1, fuga: 0.03 },
  evasivo: { falta: 0.01, retardo: 0.04, fuga: 0.1 },
  tardio: { falta: 0.01, retardo: 0.2, fuga: 0 },
  sinChecar: { falta: 0.01, retardo: 0.03, fuga: 0 },
};

export const conductaDe = (tienda: Tienda, idAlumnado: number): Conducta =>
  tienda.conductas.get(idAlumnado) ?? conductaUsual(tienda.azar, idAlumnado);

function conductaUsual(semilla: number, idAlumnado: number): Conducta {
  const parte = suerte(semilla, idAlumnado, 1);
  if (parte < 0.45) return 'puntual';
  if (parte < 0.86) return 'regular';
  if (parte < 0.95) return 'irregular';
  return parte < 0.97 ? 'ausente' : 'tardio';
}
