// Days and times of day on the teacher's screens.
import { preguntarQuienEs } from '../../runtime/datos/usuario';
import { escribir } from '../../runtime/elementos';
import { enLaEscuela } from '../../runtime/formato/en-la-escuela';
import { formatoDeFecha } from '../../runtime/formato/es-mx';
import { type Fecha, parseFechaSegura } from '../../runtime/formato/fecha';
import { minutosDelDia } from '../../runtime/formato/hora';
import { conMayuscula } from '../../runtime/formato/palabras';

/** A class closes by itself so many minutes after its end. */
export const GRACIA = 5;

/** Tells whether a class that ends at `fin` has closed by itself at `momento`. False for a class without an end. */
export function yaSeCerro(fin: Fecha, momento: Fecha): boolean {
  const minutoFinal = minutosDelDia(fin);
  return minutoFinal > 0 && minutosDelDia(momento) >= minutoFinal + GRACIA;
}

/** Tells whether a class that ends at `fin` has closed by itself. The server sets this device's clock right before. */
export async function yaSeCerroSola(fin: Fecha): Promise<boolean> {
  if (!yaSeCerro(fin, enLaEscuela())) return false;
  await preguntarQuienEs('profesor');
  return yaSeCerro(fin, enLaEscuela());
}

export const esMismoDia = (uno: Date, otro: Date): boolean => uno.toDateString() === otro.toDateString();

export const sumarDias = (fecha: Date, dias: number): Date =>
  new Date(fecha.getFullYear(), fecha.getMonth(), fecha.getDate() + dias);

/** Gives the Monday of a date's week, at 00:00. */
export function inicioDeSemana(fecha: Fecha): Date {
  const dia = parseFechaSegura(fecha) ?? new Date(Number.NaN);
  return sumarDias(dia, -((dia.getDay() + 6) % 7));
}

const diaDeLaSemana = formatoDeFecha('EEEE');

/** Gives a date's weekday as timetables name it, "Domingo" to "Sábado". */
export const nombreDelDia = (fecha: Date): string => conMayuscula(diaDeLaSemana(fecha));

/** Writes a date as "martes, 13 de octubre de 2026". */
export const fechaConDia = formatoDeFecha('EEEE, d de MMMM de yyyy');

export const mostrarHoy = (): void => escribir('fecha-actual', fechaConDia(enLaEscuela()));

/** Calls `avisar` when a teacher comes back on another day to a page that stayed open. */
export function alVolverOtroDia(avisar: () => unknown): void {
  let visto = enLaEscuela();
  document.addEventListener('visibilitychange', () => {
    if (document.hidden || esMismoDia(visto, enLaEscuela())) return;
    visto = enLaEscuela();
    avisar();
  });
}
