import { enLaEscuela } from '../../../runtime/formato/en-la-escuela';
import { formatearDiaYHora, leerMomento } from '../../../runtime/formato/fecha';

const [MINUTO_MS, HORA, DIA] = [60_000, 60, 24 * 60];

/** Says how long ago something was; after a day, when. */
export function escribirHace(escrito: string, ahora = enLaEscuela()): string {
  const minutos = Math.max(0, Math.round((ahora.getTime() - leerMomento(escrito).getTime()) / MINUTO_MS));
  if (minutos < HORA) return `Hace ${minutos} min`;
  return minutos < DIA ? `Hace ${Math.round(minutos / HORA)} hrs` : formatearDiaYHora(escrito);
}
