import { leerHoraEscrita } from '../../../runtime/formato/hora-escolar';

/** Before it no school is open. */
export const ABREN = '06:00';

/** Reads an hour of the school's day as the office types it: "2:00", and "02:00" as on paper, is in the afternoon. */
export function leerHoraTecleada(escrito: string): string {
  const hora = leerHoraEscrita(escrito);
  return hora < ABREN ? leerHoraEscrita(`${hora} pm`) : hora;
}
