import { leerHoraEscrita } from './hora-escolar';

/** Before it no school is open. */
export const ABREN = '06:00';

/**
 * Reads an hour of the school's day as people write it: "2:00", and "02:00" as on paper, is in the afternoon. "0:15"
 * stays what it is: some write the minutes of a tolerance so, and have to read that it asks for an hour.
 */
export function leerHoraTecleada(escrito: string): string {
  const hora = leerHoraEscrita(escrito);
  return hora >= '01:00' && hora < ABREN ? leerHoraEscrita(`${hora} pm`) : hora;
}
