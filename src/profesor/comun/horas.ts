// Days and times of day on the teacher's screens.
import { escribir } from '../../runtime/elementos';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { type Fecha, formatearFechaInput, parseFechaSegura } from '../../runtime/formato/fecha';
import { minutosDelDia } from '../../runtime/formato/hora';
import { conMayuscula } from '../../runtime/formato/palabras';

/** Minutes after its end at which a class closes by itself. */
export const GRACIA = 5;

/** Whether a class that ends at this hour has closed by itself at another one; nobody knows of a class without an end. */
export function yaSeCerro(fin: Fecha, momento: Fecha): boolean {
  const minutoFinal = minutosDelDia(fin);
  return minutoFinal > 0 && minutosDelDia(momento) >= minutoFinal + GRACIA;
}

/** `YYYY-MM-DD` */
export const hoy = (): string => formatearFechaInput(new Date());

export const esMismoDia = (uno: Date, otro: Date): boolean => uno.toDateString() === otro.toDateString();

export const sumarDias = (fecha: Date, dias: number): Date =>
  new Date(fecha.getFullYear(), fecha.getMonth(), fecha.getDate() + dias);

/** Monday, 00:00, of the date's week. */
export function getInicioSemana(fecha: Fecha): Date {
  const dia = parseFechaSegura(fecha) ?? new Date(Number.NaN);
  return sumarDias(dia, -((dia.getDay() + 6) % 7));
}

const diaDeLaSemana = formatoDeFecha('EEEE');

/** "Domingo" to "Sábado", as timetables name them. */
export const nombreDelDia = (fecha: Date): string => conMayuscula(diaDeLaSemana(fecha));

/** "martes, 13 de octubre de 2026" */
export const fechaConDia = formatoDeFecha('EEEE, d de MMMM de yyyy');

/** Writes it beside the page's title. */
export const mostrarHoy = (): void => escribir('fecha-actual', fechaConDia(new Date()));

/** Tells that a new day has begun, once the teacher is back at a page that stayed open. */
export function alVolverOtroDia(avisar: () => unknown): void {
  let visto = new Date();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden || esMismoDia(visto, new Date())) return;
    visto = new Date();
    avisar();
  });
}
