import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatearDiaYHora, leerMomento } from '../../runtime/formato/fecha';
import { pluralizar } from '../../runtime/formato/texto';

const [MINUTO, HORA, DIA] = [60_000, 3_600_000, 86_400_000];

/** Says how long ago something was; after a week, when. Empty where nobody knows. */
export function escribirHace(fecha: string, ahora = enLaEscuela().getTime()): string {
  const hace = ahora - leerMomento(fecha).getTime();
  if (Number.isNaN(hace)) return '';
  if (hace < MINUTO) return 'Ahora mismo';
  if (hace < HORA) return `Hace ${Math.floor(hace / MINUTO)} min`;
  if (hace < DIA) return `Hace ${pluralizar(Math.floor(hace / HORA), 'hora', 'horas')}`;
  return hace < 7 * DIA ? `Hace ${pluralizar(Math.floor(hace / DIA), 'día', 'días')}` : formatearDiaYHora(fecha);
}
