// Reads and writes times of timetables. They are what the school's clock shows, whatever the device's time zone.
import { SIN_HORA } from './hora';
import { dosCifras } from './texto';

const MINUTOS_DEL_DIA = 24 * 60;

/** Before it no school is open. */
export const ABREN = '06:00';

/** A time alone, or after a date. What follows it, even a zone, doesn't count, but for "p.m.". */
const HORA = /(?:^|[T ])(\d{1,2}):(\d{2})(?::\d{2})?(?:\s*([ap])\.?\s*m\b)?/i;
const SOLO_FECHA = /^\d{4}-\d{2}-\d{2}$/;

/** Gives the hour of the day that "4" is before "a.m." or "p.m."; without either, and above 12, it is as written. */
function horaDelDia(hora: string, mitad = ''): number {
  if (!mitad || Number(hora) > 12) return Number(hora);
  return (Number(hora) % 12) + (mitad.toLowerCase() === 'p' ? 12 : 0);
}

/** Gives a time from the server, or from somebody's file, as `HH:MM`; empty where there is none. */
export function leerHora(valor: unknown): string {
  const escrito = String(valor ?? '').trim();
  if (SOLO_FECHA.test(escrito)) return '00:00';
  const [, hora = '', minuto, mitad] = HORA.exec(escrito) ?? [];
  return hora && `${dosCifras(horaDelDia(hora, mitad))}:${minuto}`;
}

/** A time as people read it: "07:05", or "--:--". */
export const escribirHora = (valor: unknown): string => leerHora(valor) || SIN_HORA;

/** Gives the minutes since midnight of a timetable's time, as it is written; 0 where there is none. */
export function minutosDeHorario(valor: unknown): number {
  const [hora = 0, minuto = 0] = leerHora(valor).split(':').map(Number);
  return hora * 60 + minuto;
}

export const esDelDia = (minutos: number): boolean => minutos >= 0 && minutos < MINUTOS_DEL_DIA;

/** Writes minutes since midnight as `HH:MM`; "00:00" outside of the day. */
export const horaDeMinutos = (minutos: number): string =>
  esDelDia(minutos) ? [Math.floor(minutos / 60), minutos % 60].map(dosCifras).join(':') : '00:00';

/**
 * Reads a time as people type it, "7", "730", "7.30", "07:30" or "7:30 pm", as `HH:MM`; empty where it is none. A lone 1
 * to 5 is none: most often it has replaced all of "14:30", and not its end.
 */
export function leerHoraEscrita(escrito: string): string {
  const [, escrita = '', minuto = 0, mitad] =
    /^(?![1-5]$)(\d{1,2})[:.\s]?(\d{2})?(?:\s*([ap])\.?\s*m\.?)?$/i.exec(escrito.trim()) ?? [];
  const hora = horaDelDia(escrita, mitad);
  return escrita && hora < 24 && Number(minuto) < 60 ? [hora, minuto].map(dosCifras).join(':') : '';
}

/**
 * Reads an hour of a timetable: "2", "2:00", and "02:00" as on paper, is in the afternoon. "0:15" stays what it is: some
 * write the minutes of a tolerance so, and have to read that it asks for an hour.
 */
export function leerHoraDeHorario(escrito: string): string {
  const hora = leerHoraEscrita(escrito.trim().replace(/^\d$/, '$&:00'));
  return hora >= '01:00' && hora < ABREN ? leerHoraEscrita(`${hora} pm`) : hora;
}
