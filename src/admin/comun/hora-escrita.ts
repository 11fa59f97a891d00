import { formatearHoraDelDia } from '../../runtime/formato/fecha';

const HORA = /^\d{1,2}:\d{2}(?=(:\d{2})?$)/;
const TRAS_LA_FECHA = /T(.{1,5})/;

/** Gives the time of day as the server wrote it, by the school's own clock. "-" where there is none. */
export function horaEscrita(valor: string | Date | null | undefined): string {
  if (!valor) return '-';
  const texto = valor instanceof Date ? '' : valor.trim();
  return texto.match(HORA)?.[0] ?? texto.match(TRAS_LA_FECHA)?.[1] ?? (formatearHoraDelDia(valor) || '-');
}
