// Dates are calendar dates of the school: "2026-10-09" is that day on every device, whatever its time zone.
import { enLaEscuela, segunElServidor } from './en-la-escuela';
import { formatoDeFecha } from './es-mx';
import { dosCifras } from './texto';

export type Fecha = Date | string | number | null | undefined;

const fechaLarga = formatoDeFecha('d de MMMM de yyyy');
const fechaYHora = formatoDeFecha('d de MMMM de yyyy, hh:mm a.m.');
const diaYHora = formatoDeFecha('d MMM, hh:mm a.m.');
const diaYMes = formatoDeFecha('d MMM');
const soloHora = formatoDeFecha('hh:mm a.m.');

const esValida = (fecha: Date | null): fecha is Date => fecha !== null && !Number.isNaN(fecha.getTime());

/** Takes year, month and day from a text such as "2026-10-09", with or without a time behind it. */
function partesDeFecha(texto: string): [string, string, string] | null {
  const [ano = '', mes = '', dia = '', ...resto] = texto.trim().split(/[T ]/, 1)[0]?.split('-') ?? [];
  return ano.length === 4 && mes && dia && resto.length === 0 ? [ano, mes, dia] : null;
}

/** Gives a value's calendar day as local midnight; null for an empty one, an invalid date for an unreadable one. */
export function parseFechaSegura(fecha: Fecha): Date | null {
  if (!fecha) return null;
  if (fecha instanceof Date) return fecha;
  const partes = typeof fecha === 'string' && partesDeFecha(fecha);
  if (!partes) return leerMomento(fecha);
  const [ano, mes, dia] = partes.map((parte) => Number.parseInt(parte, 10)) as [number, number, number];
  return new Date(ano, mes - 1, dia);
}

/** Ends a time that says how far it is from the world's. The others are the school's. */
const CON_ZONA = /\d(Z|[+-]\d\d:?\d\d)$/;

/** Gives the school's day and hour that a value names; a date without a time is the beginning of that day. */
export function leerMomento(fecha: Date | string | number): Date {
  if (fecha instanceof Date) return fecha;
  if (typeof fecha === 'number') return enLaEscuela(fecha);
  const texto = fecha.trim();
  if (/^\d{4}-\d\d?-\d\d?$/.test(texto)) return parseFechaSegura(texto) ?? new Date(Number.NaN);
  const leido = new Date(texto.replace(/^(\d{4}-\d\d-\d\d) (?=\d\d:)/, '$1T'));
  return CON_ZONA.test(texto) ? segunElServidor(leido.getTime()) : leido;
}

/** "9 de octubre de 2026", with the time when asked. */
export function formatearFecha(fecha: Fecha, incluirHora = false): string {
  if (!fecha) return 'N/A';
  const leida = incluirHora ? leerMomento(fecha) : parseFechaSegura(fecha);
  if (!esValida(leida)) return 'Fecha inválida';
  return (incluirHora ? fechaYHora : fechaLarga)(leida);
}

/** Gives a function that writes dates as `leer` understands them, and `siNoHay` where there is none. */
export const escritorDe =
  (leer: (fecha: NonNullable<Fecha>) => Date | null, escribir: (fecha: Date) => string, siNoHay = '') =>
  (fecha: Fecha): string => {
    const leida = fecha ? leer(fecha) : null;
    return esValida(leida) ? escribir(leida) : siNoHay;
  };

/** "9 oct, 08:30 a.m.", in lists that go back some days. Empty where there is no moment. */
export const formatearDiaYHora = escritorDe(leerMomento, diaYHora);

/** "08:30 a.m.", in a conversation. Empty where there is no moment. */
export const formatearHoraDelDia = escritorDe(leerMomento, soloHora);

/** Time of a notice: "08:30 a.m." today, "9 oct, 08:30 a.m." on any other day. Empty where there is no moment. */
export const formatearMomento = escritorDe(leerMomento, (momento) =>
  (momento.toDateString() === enLaEscuela().toDateString() ? soloHora : diaYHora)(momento),
);

/** "2026-10-09", as date fields take it, or an empty text. */
export function formatearFechaInput(fecha: Fecha): string {
  const partes = typeof fecha === 'string' && partesDeFecha(fecha);
  if (partes) return partes.map(dosCifras).join('-');
  const leida = parseFechaSegura(fecha);
  if (!esValida(leida)) return '';
  return [String(leida.getFullYear()).padStart(4, '0'), leida.getMonth() + 1, leida.getDate()].map(dosCifras).join('-');
}

/** Gives today's date at the school, as `YYYY-MM-DD`. */
export const hoy = (): string => formatearFechaInput(enLaEscuela());

/** "09/10/2026", or "N/A". */
export function formatearFechaCorta(fecha: Fecha): string {
  const leida = parseFechaSegura(fecha);
  if (!esValida(leida)) return 'N/A';
  return [leida.getDate(), leida.getMonth() + 1, leida.getFullYear()].map(dosCifras).join('/');
}

/** "09/10/2026" for what a server or a device wrote, by its first ten letters. What is no date is shown as it came. */
export const escribirDia = (fecha: string): string =>
  /^\d{4}-\d\d-\d\d/.test(fecha) ? formatearFechaCorta(fecha.slice(0, 10)) : fecha;

/**
 * "9 oct", in narrow lists. What does not begin with the year is shown as it came: 05/10 would be the tenth of May.
 */
export function escribirDiaYMes(fecha: string): string {
  if (!fecha) return '—';
  const dia = partesDeFecha(fecha) && parseFechaSegura(fecha);
  return esValida(dia) ? diaYMes(dia) : fecha;
}
