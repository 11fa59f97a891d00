import { type Fecha, leerMomento } from './fecha';
import { dosCifras } from './texto';

interface OpcionesHora {
  /** "2:05 PM" in place of "14:05". */
  hour12?: boolean;
  showSeconds?: boolean;
}

export const SIN_HORA = '--:--';
const HORA = /^(\d{1,2}):(\d{2})(?::(\d{2}))?$/;
/** A time of day that the server sends as a moment of 1970, in UTC. */
const HORA_CON_FECHA_VIEJA = /^[01]\d{3}-\d{2}-\d{2}[T ](\d{1,2}):(\d{2})(?::(\d{2}))?/;

function horaDelDia(hora: number, minuto: number, segundo: number, { hour12, showSeconds }: OpcionesHora): string {
  const resto = (showSeconds === true ? [minuto, segundo] : [minuto]).map(dosCifras).join(':');
  if (!hour12) return `${dosCifras(hora)}:${resto}`;
  return `${hora % 12 || 12}:${resto} ${hora < 12 ? 'AM' : 'PM'}`;
}

function horaLocal(momento: Date, opciones: OpcionesHora): string {
  if (!opciones.hour12) return horaDelDia(momento.getHours(), momento.getMinutes(), momento.getSeconds(), opciones);
  return momento.toLocaleTimeString([], {
    hour: '2-digit',
    minute: '2-digit',
    ...(opciones.showSeconds === true && { second: '2-digit' }),
    hourCycle: 'h12',
  });
}

const horaDeFecha = (fecha: Date, opciones: OpcionesHora) =>
  fecha.getUTCFullYear() < 2000
    ? horaDelDia(fecha.getUTCHours(), fecha.getUTCMinutes(), fecha.getUTCSeconds(), opciones)
    : horaLocal(fecha, opciones);

/** Writes a time of day as people read it: "07:05". Other texts come back as they are. */
export function formatearHora(valor: Fecha, opciones: OpcionesHora = {}): string {
  if (!valor) return SIN_HORA;
  if (valor instanceof Date) return Number.isNaN(valor.getTime()) ? SIN_HORA : horaDeFecha(valor, opciones);
  const texto = String(valor).trim();
  if (!texto) return SIN_HORA;
  const hora = texto.match(HORA) ?? texto.match(HORA_CON_FECHA_VIEJA);
  if (hora) return horaDelDia(Number(hora[1]), Number(hora[2]), Number(hora[3] ?? 0), opciones);
  const momento = /^\d{4}-\d{2}-\d{2}/.test(texto) && leerMomento(texto);
  return momento && !Number.isNaN(momento.getTime()) ? horaLocal(momento, opciones) : texto;
}

/** Gives a time of day as `HH:mm`, whatever stands around it, or "--:--". */
export function formatearHoraCorta(valor: Fecha): string {
  const [, hora, minuto] = /(\d{1,2}):(\d{2})/.exec(formatearHora(valor)) ?? [];
  return hora ? `${hora.padStart(2, '0')}:${minuto}` : SIN_HORA;
}

/**
 * Gives the minutes since midnight of a day and hour; 0 where there are none. Timetables have `minutosDeHorario`.
 */
export function minutosDelDia(valor: Fecha): number {
  const [hora = 0, minuto = 0] = formatearHoraCorta(valor).split(':').map(Number);
  return hora * 60 + minuto || 0;
}
